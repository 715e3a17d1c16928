/*
 * Draws from altars and from the limited-time hero with random calls, while Wait moves the clock
 * and Earn refills gems and gold. The drawing steps ignore their callbacks' results, so a refused
 * call does not fail the run by itself; what came of it shows in the lines of Describe. Event and
 * Altars read the modules' current data on each access, and Finish asks for the event once more
 * and settles.
 */
namespace Game.Tests.State;

/// <summary>The altars, and the limited-time hero while the weeks go by.</summary>
sealed class RandomAltar : RandomFeature
{
    public override void Prepare() => Earn();

    public override ClientModule[] Synced => [Client.Altar, Client.LimitHero];

    public override Action[] Requests =>
        [CallFree, CallOnce, CallTen, LookAround, SummonOnce, SummonTen, OpenChest, Earn, Wait, AskWrongly];

    public override void Finish()
    {
        Client.LimitHero.QueryLimitHero(null);
        Play.Settle();
    }

    /// <summary>
    /// Distinct is needed because several altar rows can hold the same item, which would otherwise
    /// be listed more than once.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Altars.Select(static altar => $"altar {altar.Data.ID}: {altar.LastFreeTime}, {altar.TodayFreeCalled}, {altar.TotalCallCount_1}"),
        .. Client.Me.GetMyHeros().Select(static hero => $"summoned {hero.Data.ID}"),
        .. Client.Mount.MountInfos.Keys.Select(static mount => $"summoned mount {mount}"),
        .. Client.Altar.GetAltarItemEnumrator().Select(static row => row.Item).Where(static item => item.InBag).Distinct()
            .Select(static item => $"drawn {item.ID}: {item.NowAmount}"),
        $"limited-time hero: {Event.MyScore} by {Event.OneCostCount}; {Client.Me.Gem.Amount} gems, score {Client.Me.Score.Amount}",
    ];

    static IList<AltarInfo> Altars => Client.Altar.GetAllAltars().Values;
    /// <summary>
    /// Taken as loaded: a step that runs before the event has been queried would fail on null here.
    /// </summary>
    static LimitHeroInfo Event => Client.LimitHero.LimitHeroInfo!;

    void CallFree() => Any(Altars)!.FreeCall(static (_, _) => { });
    void CallOnce() => Any(Altars)!.Call_1(static (_, _) => { });
    void CallTen() => Any(Altars)!.Call_10(static (_, _) => { });
    void SummonOnce() => Event.Call_1(static (_, _) => { });
    void SummonTen() => Event.Call_10(static (_, _) => { });
    /// <summary>
    /// The state of the chests is asked for first, and a chest is picked only inside the callback,
    /// when the answer is in.
    /// </summary>
    void OpenChest() => Event.GetPackageRewardState(_ => Any(Event.Items)!.GetReward(static (_, _) => { }));

    void LookAround()
    {
        Client.Altar.GetAltarInfo(Assert.True);
        // The ranking is requested from within the first callback, so it goes out after the
        // event's answer and uses the event as it then stands.
        Client.LimitHero.QueryLimitHero(_ => Event.GetLimitHeroRank(Assert.True));
    }

    void Earn()
    {
        Give(ItemType.Gem, 5000);
        Give(ItemType.Gold, 80_000);
    }

    /// <summary>
    /// One wait in four lasts 100,000 seconds, about 27.8 hours, and so always crosses into another
    /// day. The others last 700 seconds, under 12 minutes.
    /// </summary>
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(4) == 0 ? 100_000 : 700);

    /// <summary>
    /// One entry is picked and only that one runs. Where an entry looks for a spent altar or an
    /// opened chest and finds none, it falls back to ID 0.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Altar", "Call_10", 4),
        () => Refused("Altar", "FreeCall", Altars.FirstOrDefault(static altar => !altar.CanFreeCall)?.Data.ID ?? 0),
        () => Refused("Mall", "Call_1", Event.ID - 1),
        () => Refused("Mall", "GetLimitHeroReward", Event.ID, 99),
        () => Refused("Mall", "GetLimitHeroReward", Event.ID,
            Event.Items.Find(static chest => chest.State == RewardState.Rewarded)?.ID ?? 0),
    ])!();
}
