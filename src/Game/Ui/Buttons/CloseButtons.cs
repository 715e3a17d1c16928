using OrvPlugin.Focus;

namespace GameUI;

/// <summary>What the buttons that close something share: a player who closes a screen also ends the tasks that run by themselves.</summary>
public abstract class CloseButton : Component, IClickable
{
    public void OnClick(Pointer pointer)
    {
        if (Client.Ins != null && Client.RingTask is { } task) task.AutoPlay = false;
        bool isShownOut = StoryGuideDialog.HasLedTo(Node);
        Close();
        StoryRoad.Leave(isShownOut);
    }

    private protected abstract void Close();

    /// <summary>The screen that the button is on; null on a background that several share, which lies behind the uppermost one.</summary>
    private protected BaseUI? Screen => Node.GetAbove<BaseUI>();

    protected override void OnCreate() => Node.GetOrAdd<FocusCancelItem>(); // the back key clicks it
}

/// <summary>Closes the screen that it is on.</summary>
public sealed class DialogCloseButton : CloseButton
{
    /// <summary>Whether it loads the city where that isn't behind the screen, as after a battle.</summary>
    public bool toCity;

    private protected override void Close()
    {
        if (toCity) DialogCloseWithCloudButton.ReturnToCity(Node.GetAbove<DialogUI>(), false, null);
        else if (Screen is { } own) own.CloseScreen();
        else if (UI.Dialog.CurrentScreen is { } top) UI.Unasked.CloseBeside(top); // a shared background belongs to the uppermost
        else UI.Dialog.CloseUI();
    }
}

/// <summary>Closes the dialog that it is on without telling that others are open again.</summary>
public sealed class DialogCloseButtonNotSendEvent : CloseButton
{
    private protected override void Close()
    {
        if (Screen is DialogUI own) UI.Dialog.CloseUI(own, false);
        else UI.Dialog.CloseUI(false);
    }
}

/// <summary>Closes all tips.</summary>
public sealed class TipCloseButton : CloseButton
{
    private protected override void Close() => UI.Tip.CloseUI();
}
