namespace MergeBlock;

/// <summary>
/// The page on which the game is played; it is the first, and stays for the whole visit. The game stands still by itself while another
/// page of <see cref="Host.Menu"/> lies over it.
/// </summary>
public sealed partial class PlayBoard : SingleUiBehaviour<PlayBoard>
{
    const float DesignHeight = 800, LargestTable = 1.16f, Breath = 10;

    // What has to be shown, as soon as the board rests and nothing else is.
    readonly Queue<Action> pending = [];
    UIGroup group = null!;
    Tween? coverFade;
    bool isWaiting, wasAtRest;

    /// <summary>The seconds of play since something has opened; novelties give the player a breath.</summary>
    float undisturbed;

    public BoardView board = null!;
    public EffectManager effects = null!;
    public TutorialPage ObjTutorial = null!;
    public Node table = null!, ObjGameInfo = null!, ObjProp = null!, ADButton = null!, keyDot = null!;
    public Fade ObjTapToPlay = null!;
    public Picture Bar = null!;
    public Button BtnUp = null!;

    public GameManager Game => board.Game;

    /// <summary>Whether the game was begun and hasn't ended; then it is kept, to go on with it.</summary>
    public bool IsUnderWay => ClientData.Game.Kept(Game.Mode) is not null;

    public bool isPause => isWaiting || isUsingProp || IsPointingAtProp || !IsUppermost || Host.Ads.IsVideoRunning;

    bool IsUppermost => Host.Menu.Top == group;

    /// <summary>Whether nothing runs that another page or a new game would cut short.</summary>
    bool CanBeLeft => !Game.isOver && !Game.useSaw && !isUsingProp;

    bool IsAtRest => CanBeLeft && (Game.OperatorIsOver || isWaiting);

    bool IsBannerUp => combo.Node.Active || NewBest.Node.Active;

    /// <summary>Opens it, or closes all that lies over it.</summary>
    public static void Show()
    {
        if (Ins is { } open) Host.Menu.BackTo(open.group);
        else Host.Menu.Cover("UI/Background", "UI/PlayBoard");
    }

    /// <summary>Holds the game until the board is touched.</summary>
    public void ShowTapToPlay()
    {
        if (Game.IsTutorial || Game.isOver && !Game.isReviving) return;
        coverFade?.Kill();
        isWaiting = true;
        ObjTapToPlay.Node.Active = true;
        ObjTapToPlay.Node.Scale = Vector3.One;
        ObjTapToPlay.Opacity = 1;
    }

    public void StartGame()
    {
        if (!isWaiting) return;
        isWaiting = false;
        if (Game.Mode == GameMode.Normal) ClientData.Game.InitNumber = ModGame.LowestStart; // what was paid is played now
        if (!IsUnderWay) ClientData.Game.Keep(Game);
        Sound.Play(MusicEnum.TapToPlay);
        coverFade = Tween.Sequence(this).Next(ObjTapToPlay.Node.ScaleTo(2, 0.4f)).With(ObjTapToPlay.FadeTo(0, 0.4f))
            .Then(() => ObjTapToPlay.Node.Active = false);
    }

    public void Pause()
    {
        if (CanBeLeft) SettingBoard.Show();
    }

    public void Up()
    {
        StartGame();
        if (!isPause && Game.MoveUp()) Stats.Use_Clock_Rune.Trigger(("runelocal", Game.Mode));
    }

    public void ShowSpinDialog() => OpenAtRest(SpinDialog.Show);
    public void ShowPackageBoard() => OpenAtRest(PackageDialog.Show);
    public void ShowAd() => OpenAtRest(FreeCoinsDialog.Show);

    public void OnAdButton() => OpenAtRest(() =>
    {
        ShowTapToPlay();
        Host.Ads.Manager.ShowInter();
    });

    public override void OnBackKey()
    {
        if (IsPointingAtProp) PointAt(null);
        else Pause();
    }

    public override void OnPlayerAway(bool isAway)
    {
        if (isAway) ShowTapToPlay();
    }

    public override void OnVisitEnd() => KeepAtOnce();

    public override void OnUIShow()
    {
        base.OnUIShow();
        group = Host.Menu.Top!;
        board.Touched += StartGame;
        EventManager.RefreshBlockSkin.Register((_, _) => RefreshBlockSkin());
        EventManager.RefreshPropCount.Register((_, _) => RefreshPropUI());
        EventManager.RefreshEffect.Register((_, _) => effects.SpawnEffect(ClientData.Package.SelectEffectPackage));
        EventManager.ChangeThemeBag.Register((_, _) => ChangeThemeBag());
        effects.SpawnEffect(ClientData.Package.SelectEffectPackage);
        GoOn();
        Every(1, KeepGame); // for its clocks
    }

    protected override void OnFrame()
    {
        if (!Host.IsInited) return;
        table.Scale = new(Math.Clamp(1 + (Node.Rect!.Size.Y - DesignHeight) / table.Rect!.Size.Y, 1, LargestTable));
        board.Step(isPause);
        if (!isUsingProp) BarValueChange(1 - Game.timer / GameManager.interval);
        BtnUp.Usable = !Game.IsTopReached;
        PropSaw.Img.Grey = !Game.HasLinks;
        PropTime.Img.Grey = Game.IsTimeFull;
        ADButton.Active = Host.Ads.Manager.CanShowInter();
        keyDot.Active = ClientData.Game.GetKey;
        if (Game.OperatorIsOver && !wasAtRest) KeepGame();
        wasAtRest = Game.OperatorIsOver;
        undisturbed = IsUppermost ? undisturbed + Time.Delta : 0;
        if (isPause || !IsAtRest || IsBannerUp || Host.Tip.Top is not null) return;
        if (pending.TryDequeue(out var next)) next();
        else if (undisturbed > Breath) OfferProps();
    }

    void BarValueChange(float left)
    {
        Bar.Filled = Math.Max(left, 0);
        Bar.Path = left > 0.5f ? "ui/bar-jade" : left < 0.15f ? "ui/bar-cinnabar" : "ui/bar-gold";
    }

    void OpenAtRest(Action open)
    {
        if (IsAtRest) open();
    }
}
