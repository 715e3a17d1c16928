using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Hears the back key: it clicks what leads back from the uppermost screen, or tells the screens where nothing does.</summary>
public sealed class UIInputKeyManager : Component
{
    bool wasWriting, endedWriting, isEarly;

    /// <summary>Called at each press that found nothing to click; who adds to it takes it away again when its screen goes.</summary>
    [NotASetting] public Action OnBack { get; set; } = static () => { };

    /// <summary>Whether the back key's last press has put away words of the guide, and so was for nothing else.</summary>
    [NotASetting] public bool HasEndedWords { get; private set; }

    /// <summary>Whether the back key was let go in this frame. With the focus switched on, the focused screen hears it instead.</summary>
    public bool IsBack => RemoteKey.Back.WasReleased(World.Get<Input>()) && !FocusManager.Ins.Enable;

    /// <summary>Takes a press that found nothing to click; one that comes before the screen that it is to leave waits for that.</summary>
    public void Leave()
    {
        if (!MainUICamera.instance.IsTouchEnabled || LoadingCloud.IsWayBack) return;
        isEarly = IsScreenComing;
        if (!isEarly) OnBack();
    }

    protected override void OnFrame()
    {
        // The press that ends the writing in a text field leaves the screen alone.
        bool isWriting = World.Get<UiSystem>().Editing != null;
        if (RemoteKey.Back.WasPressed(World.Get<Input>()))
        {
            endedWriting = wasWriting && !isWriting;
            HasEndedWords = StoryGuideDialog.Ins is { IsSpeaking: true };
        }
        wasWriting = isWriting;
        bool isBack = IsBack && !endedWriting && MainUICamera.instance.IsTouchEnabled;
        if (!isBack && (!isEarly || IsScreenComing)) return;
        isEarly = false;
        if (!FocusManager.Ins.ClickCancelItem() && isBack) Leave();
    }

    /// <summary>Whether clouds still lie over the next screen, or a dialog that has opened by itself can't be touched yet.</summary>
    static bool IsScreenComing => UI.Load.CurrentLoad == UIType.Load_LoadingCloud || UI.Unasked.IsYielding;
}
