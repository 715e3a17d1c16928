/*
 * Plays the world boss at random, with teams, buffs, fights, revivals, boards and chat. Fight
 * walks through a whole battle in the order of its requests: enter, start, join a room, report
 * damage, finish and leave. It goes on only if the realm grants the first two, and now and then it
 * stops halfway. Wait moves the clock, so that the other actions meet the boss both open and
 * closed.
 */
namespace Game.Tests.State;

sealed class RandomWorldBoss : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.Gold, 500_000);
        GiveHeroes();
    }

    public override Action[] Requests => [ChangeTeam, BuyBuff, Fight, Fight, Revive, LookAtBoards, Talk, Wait, AskWrongly];

    public override IEnumerable<string> Describe()
    {
        // The team is fetched anew before it is read, and Settle waits for it. The request must
        // succeed, so it is sent only when the feature is unlocked.
        if (IsUnlocked) Boss.GetTeam(Assert.True);
        Play.Settle();
        return
        [
            .. ModBoss.GetBuffList().Select(buff => $"boss buff {buff.ID}: {buff.NowAmount}"),
            $"boss team {string.Join(' ', Boss.Team?.Heros.OfType<HeroInfo>().Select(hero => hero.Data.ID) ?? [])}",
            $"gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount} after bosses",
        ];
    }

    static ModWorldBoss Boss => Client.WorldBoss;
    static WorldBossInfo Field => Boss.GetCurrentField()!;
    static bool IsUnlocked => Boss.GetFunc()!.Unlocked;

    void ChangeTeam()
    {
        var team = new WorldBossTeamInfo();
        // Takes 0 to 5 heroes and puts each on a random place from 0 to 4. A later one may push
        // out an earlier one, so teams have gaps, and some are empty.
        foreach (var hero in Client.Me.GetMyHeros().OrderBy(_ => Random.Next()).Take(Random.Next(6))) team.Heros[Random.Next(5)] = hero;
        Boss.SetTeam(team, null);
    }

    void BuyBuff() => Any(ModBoss.GetBuffList())!.Buy(AnyAmount(), null);

    void Fight()
    {
        // Kept for the whole fight, as Field looks up the current one at each use. Start is tried
        // only after Enter was granted, because the second Done is not reached otherwise.
        var field = Field;
        if (!Done(field.Enter) || !Done(field.Start)) return;
        // First throws on a team without heroes, so this relies on the realm refusing to start
        // with an empty one.
        int hero = Boss.Team!.Heros.OfType<HeroInfo>().First().Data.ID;
        Client.DataPack.Ask("WorldBoss", "EnterRoom", [field.ID, hero, hero], Assert.True);
        Client.DataPack.Ask("WorldBoss", "ReportDamage", [field.ID, Random.Next(100_000)], Assert.True);
        field.UpdateLeader(Assert.True);
        Play.Settle();
        field.UpdateLeaderDamage(Assert.True);
        if (Random.Next(5) == 0) return; // as when the game is closed in the midst of it
        field.BattleOver(Random.Next(1000), Assert.True);
        Client.DataPack.Ask("WorldBoss", "LeaveRoom", [field.ID], Assert.True);
        field.Leave(Assert.True);
    }

    void Revive() => Field.GemRevive(null);

    void LookAtBoards() => Client.Leaderboard.GetWorldBossLeaderBoard((isDone, _, _, _) => Assert.Equal(IsUnlocked, isDone));

    void Talk() => Client.Chat.WorldBossChat.SendMsg($"打了{Random.Next()}下", null);

    // A little, or into the next opening if the seal holds.
    void Wait() => Play.Clock.Time += TimeSpan.FromSeconds(Field.IsOpening ? Random.Next(600) : Field.Countdown);

    /// <summary>
    /// The second request tries to start the field that follows the current one, or the first field
    /// if none follows.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("WorldBoss", "Enter", 99),
        () => Refused("WorldBoss", "Start", (Field.NextField ?? Boss.FirstField!).ID, new JArray()),
        () => Refused("WorldBoss", "Start", Field.ID, new JArray { 10200 }),
        () => Refused("WorldBoss", "SetTeam", new JArray { 9901 }),
        () => Refused("WorldBoss", "BuyBuff", 10200, 1),
        () => Refused("WorldBoss", "ReportDamage", Field.ID, -5),
        () => Refused("WorldBoss", "EnterRoom", Field.ID, 9901),
    ])!();
}
