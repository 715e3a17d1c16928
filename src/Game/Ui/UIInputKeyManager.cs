using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Hears the back key: it clicks what leads back from the uppermost screen, or tells the screens where nothing does.</summary>
public sealed class UIInputKeyManager : Component
{
    bool wasWriting, endedWriting;

    /// <summary>Called at each press that found nothing to click; who adds to it takes it away again when its screen goes.</summary>
    [NotASetting] public Action OnBack { get; set; } = static () => { };

    /// <summary>Whether the back key was let go in this frame. With the focus switched on, the focused screen hears it instead.</summary>
    public bool IsBack
    {
        get
        {
            var input = World.Get<Input>();
            return (input.WasReleased(Key.Escape) || input.WasReleased(Key.Pause) || input.WasReleased(PadButton.FaceRight))
                && !FocusManager.Ins.Enable;
        }
    }

    protected override void OnFrame()
    {
        // The press that ends the writing in a text field leaves the screen alone.
        bool isWriting = World.Get<UiSystem>().Editing is not null;
        if (World.Get<Input>().WasPressed(Key.Escape)) endedWriting = wasWriting && !isWriting;
        wasWriting = isWriting;
        if (!IsBack || endedWriting || !MainUICamera.instance.IsTouchEnabled) return;
        if (!FocusManager.Ins.ClickCancelItem()) OnBack();
    }
}
