namespace GameUI;

/// <summary>What a bar of entries does; the last two at once, without moving.</summary>
public enum TopRightButtonEffect { None, Open, Close, InitOpen, InitClose }

/// <summary>Folds a group of entries away and out again. While they are away, its red dot speaks for them.</summary>
public abstract class GroupToggle : Component, IClickable
{
    const float LookSeconds = 0.25f;

    public TopRightMenuEffect effectList = null!;
    public CommonRedPoint redPoint = null!;
    bool isActive = true;

    /// <summary>Whether the group is out.</summary>
    [NotASetting] public bool value { get => isActive; set => SetValue(value); }

    public virtual void SetValue(bool isOpen)
    {
        isActive = isOpen;
        effectList.SetMenuEffect(isOpen ? TopRightButtonEffect.Open : TopRightButtonEffect.Close);
        ShowDot();
    }

    public virtual void OnClick(Pointer pointer) => value = !value;

    protected override void OnCreate()
    {
        effectList.Toggle = this;
        Every(LookSeconds, ShowDot);
    }

    protected override void OnEnable() => value = true;

    void ShowDot() => redPoint.SetRedPoint(!isActive && effectList.HasNews);
}

/// <summary>Folds the rarer entries at the top away. They come back as the player left them, also after a restart.</summary>
public sealed class TopMidButton : GroupToggle
{
    const string Setting = "MainScreenUnfolded";

    /// <summary>What the player has chosen on this device.</summary>
    public static bool StaysOut { get => CommonUtil.GetDataBool(Setting, false); set => CommonUtil.SetDataBool(Setting, value); }

    public override void OnClick(Pointer pointer)
    {
        base.OnClick(pointer);
        StaysOut = value;
    }

    protected override void OnEnable()
    {
        value = StaysOut;
        effectList.Finish();
    }
}

/// <summary>Folds the lower and the right bar.</summary>
public sealed class TopRightButton : GroupToggle
{
    /// <summary>Darkens another menu while the bars are out over it.</summary>
    public Node goDarkBG = null!;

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

    /// <summary>What folds them.</summary>
    [NotASetting] public GroupToggle? Toggle { get; set; }

    /// <summary>Whether one of them has its red dot.</summary>
    public bool HasNews
    {
        get
        {
            FindButtons();
            return buttons.Exists(static button => button.Node.Active && button.Get<MainEntry>() is { Mark.IsNotify: true });
        }
    }

    public void SetMenuEffect(TopRightButtonEffect type)
    {
        Client.EventMgr.SendEvent(EventEnum.UI_OpenTopRightButton, [type]);
        FindButtons();
        foreach (var button in buttons)
            if (button.Enabled) button.SetNowType(type);
        bool isOpen = type is TopRightButtonEffect.Open or TopRightButtonEffect.InitOpen;
        tweLine?.Play(isOpen);
        tweButton?.Play(isOpen);
    }

    /// <summary>Shows at once how the last effect ends.</summary>
    public void Finish()
    {
        SetMenuEffect(Toggle!.value ? TopRightButtonEffect.InitOpen : TopRightButtonEffect.InitClose);
        tweLine?.Finish();
        tweButton?.Finish();
    }

    void FindButtons()
    {
        buttons.Clear();
        Node.GetAllBelow(buttons);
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
