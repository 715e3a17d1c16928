namespace GameUI;

/// <summary>What a bar of entries does; the last two at once, without moving.</summary>
public enum TopRightButtonEffect { None, Open, Close, InitOpen, InitClose }

/// <summary>Folds a group of entries away and out again. While they are away, its red dot speaks for them.</summary>
public abstract class GroupToggle : Component, IClickable
{
    public TopRightMenuEffect effectList = null!;
    public CommonRedPoint redPoint = null!;
    bool isActive = true;

    /// <summary>Whether the group is out.</summary>
    [NotASetting] public bool value { get => isActive; set => SetValue(value); }

    protected abstract NotifyMark Mark { get; }

    public virtual void SetValue(bool isOpen)
    {
        isActive = isOpen;
        effectList.SetMenuEffect(isOpen ? TopRightButtonEffect.Open : TopRightButtonEffect.Close);
        redPoint.SetData(isOpen ? null : Mark);
    }

    public void OnClick(Pointer pointer) => value = !value;

    protected override void OnEnable() => value = true;
}

/// <summary>Folds the offers and events at the top.</summary>
public sealed class TopMidButton : GroupToggle
{
    protected override NotifyMark Mark => Client.System.NotifyMarkTopToolBar;
}

/// <summary>Folds the lower and the right bar.</summary>
public sealed class TopRightButton : GroupToggle
{
    /// <summary>Darkens another menu while the bars are out over it.</summary>
    public Node goDarkBG = null!;

    protected override NotifyMark Mark => Client.System.NotifyMarkRightToolBar;

    public override void SetValue(bool isOpen)
    {
        base.SetValue(isOpen);
        goDarkBG.Active = isOpen && UI.Dialog.CurrentMenu != UIType.Dialog_MainMenu_Main;
    }
}

/// <summary>A click on it folds the bars away.</summary>
public sealed class TopRightClose : Component, IClickable
{
    public TopRightButton toggle = null!;

    public void OnClick(Pointer pointer) => toggle.value = false;
}

/// <summary>Moves all entries below its node out of their corner or back into it.</summary>
public sealed class TopRightMenuEffect : Component
{
    public Motion? tweLine, tweButton;
    readonly List<TopRightItemEffect> buttons = [];

    public void SetMenuEffect(TopRightButtonEffect type)
    {
        Client.EventMgr.SendEvent(EventEnum.UI_OpenTopRightButton, [type]);
        buttons.Clear();
        Node.GetAllBelow(buttons);
        foreach (var button in buttons)
            if (button.Enabled) button.SetNowType(type);
        bool isOpen = type is TopRightButtonEffect.Open or TopRightButtonEffect.InitOpen;
        tweLine?.Play(isOpen);
        tweButton?.Play(isOpen);
    }
}

/// <summary>Lets an entry fly and fade between its place, where its motions start, and the corner, where they end.</summary>
public sealed class TopRightItemEffect : Component
{
    const float SeenEnough = 0.95f;

    public Fade groButton = null!;
    public Motion twePos = null!, tweCanAlpha = null!;

    public void SetNowType(TopRightButtonEffect type)
    {
        bool isAway = type is TopRightButtonEffect.Close or TopRightButtonEffect.InitClose;
        if (isAway) groButton.Touchable = false;
        twePos.Play(isAway);
        tweCanAlpha.Play(isAway);
        if (type is TopRightButtonEffect.Open or TopRightButtonEffect.Close) return;
        twePos.Finish();
        tweCanAlpha.Finish();
    }

    public void OnFinish() => groButton.Touchable = groButton.Opacity >= SeenEnough;

    // It may have been folded away when it was last there.
    protected override void OnEnable() => SetNowType(TopRightButtonEffect.InitOpen);
}
