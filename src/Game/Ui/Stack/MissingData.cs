namespace GameUI;

/// <summary>
/// Has a screen ask again for what the server has refused, such as the goods of a shop: the player has read why, and needn't open it anew.
/// That runs in the background, where it is repeated like all that nobody has pressed for.
/// </summary>
sealed class MissingData : Component
{
    const float Pause = 4;

    /// <summary>Whether something is missing that it asks for, or is going to.</summary>
    [NotASetting] public bool IsDue { get; private set; }

    /// <summary>Waits for all that is asked for here. What others have asked for is no reason to give a screen its data anew.</summary>
    public void Await(Action ask) => ModDataPack.Await(ask, isThere =>
    {
        if (!isThere && !IsDestroyed && !IsDue) AskSoon();
    });

    // In real time, as a fight may stand still behind the screen.
    void AskSoon()
    {
        IsDue = true;
        Node.AfterReal(Pause, () => Ask(Get<DialogUI>()!));
    }

    void Ask(DialogUI screen)
    {
        if (!IsWorking || screen != UI.Dialog.CurrentScreen) AskSoon(); // once nothing lies over it, dialog or menu
        else ModDataPack.Await(() => ModDataPack.Quietly(screen.SetData), _ => IsDue = false);
    }
}
