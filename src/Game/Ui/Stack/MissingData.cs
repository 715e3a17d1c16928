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

    /// <summary>Whether it is going to ask again.</summary>
    [NotASetting] public bool IsDue { get; private set; }

    /// <summary>Waits for all that has just been asked for.</summary>
    public void Await() => WebSocketPack.Ins.AddBatchCallback(isThere =>
    {
        if (isThere) attempts = 0;
        else if (!IsDestroyed && !IsDue && attempts < MostAttempts) AskIn(Pause * ++attempts);
    });

    // In real time, as a fight may stand still behind the screen.
    void AskIn(float seconds)
    {
        IsDue = true;
        Node.AfterReal(seconds, () => Ask(Get<DialogUI>()!));
    }

    void Ask(DialogUI screen)
    {
        if (!IsWorking || screen != UI.Dialog.CurrentScreen)
        {
            AskIn(Pause); // once nothing lies over it, dialog or menu
            return;
        }
        IsDue = false;
        ModDataPack.Quietly(screen.SetData);
        Await();
    }
}
