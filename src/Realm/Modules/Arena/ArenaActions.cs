/*
 * Lets players fight for places on a ladder, where a lower number is better, and keeps the team
 * that defends each place. Start opens a fight against a rival, and Win or Fail ends it through
 * BattleActions.End, where Decide is given the result. The player's own data lies in Mine: the
 * team, its pet, the shown power and the best place so far. What is shown of a rival comes from
 * that rival's own ArenaActions, with the standing added by the viewer's.
 */
namespace Realm.Modules;

/// <summary>The arena's teams and fights.</summary>
sealed partial class ArenaActions() : LadderActions(ModArena.ArenaKeys, "ArenaFirst")
{
    const string Arena = "Arena";
    const int MostDraws = 50;

    [Feature(Arena)]
    public ArenaStateReply GetArenaState()
    {
        int place = Enter();
        return new(place, Best > 0 ? Best : place, PlayedToday, LastTime); // who has just come has never stood better
    }

    /// <summary>Gives the heroes that defend the player's place, and their pet.</summary>
    [Feature(Arena)]
    public JArray GetTeam() => [Defenders, Pet.IsValid ? Pet.Copy() : null];

    [Feature(Arena)]
    public void SetTeam(JArray heroes, JToken pet, int power)
    {
        // The heroes are checked before anything is written, so a refused team leaves the old one
        // in place.
        My<TeamActions>().CheckHeroes(heroes);
        var own = My<TeamActions>().FindPet(pet);
        Mine["Team"] = heroes.Copy();
        Mine["Pet"] = own is null ? null : new JObject { ["ID"] = pet["ID"].AsInt(), ["Index"] = pet["Index"].OptInt(0) };
        SyncBattle(power);
    }

    /// <summary>What the game reckons for the defenders. Others read it in lists; no fight goes by it.</summary>
    [Feature(Arena)]
    public void SyncBattle(int power) => Mine["Power"] = Math.Max(power, 0);

    [Feature(Arena)]
    public JArray GetEnemy(bool isFirst) => [JArray.From(Offer(), ShowRival)];

    /// <summary>Gives other rivals, and the gems that are left. Near the summit there are no others.</summary>
    [Feature(Arena)]
    public JArray RefreshEnemy()
    {
        int[] before = Offer();
        // Draws until somebody new turns up, at most MostDraws + 1 times. The gems are taken only
        // afterwards, so a refusal here costs none.
        for (int draws = 0; !Offer(anew: true).Except(before).Any(); draws++) Check(draws < MostDraws, "附近的对手都在这里了");
        Bag.Take(ItemType.Gem, Misc("RefreshEnemyCost"));
        return [JArray.From(Offer(), ShowRival), Bag.AmountOf(ItemType.Gem)];
    }

    [Feature(Arena)]
    public void Start(string rivalID)
    {
        Challenge(GameMode.Arena, rivalID);
        Me.Deeds.Add("PlayArena");
    }

    /// <summary>Gives an <see cref="ArenaWinReply"/>.</summary>
    public JArray Win(string rivalID, JArray heroes, JToken pet) =>
        My<BattleActions>().End(GameMode.Arena, NumberOf(rivalID), isWon: true, _ =>
        {
            My<TeamActions>().CheckHeroes(heroes);
            // The reply splits the last entry of levels from the others, so it relies on the order
            // that GiveExp gives and on at least one entry.
            var levels = My<TeamActions>().GiveExp(heroes, My<TeamActions>().FindPet(pet), Misc("HeroExp") * Me.Profile.Level);
            // Must come before Decide, which can move the player: PayNewBest and the champion's
            // praise compare the places before and after.
            int before = Enter();
            Decide(Me.ID, NumberOf(rivalID), isWon: true, Now);
            int place = Ladder.PlaceOf(Me.ID), gems = PayNewBest(before, place);
            // A champion who wins again has before at 1 and isn't praised anew.
            if (place == 1 && before > 1) BecomeChampion();
            return new ArenaWinReply(place, JArray.From(levels.SkipLast(1), Copied), gems, Bag.AmountOf(ItemType.Gem), Copied(levels[^1]),
                Ladder.PlaceOf(NumberOf(rivalID)));

            static JArray? Copied(JToken level) => level.GetArray()?.Copy().AsArray();
        });

    public JArray Fail(string rivalID, JArray heroes, JToken pet) =>
        My<BattleActions>().End(GameMode.Arena, NumberOf(rivalID), isWon: false, _ =>
        {
            Enter();
            Decide(Me.ID, NumberOf(rivalID), isWon: false, Now);
            return [];
        });

    [Feature(Arena)]
    public JArray GetBattleLog()
    {
        Settle();
        return [ShowFights()];
    }

    /// <summary>
    /// Reckoned from the heroes themselves, not from the number that SyncBattle stored.
    /// </summary>
    protected override int DefencePower => My<TeamActions>().PowerOf(Defenders);

    int Best { get => Mine["Best"].OptInt(0); set => Mine["Best"] = value; }
    JArray Defenders => Mine["Team"] is JArray team ? team.Copy().AsArray() : My<TeamActions>().UsualHeroes;
    /// <summary>
    /// Asks for the team, not the pet: a team set without a pet defends without one, and the
    /// campaign's pet stands in only while no team is set.
    /// </summary>
    JToken Pet => Mine["Team"] is JArray ? Mine["Pet"] : Me["Campaign"]["Pet"];

    protected override int TicketsOf(VIP level) => level.LimitBuyArenaTicket;
    protected override LadderActions Twin(int playerID) => Of<ArenaActions>(playerID);

    protected override void PayDay(int place)
    {
        // Comes before the band is looked up, as a place that no band covers ends the method
        // there, without a mail.
        PayWorship(place);
        if (BandOf<ArenaReward>(place) is not { } band) return;
        My<MailActions>().Send("练武台每日奖励", $"收擂的时候，你排在第{place}名。汤钱在信里，明天还来。",
        [
            new(Bag.First(ItemType.Gem), band.Gem), new(Bag.First(ItemType.Gold), band.Gold),
            new(Bag.First(ItemType.ArenaCoin), band.ArenaCoin), .. band.Item,
        ], autoDestroy: true, sentAt: Ladder.SettledAt);
    }

    void BecomeChampion()
    {
        Me.Deeds.Add("ArenaChampion");
        My<BroadcastActions>().Praise("连闯数关，坐上了练武台的头把交椅");
    }

    // Each place pays once, when the player first comes as far.
    int PayNewBest(int before, int place)
    {
        int best = Best > 0 ? Best : before;
        // With a best of 40, reaching 25 pays the places 25 to 39, as 40 is the old best; with a
        // best of 20 the count is cut to 0 and nothing is paid.
        int gems = Enumerable.Range(place, Math.Max(0, best - place)).Sum(passed => BandOf<ArenaReward>(passed)?.BestGem ?? 0);
        Best = Math.Min(best, place);
        Bag.Give(ItemType.Gem, gems);
        return gems;
    }

    /// <summary>
    /// ShowDefence runs on the rival's actions but WithStanding on the viewer's, since MayWorship
    /// is asked of the viewer.
    /// </summary>
    JObject ShowRival(int playerID) => WithStanding(Of<ArenaActions>(playerID).ShowDefence(), playerID);

    // Without a power the game reckons it, with the pet and all that the heroes are lent.
    JObject ShowDefence()
    {
        var rival = My<TeamActions>().Show(Defenders, Pet);
        rival["BattlePoint"] = Mine["Power"].OptInt(0);
        return rival;
    }

    JObject WithStanding(JObject profile, int playerID) => profile.Merge(new()
    {
        ["Ranking"] = Ladder.PlaceOf(playerID), ["WinCount"] = WinsOf(playerID), ["Hold"] = Ladder.Holds[playerID].OptInt(0),
        ["IsWorship"] = MayWorship(playerID),
    });

    sealed record ArenaReward(int Ranking, int Gem, int Gold, int ArenaCoin, int BestGem, Goods[] Item) : IRewardBand;
}
