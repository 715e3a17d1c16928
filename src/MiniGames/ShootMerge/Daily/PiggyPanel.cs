namespace ShootMerge;

/// <summary>
/// The piggy bank beside the board. Gems from the board wait here for a while, in which a video gives as many to the player;
/// then they drop into the bank.
/// </summary>
public sealed class PiggyPanel : Component
{
    const float RiseSeconds = 0.5f, FallSeconds = 0.4f, Rise = 70, Swell = 2.2f, OfferSeconds = 0.5f;

    static readonly VideoOffer Offer = new("GameBoard", "Game");

    public Node GemAni = null!, piggyAd = null!, iPiggy = null!, iPiggyMax = null!;
    public CountDown piggy = null!;
    public Label piggyRewardText = null!;
    public NumberChangeAni piggyGemText = null!;
    public Swarm piggyGemAni = null!;
    public Motion ParticleStar = null!;

    /// <summary>Whether gems wait; meanwhile the board deals no more. The wait stands still while something covers the board.</summary>
    [NotASetting] public bool IsPiggyCount { get; private set; }

    static BagModule Bag => ModMenu.Bag;
    static int Most => Bag.SpecialValue(SpecialKey.MaxBankNum);

    public void OnClickPiggyBank() => PiggyBankDialog.Show();

    public void OnClickPiggyBankAd()
    {
        if (!IsPiggyCount) return;
        int amount = Bag.WaitingGems; // their time may run out in this very frame
        Offer.Watch(() =>
        {
            GemTip.Give(amount);
            if (IsPiggyCount) PiggyBankCountDownEnd();
        });
    }

    /// <summary>Brings a gem from a place of the window, and begins the wait anew when it arrives.</summary>
    public void PlayGemAni(Vector3 oriPos)
    {
        GemAni.Active = true;
        GemAni.WorldPosition = oriPos;
        GemAni.ScaleTo(Swell, RiseSeconds);
        GemAni.MoveTo(GemAni.Position + new Vector3(0, Rise, 0), RiseSeconds).Ease(Easing.OutSine).Then(() =>
        {
            GemAni.ScaleTo(1, FallSeconds).Ease(Easing.InSine);
            GemAni.MoveTo(piggyAd.Position, FallSeconds).Ease(Easing.InSine).Then(StartCountDown);
        });
    }

    protected override void OnStart()
    {
        piggy.Ended.Add(PiggyBankCountDownEnd);
        piggyGemText.Format = static gems => $"{gems}/{Most}";
        Bag.BankWaitingGems(); // the board was left during their wait
        RefreshBank(false);
        this.Hear(BagModule.EventOnRefreshBank, () => RefreshBank(Bag.PiggyBank > 0));
    }

    protected override void OnEnable() => GameManager.GemCollected.Register(OnGemCollected);

    protected override void OnDisable() => GameManager.GemCollected.Remove(OnGemCollected);

    protected override void OnFrame()
    {
        if (GameBoard.Ins is not { } board) return;
        piggy.Enabled = IsPiggyCount && !board.IsCovered;
        board.game.Rules.DealsGems = !IsPiggyCount && !GemAni.Active;
    }

    void OnGemCollected(ClientEvent evt, object?[] args) => PlayGemAni((Vector3)args[0]!);

    void StartCountDown()
    {
        AudioManager.Play("ui/star");
        ParticleStar.Restart();
        GemAni.Active = false;
        piggyAd.Active = true;
        IsPiggyCount = true;
        piggyRewardText.Write(Bag.WaitingGems);
        piggyAd.ScaleTo(1, OfferSeconds).Ease(Easing.OutBack);
        piggy.SetCountDown(ModMenu.Config.PiggyTime);
    }

    void PiggyBankCountDownEnd()
    {
        IsPiggyCount = false;
        Bag.BankWaitingGems();
        piggyAd.ScaleTo(0, OfferSeconds).Ease(Easing.InBack).Then(() => piggyAd.Active = false);
        piggyGemAni.Spread(piggyGemAni.Size, () => piggyGemAni.FlyTo(iPiggy, _ => iPiggy.Bounce(1.1f), null));
    }

    void RefreshBank(bool counts)
    {
        iPiggyMax.Active = Bag.PiggyBank >= Most;
        if (counts) piggyGemText.SetEndNumber(Bag.PiggyBank);
        else piggyGemText.SetStartNumber(Bag.PiggyBank);
    }
}
