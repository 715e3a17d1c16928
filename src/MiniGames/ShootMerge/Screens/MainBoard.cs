namespace ShootMerge;

/// <summary>The home screen, from which both modes and everything beside the board are reached.</summary>
public sealed class MainBoard : UIBehaviour
{
    public BlockItem highest = null!;
    public Label bestScore = null!, challengeAmount = null!;
    public Node challenge = null!, unChallenge = null!;
    public Picture sound = null!;
    public Node start = null!, goOn = null!, signPoint = null!, taskPoint = null!, spinPoint = null!;

    static BagModule Bag => ModMenu.Bag;
    static GameModule Progress => ModMenu.Progress;

    /// <summary>Takes the place of all pages; a game that was under way stays in the save.</summary>
    public static void Show()
    {
        Host.Menu.BackTo(null);
        Host.Menu.Cover("UI/BGHall", "UI/MainBoard");
    }

    public override void OnUIShow()
    {
        RefreshUI();
        this.Hear(EventManager.MainPointChange, PointChange);
    }

    public override void OnUIResume(bool fromCover) => RefreshUI();
    public override void OnBackKey() => Host.OnReturnClick();

    public void OnPlayGame() => GameBoard.PlayNormal();

    public void OnPlayChallengeGame()
    {
        if (!Bag.OpenChallenge)
        {
            OfferChallenge();
            return;
        }
        if (!Progress.HasChallenged) Stats.Challenge_Start.Trigger(("time", Bag.DiffTime));
        Progress.HasChallenged = true;
        Progress.Mode = GameMode.Challenge;
        GameBoard.Show();
        Host.Ads.ShowInter();
    }

    public void OnClickFreeGem() => VideoOffer.ForFreeGems("Main", "MainBoard", "MainBoard");
    public void OnClickSign() => SignDialog.Show();
    public void OnClickTask() => DaliyTaskDialog.Show();
    public void OnClickSpin() => SpinDialog.Show();
    public void OnClickTheme() => PackageDialog.Show();
    public void OnClickStore() => ShopDialog.Show();
    public void OnClickRanking() => LeaderboardDialog.Show();

    /// <summary>Silences the game, or has it sound as its switches say. Only if nothing would be heard then is all turned up.</summary>
    public void OnClickSound()
    {
        AudioPlayer[] players = [AudioManager.Ins!.MusicPlayer, AudioManager.Ins.SfxPlayer];
        if (SoundIsOn) foreach (var player in players) player.Silence();
        else
        {
            foreach (var player in players) player.SoundAgain();
            if (!SoundIsOn) foreach (var player in players) player.IsOn = true;
        }
        RefreshUI();
    }

    static bool SoundIsOn => AudioManager.Ins!.MusicPlayer.IsOn || AudioManager.Ins.SfxPlayer.IsOn;

    /// <summary>Says what the gems would buy before it takes them.</summary>
    void OfferChallenge()
    {
        int price = Bag.SpecialValue(SpecialKey.OpenChallengeGem);
        string question = "CONFIRM_UNLOCK".ToLocalized(price);
        if (Bag.GemAmount < price) ShopDialog.Show();
        else ConfirmDialog.Show("UNLOCK".ToLocalized(), "KEEP_GAME".ToLocalized(), question, UnlockChallenge, null);
    }

    void UnlockChallenge()
    {
        if (Bag.BuyChallengeMod() != ErrorType.Success) return;
        AudioManager.Play("ui/coin");
        Stats.Challenge_Unlock.Trigger(("time", Bag.DiffTime));
        RefreshUI();
    }

    void RefreshUI()
    {
        highest.Init(Math.Max(Progress.BestNumberOf(GameMode.Normal), 1));
        bestScore.Text = Tool.DoubleToString(Progress.BestScoreOf(GameMode.Normal));
        goOn.Active = GameBoard.Unfinished(GameMode.Normal) is not null;
        start.Active = !goOn.Active;
        challengeAmount.Write(Bag.SpecialValue(SpecialKey.OpenChallengeGem));
        challenge.Active = Bag.OpenChallenge;
        unChallenge.Active = !Bag.OpenChallenge;
        sound.Path = SoundIsOn ? "ui/glyph/speaker-on" : "ui/glyph/speaker-off";
        PointChange();
    }

    void PointChange()
    {
        signPoint.Active = ModMenu.Sign.CheckSign();
        taskPoint.Active = ModMenu.Tasks.CheckRedPoint();
        spinPoint.Active = ModMenu.Spin.CheckUseSpin();
    }
}

/// <summary>A dot on the way to the home screen, while a sign-in or a task's reward waits there. The tutorial does without.</summary>
public sealed class HomeNews : Component
{
    public Node point = null!;

    protected override void OnStart()
    {
        Refresh();
        this.Hear(EventManager.MainPointChange, Refresh);
        this.Hear(GameManager.OperatorOverEvent, Refresh);
    }

    void Refresh() => point.Active = ModMenu.Progress.TutorialIsFinished && (ModMenu.Sign.CheckSign() || ModMenu.Tasks.CheckRedPoint());
}

/// <summary>The counter of gems, with the way to the shop.</summary>
public sealed class TopPanel : Component
{
    public NumberChangeAni ani = null!;

    /// <summary>Where gems fly to.</summary>
    public Node icon = null!;

    /// <summary>Gems of the bag that it leaves out when it appears, since they are yet to fly to it.</summary>
    [NotASetting] public int Awaited { get; set; }

    public void OnClickShop() => ShopDialog.Show();

    protected override void OnEnable() => BagModule.EventOnRefreshGem.Register(MoneyChange);

    protected override void OnStart()
    {
        ani.Format = static gems => Utils.FormatCoin((decimal)gems);
        ani.SetStartNumber(ModMenu.Bag.GemAmount - Awaited);
    }

    protected override void OnDisable() => BagModule.EventOnRefreshGem.Remove(MoneyChange);

    void MoneyChange(ClientEvent evt, object?[] args) => ani.SetEndNumber(ModMenu.Bag.GemAmount);
}
