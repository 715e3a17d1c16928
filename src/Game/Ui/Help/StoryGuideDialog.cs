using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>One step of a guide: a finger on what to press, darkness that closes in on it, and somebody who says why.</summary>
public sealed class StoryGuideDialog : HelpUI
{
    const float FirstRadius = 1000, RadiusTarget = 200, ModifyRadiusSpeed = 4, Glide = 10, HoleMargin = 12;
    const float Darkness = 0.5f, DarknessOverBattle = 0.2f; // a battle goes on meanwhile, and wants to be watched

    static readonly BaseUIInfo ThisInfo = new(UIType.Help_StoryGuide, ["UI/Help/StoryGuideDialog"]);
    static readonly Vector3 CameraPlace = new(0.8f, 1.2f, 8.5f);

    Vector2 holeSize, screenSize;
    Vector3 targetPos;

    /// <summary>What the player has pressed last because it was pointed at.</summary>
    static Node? followed { get => field.OrNull(); set; }

    // How the player last saw what it points at. Whoever taps has left that screen by the time this hears of it.
    Bounds seenAt;
    bool hadFocus;

    public StoryContent Left = null!, Right = null!;
    public UiRect traWord = null!, traFinger = null!;
    public HelpOnClick fingerClick = null!, ClickBG = null!, tutorialClick = null!;
    public UpdatePosition updatePos = null!, updateTutorialPos = null!;
    public DarkHole darkHole = null!;
    public Node fingerEffect = null!;

    public static bool isPlayTween { get; private set; } = true;
    public static StoryGuideDialog? Ins => UI.Help.GetBaseUI<StoryGuideDialog>(UIType.Help_StoryGuide);

    /// <summary>The step that is shown, or null.</summary>
    [NotASetting] public HelpParams? param { get; private set; }

    /// <summary>What lies over the screen while somebody speaks: the words, and who says them.</summary>
    public Node[] Speech => [Left.Slip!.Node, Left.Portrait.Node, Right.Slip!.Node, Right.Portrait.Node];

    public bool IsHushed { get; private set; }

    /// <summary>Whether there are words that any press puts away.</summary>
    public bool IsSpeaking => !IsHushed && param is { PassesThrough: true, OnlyFinger: false };

    /// <summary>Whether the player has pressed what it points at, and nothing else before.</summary>
    public bool IsFollowed { get; private set; }

    /// <summary>Whether a click on something follows the finger, which is mostly gone by then.</summary>
    public static bool HasLedTo(Node clicked)
    {
        // Whoever taps has clicked before it has heard of the press.
        bool isTap = Ins is { IsHushed: false, param: { PassesThrough: true } step } finger && step.traTarget == clicked
            && finger.HasPlayerPressed && !RemoteKey.Back.WasPressed(finger.World.Get<Input>());
        bool hasLed = isTap || followed == clicked;
        followed = null;
        return hasLed;
    }

    public static void Show(HelpParams param)
    {
        isPlayTween = UI.Help.CurrentHelp != UIType.Help_Story;
        UI.Help.ShowUI<StoryGuideDialog>(ThisInfo, dialog => dialog.param = param);
    }

    public override void HideUI()
    {
        param = null;
        base.HideUI();
        tutorialClick.Node.Active = false;
        fingerEffect.Active = true;
    }

    public override void SetData()
    {
        var step = param!;
        if (!step.PassesThrough) MakeRoom();
        IsHushed = IsFollowed = false;
        screenSize = UI.Help.Node.Rect!.Size;
        PlaceFinger(step);
        ShowSpeaker(step);
        CatchTaps(step);
        CatchPresses(step);
        holeSize = new(FirstRadius);
        targetPos = HolePlace;
        darkHole.SetByWorld(targetPos, holeSize); // or the first picture would show the last step's
        darkHole.Alpha = 0; // it falls while the hole closes in, whose edges would cut the screen in two
        See();
    }

    /// <summary>Leaves nothing but the finger, for a player who looks elsewhere.</summary>
    public void Hush()
    {
        IsHushed = true;
        darkHole.Node.Active = Left.Node.Active = Right.Node.Active = false;
    }

    protected override void OnFrame()
    {
        if (!IsHushed && screenSize != UI.Help.Node.Rect!.Size) Signpost.PointAnew();
        if (param is { PassesThrough: true } && HasPlayerPressed)
        {
            if (!IsHushed) IsFollowed = HasPressedTarget;
            followed = IsFollowed ? param.traTarget : null;
            Hush();
        }
        See();
        float share = Math.Min(Time.RealDelta * ModifyRadiusSpeed, 1);
        targetPos = Vector3.Lerp(targetPos, HolePlace, Math.Min(share * Glide, 1));
        holeSize = Vector2.Lerp(holeSize, WantedHole, share);
        darkHole.Alpha = float.Lerp(darkHole.Alpha, Signpost.IsOverBattle ? DarknessOverBattle : Darkness, share);
        darkHole.SetByWorld(targetPos, holeSize);
    }

    bool HasPlayerPressed
    {
        get
        {
            var input = World.Get<Input>();
            return input.WasPressed(PointerButton.Left) || RemoteKey.Back.WasPressed(input) || RemoteKey.Confirm.WasPressed(input);
        }
    }

    bool HasPressedTarget
    {
        get
        {
            var input = World.Get<Input>();
            return !RemoteKey.Back.WasPressed(input)
                && (input.WasPressed(PointerButton.Left) ? seenAt.Contains(input.PointerPosition) : hadFocus);
        }
    }

    /// <summary>The control that is pressed through the hole, and so has to fit into it, in any window.</summary>
    UiRect? Pressed => param is { PassesThrough: true, traTarget: { IsDestroyed: false, Rect: { } target } } ? target : null;
    Vector3 HolePlace => Pressed is { } target ? target.Node.ToWorld(new(target.Bounds.Center, 0)) : traFinger.Node.WorldPosition;
    Vector2 WantedHole => Pressed is { } target
        ? target.OnScreen.Size + new Vector2(2 * HoleMargin * Node.GetAbove<Canvas>()!.Top.PixelsPerUnit)
        : new(RadiusTarget);

    void See()
    {
        seenAt = Pressed?.OnScreen ?? default;
        hadFocus = Pressed is { } target && FocusManager.Ins.CurrentFocusItem == Signpost.ControlOf(target.Node);
    }

    static void MakeRoom()
    {
        NoticeTip.MakeRoom();
        MainTaskDetailDialog.Close();
        if (!MainUICamera.instance.IfTouchUI()) MainUICamera.instance.EnableTouchUI(true);
    }

    void PlaceFinger(HelpParams step)
    {
        traFinger.Node.Active = !step.HideFinger;
        fingerEffect.Active = !step.hideFingerEffect;
        if (step.HideFinger) return;
        updatePos.Enabled = step.isAutoLocation;
        if (step.isAutoLocation)
        {
            traFinger.Size = new(step.FingerSize);
            updatePos.vecPlus = step.vecTargetPlus;
            updatePos.TargetTra = step.traTarget;
        }
        else Place(traFinger, step.ClickAnchor, step.ClickPosition);
        traFinger.Node.Scale = new(step.IsReverseFinger ? -1 : 1, step.IsFingerFromAbove ? -1 : 1, 1);
    }

    void ShowSpeaker(HelpParams step)
    {
        Left.Node.Active = step is { OnlyFinger: false, isLeft: true };
        Right.Node.Active = step is { OnlyFinger: false, isLeft: false };
        if (step.OnlyFinger)
        {
            BaseStoryContent.PlayVoice(step);
            return;
        }
        traWord.Pivot = step.ShowAnchor;
        Place(traWord, step.ShowAnchor, step.ShowPosition);
        (step.isLeft ? Left : Right).ShowContent(step, isPlayTween, CameraPlace);
    }

    void CatchTaps(HelpParams step)
    {
        fingerClick.Node.Active = step is { HideFinger: false, PassesThrough: false };
        ClickBG.Node.Active = step is { HideFinger: true, PassesThrough: false };
        darkHole.Node.Active = !step.HideFinger && step is not { PassesThrough: true, OnlyFinger: true };
        darkHole.Touchable = !step.PassesThrough;
        var area = step.HideFinger ? ClickBG : fingerClick;
        area.Clear();
        area.ActClick = step.Next;
    }

    void CatchPresses(HelpParams step)
    {
        if (Client.Game.IsOpening) fingerEffect.Active = false;
        tutorialClick.Node.Active = Client.Game.IsOpening && step.Press is not null;
        if (!tutorialClick.Node.Active) return;
        tutorialClick.ActPress = step.Press;
        tutorialClick.ActRelease = step.Release;
        tutorialClick.ActEnter = step.Enter;
        tutorialClick.ActExit = step.Exit;
        updateTutorialPos.vecPlus = step.vecTargetPlus;
        updateTutorialPos.TargetTra = step.traTarget;
    }

    static void Place(UiRect rect, Vector2 anchor, Vector3 position)
    {
        rect.AnchorMin = rect.AnchorMax = anchor;
        rect.AnchoredPosition = position.AsVector2();
    }
}
