/*
 * Plays the guild's boss from the call to the reward: who may call it, who may fight, what the
 * board shows and who is paid. Some tests walk through the screens and fight in the room, with the
 * clock passing battle time; others skip the battle and report damage through Start and
 * BattleOver. For that shorter way a team must be set, a guild joined and the boss data refreshed
 * before Field can be used. OtherPlayer acts as a second member, and rewards are counted in the
 * mail.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>The guild's boss among residents, in its real room.</summary>
public sealed class GuildBossTests : IDisposable
{
    /// <summary>
    /// The map of the boss that the tests call, as given to BuyBossField and found again in
    /// Field.Data.MapID.
    /// </summary>
    const int Shadow = 9903;

    readonly TestClock clock = Lair.ClockAt(120); // the world boss is sealed
    readonly SignedInStage stage;

    public GuildBossTests()
    {
        stage = new(clock: clock);
        BattleRandom.Seed(Luck.Of());
    }

    static ModGuildBoss Bosses => Client.GuildBoss;
    /// <summary>
    /// Looked up anew at each use, so it can change with the guild or the day and is null without a
    /// round. A test that follows one round through such a change keeps it in a variable.
    /// </summary>
    static GuildBossInfo Field => Bosses.GetCurrentField()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheResidentsCallItForAMemberWhoFightsBesideThemAndIsPaidByMail()
    {
        stage.EnterGuild();
        stage.Press("首领");
        stage.Skip(clock, 0.1);
        Assert.True(Bosses.NotifyMark.IsNotify);
        // Kept so that the Assert.Same below can prove that the battle did not swap the round for
        // another object.
        var field = Field;
        stage.FightBoss();
        clock.Pass(12);
        Assert.Equal(field.Data.Boss.ID, Lair.Room.bossEnemyDef.ID);
        // Somebody else in the room must be a member of the player's own guild, which proves that
        // the residents came along.
        Assert.Contains(Lair.Room.OtherPlayer.Keys, id => Client.Me.Guild!.GetMember(id) is not null);
        Bosses.GetState(Assert.True);

        stage.Skip(clock, 2);
        Assert.Same(field, Field);
        // The lower bound shows that the player has hit the boss, the upper one that somebody else
        // has too: with 1000 in total, the player's share may be 1 to 999.
        Assert.InRange(field.MyDamage, 1, field.TotalDamage - 1);
        Assert.Contains(BossWords.Damage(field.MyDamage), stage.Texts());
        stage.Press("返回主城");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.Equal((1, false), (CountRewards(), Bosses.NotifyMark.IsNotify));

        GuildBossBoard.Show();
        stage.Run(1);
        Assert.InRange(field.Data.HistoryDamage, field.TotalDamage, long.MaxValue);
        var texts = stage.Texts();
        Assert.Contains("距离下次召唤", texts);
        Assert.Contains(Client.Me.Guild!.GetMemberList(), member => texts.Contains(member.GetNickName())); // the best of them
    }

    [Fact]
    public void WhoIsSentAwayFightsOnUntilTheirTeamFallsAndIsThenLedHome()
    {
        using var officer = new OtherPlayer("Bajie", "八戒");
        officer.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.TempMaster);
        stage.EnterGuild();
        stage.Press("首领");
        stage.Skip(clock, 0.1);
        stage.FightBoss();
        clock.Pass(12);
        // The round and its damage are noted before the dismissal, because afterwards the player
        // has no guild through which to find them.
        var (field, damage) = (Field, Field.TotalDamage);
        officer.Do("Guild", "KickoutMember", Client.Me.PlayerID);
        clock.Pass(12);
        Assert.Null(Client.Me.Guild);
        // At least one point more than before shows that the battle went on after the player was
        // sent away.
        Assert.InRange(field.TotalDamage, damage + 1, long.MaxValue);

        // A team falls one leader at a time, so whoever leads is struck down and the clock moves
        // on until the game is over. A moment without a living leader is simply passed.
        while (!Client.Game.IsOver)
        {
            if (Lair.Room.AliveLeader is { } hero) PlayedLevel.Kill(hero);
            clock.Pass(1);
        }
        clock.Pass(3);
        stage.Press("返回主城");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void WhoLeavesTheRoomStandsBeforeItAgain()
    {
        stage.EnterGuild();
        stage.Press("首领");
        stage.Skip(clock, 0.1);
        stage.FightBoss();
        stage.Escape();
        stage.Press("确定");
        // Both conditions are needed: the board may already be the current menu while the loading
        // bar still covers it.
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_GuildBoss && !LoadingBar.IsShowing, "the board");
        stage.Press("开始讨伐");
        stage.Escape();
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentScreen is GuildBoard, "the guild's hall");
    }

    [Fact]
    public void AnOfficerCallsOneADayForRenownWhichCostsTheGuildNoExperience()
    {
        stage.EnterGuild(GuildDuty.Elder);
        var guild = Client.Me.Guild!;
        var (prestige, exp) = (guild.Prestige, guild.Level.Exp);
        stage.Press("首领");
        stage.Run(1);
        stage.Press("换一位");
        int asked = 0;
        // Turns away only the first BuyBossField. The name is compared first, so other requests do
        // not use up the count.
        _ = new Refusals(pack => pack.A == "BuyBossField" && asked++ == 0);
        // The first attempt is refused and the second goes through. The check below then finds 200
        // renown gone, not 400, so the failed call cost nothing.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            stage.Press("召唤"); // the same one again
            stage.Press("确定");
        }
        GuildShortcuts.Refresh();
        Assert.Equal((Shadow, 7200, prestige - 200, exp), (Field.Data.MapID, Field.TimeBeforeClose, guild.Prestige, guild.Level.Exp));

        stage.Skip(clock, 3);
        // One call a day: three hours later a second is turned down, and the round that was called
        // can no longer be entered either.
        Bosses.BuyBossField(Shadow, static state => Assert.Equal(GuildOperationState.NetError, state));
        Field.Enter(Assert.False);
        Company.Settle();
        stage.Skip(clock, 24);
        Assert.True(Bosses.CanBuyBoss);
        stage.Escape();
        Assert.Equal(UIType.Dialog_GuildBoard, UI.Dialog.CurrentStack.Top);

        // Joining again as a plain member takes the right to call away, although a new day has
        // made a call possible.
        GuildShortcuts.Join(GuildDuty.Member);
        Bosses.BuyBossField(Shadow, static state => Assert.Equal(GuildOperationState.RequireHigherDuty, state));
        // The same call without the client's own check on duty, so the refusal must come from the
        // other side.
        Client.DataPack.Ask("GuildBoss", "BuyBossField", [Shadow], Assert.False);
        Company.Settle();
    }

    [Fact]
    public void TheOpenBoardNoticesAnotherOfficersCallAndTheNewRecordAtItsEnd()
    {
        stage.EnterGuild(GuildDuty.Elder);
        stage.Press("首领");
        stage.Run(1);
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Elder);
        bajie.Do("GuildBoss", "BuyBossField", Shadow);
        // Nothing is pressed here; the open board has to find out about the call by itself within
        // this time.
        stage.Run(11);
        // Assert.Superset takes the expected part first: both texts must be on the screen, and
        // others may be there too.
        Assert.Superset(new HashSet<string> { Field.Data.Boss.Name, "开始讨伐" }, stage.Texts().ToHashSet());
        Assert.Equal(Shadow, Field.Data.MapID);

        stage.Skip(clock, 3);
        stage.Run(11);
        Assert.Contains(BossWords.Damage(Field.Data.HistoryDamage), stage.Texts());
        // Without this, a record of zero that is shown correctly would satisfy the line above.
        Assert.NotEqual(0, Field.Data.HistoryDamage);
    }

    [Fact]
    public void TheOpenBoardShowsTheRenownThatOthersBring()
    {
        stage.EnterGuild(GuildDuty.Elder);
        stage.Press("首领");
        stage.Run(1);
        int before = Client.Me.Guild!.Prestige;
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        bajie.Do("Guild", "Pray", 1);
        stage.Run(11);
        // Only growth is asked for, so the test does not depend on how much renown a prayer
        // brings.
        Assert.InRange(Client.Me.Guild.Prestige, before + 1, int.MaxValue);
        Assert.Contains(BossWords.Damage(Client.Me.Guild.Prestige), stage.Texts());
    }

    [Fact]
    public void WhoeverJoinsSeesByTheDotThatOneIsUp()
    {
        // The call comes before the player joins, so the dot cannot stem from news of the call
        // itself and must come from what is fetched on joining.
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Elder);
        bajie.Do("GuildBoss", "BuyBossField", Shadow);
        GuildShortcuts.Join();
        stage.Run(0.1f);
        Assert.True(Bosses.NotifyMark.IsNotify);
    }

    [Fact]
    public void TheRewardThatIsAnnouncedGrowsWithItsOwnDamageAndNotTheWorldBosss()
    {
        Bosses.SetTeam(Lair.TeamOf([.. Lair.Heroes]), Assert.True);
        GuildShortcuts.Join();
        Bosses.Refresh(Assert.True);
        Company.Settle();
        // A battle in short: Start opens it and BattleOver reports 5000 damage, without a fight in
        // the room.
        Field.Start(Assert.True);
        Field.BattleOver(5000, Assert.True);
        Company.Settle();
        (Field.Ranking, Field.TotalDamage) = (1, 30 * Field.Data.Life);
        // Rank and total damage were set by hand just before, to first place and thirty times the
        // boss's life, so the amounts rest on known values of this round.
        WorldBossRewardTipDialog.Show(Field);
        stage.Run(1);
        // The amounts are worked out from this round and compared with the rows as text and in
        // order, so a missing or misplaced row fails as well.
        var promised = Field.GetNowReward()!.Rewards.ConvertAll(static reward => $"{reward.GetAmount(Field)}");
        var shown = ((WorldBossRewardTipDialog)UI.Dialog.CurrentScreen!).scrollContent.GetItemList();
        Assert.Equal(promised, shown.Select(static row => ((RewardListItem)row).item.labAmount!.Text));
    }

    [Fact]
    public void WhoLeavesIsPaidByTheOldGuildAndCannotFightForAnotherThatDay()
    {
        Bosses.SetTeam(Lair.TeamOf([.. Lair.Heroes]), Assert.True);
        Join(GuildShortcuts.Open);
        Field.Start(Assert.True);
        Field.BattleOver(5000, Assert.True);
        // The battle is reported before the player leaves, so the old guild still owes them a
        // reward.
        Client.Me.Guild!.Leave(null);
        Company.Settle();
        Assert.Null(Bosses.GetCurrentField());

        Join("1002");
        // Another guild has a round of its own, but having fought today already bars the player
        // from it.
        Field.Start(Assert.False);
        Company.Settle();
        stage.Skip(clock, 24);
        // Exactly one: the old guild has paid for the fight, and the refused start has brought
        // nothing.
        Assert.Equal(1, CountRewards());
        Join("1002");
        Field.Start(Assert.True);
        Company.Settle();

        // Refreshes after joining, because Field is read right afterwards and needs the new
        // guild's round.
        static void Join(string guild)
        {
            GuildShortcuts.Join(guildID: guild);
            Bosses.Refresh(Assert.True);
            Company.Settle();
        }
    }

    [Fact]
    public void WhoDissolvesTheirGuildIsPaidForTheOpenRoundFirst()
    {
        Bosses.SetTeam(Lair.TeamOf([.. Lair.Heroes]), Assert.True);
        GuildShortcuts.Join(GuildDuty.Master);
        // The guild is emptied of its other members before its master dissolves it further down.
        Client.DataPack.Ask("GuildShortcut", "SendOthersAway", null, Assert.True);
        GuildShortcuts.Refresh();
        Bosses.BuyBossField(Shadow, static state => Assert.Equal(GuildOperationState.OK, state));
        Company.Settle();
        Assert.True(IsAnnounced());
        Field.Start(Assert.True);
        Field.BattleOver(5000, Assert.True);
        Client.Me.Guild!.Dismiss(static state => Assert.Equal(GuildOperationState.OK, state));
        Company.Settle();
        // The reward must be there as soon as the guild is gone, without a day passing, and the
        // announcement of the boss must have vanished with it.
        Assert.Equal((1, false), (CountRewards(), IsAnnounced()));

        static bool IsAnnounced() => Client.Chat.Broadcast.MsgList.Any(static message => message.Msg.Contains("首领的影子"));
    }

    /// <summary>
    /// Counts the reward mails by their title in a freshly fetched list. The number is filled in by
    /// the reply, so Settle has to come before the return, or the result could still be zero.
    /// </summary>
    static int CountRewards()
    {
        int count = 0;
        Client.DataPack.Ask("Mail", "FetchMailList", null, Assert.True, reply =>
            count = reply[0].AsArray().Count(static mail => mail["Title"].AsString() == "帮会首领奖励"));
        Company.Settle();
        return count;
    }
}
