using OrvPlugin.Pack.Socket;

namespace GameUI;

/// <summary>
/// Has a screen ask again for what the server has refused, such as the goods of a shop: the player has read why, and needn't open it anew.
/// </summary>
sealed class MissingData : Component
{
    const float Pause = 4;
    const int MostAttempts = 5;

    int attempts;
    bool isDue;

    /// <summary>Waits for all that has just been asked for.</summary>
    public void Await() => WebSocketPack.Ins.AddBatchCallback(isThere =>
    {
        if (isThere) attempts = 0;
        else if (!IsDestroyed && !isDue && attempts < MostAttempts) AskIn(Pause * ++attempts);
    });

    void AskIn(float seconds)
    {
        isDue = true;
        Node.After(seconds, () =>
        {
            isDue = false;
            if (IsWorking) Ask(Get<DialogUI>()!);
        });
    }

    void Ask(DialogUI screen)
    {
        if (screen == UI.Dialog.CurrentScreen)
        {
            ModDataPack.Quietly(screen.SetData);
            Await();
        }
        else AskIn(Pause); // once nothing lies over it
    }
}
