namespace GameUI;

/// <summary>What a bar of entries does; the last two at once, without moving.</summary>
public enum TopRightButtonEffect { None, Open, Close, InitOpen, InitClose }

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
        Client.EventMgr.Send(new TopRightButtonsMoved(type));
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
