using Game.Tests.Battle;
using Realm.Actions;
using Realm.Modules;
using static Game.Tests.Features.GuildFights;

namespace Game.Tests.Features;

/// <summary>Samples can't choose their hour, so they are shown a resident as the realm shows opponents.</summary>
sealed class GuildFightSampleActions : ModuleActions
{
    public OrvPlugin.Data.Json.JArray Opponent() =>
        [Of<TeamActions>(Residents.All[^1].ID).Show().Merge(new() { ["GuildID"] = "1", ["GuildName"] = "花果山水帘洞天", ["WinCount"] = 12 })];
}

static class GuildFightSamples
{
    [SampleOf(typeof(GuildAcrossBoard))]
    static void Board() => InGuild(GuildAcrossBoard.Show);

    [SampleOf(typeof(GuildAcrossLeaderBoard))]
    static void Ranking() => InGuild(GuildAcrossLeaderBoard.Show);

    [SampleOf(typeof(GuildAcrossLogBoard))]
    static void Log() => InGuild(GuildAcrossLogBoard.Show);

    [SampleOf(typeof(GuildAcrossInfoDialog))]
    static void GuildCard() => GuildAcrossInfoDialog.Show(new(new()
    {
        ["ID"] = "1101", ["Name"] = "花果山水帘洞天", ["IconID"] = 597, ["Level"] = 8, ["ZoneID"] = 1, ["Count"] = 22, ["Score"] = 225,
        ["CurrentMembers"] = 30, ["BattlePower"] = 12_345_678,
    }));

    [SampleOf(typeof(GuildAcrossPlayerInfoDialog))]
    static void PlayerCard() => WithOpponent(GuildAcrossPlayerInfoDialog.Show);

    [SampleOf(typeof(GuildAcrossFightEnemyDialog))]
    static void Opponent() => WithOpponent(GuildAcrossFightEnemyDialog.Show);

    [Sheet]
    static void GuildFightBoards(Studio studio)
    {
        var clock = Begin(studio);
        Shoot(studio, Board);
        SignUp();
        clock.MoveTo(2, "21:00");
        ReportBattles(true, false, true);
        Shoot(studio, Board, Opponent, Ranking);
        clock.MoveTo(2, "23:45");
        Shoot(studio, Board);
        clock.MoveTo(3, "20:30");
        Shoot(studio, Board);
    }

    [Sheet]
    static void GuildFightDialogs(Studio studio)
    {
        var clock = Begin(studio);
        SignUp();
        clock.MoveTo(2, "21:00");
        ReportBattles(true, false, true);
        Shoot(studio, Log, GuildCard, PlayerCard, GuildAcrossRuleDialog.Show);
    }

    [Sheet]
    static void GuildFightBattle(Studio studio)
    {
        var clock = Begin(studio);
        Shoot(studio, GuildBoard.Show);
        SignUp();
        Shoot(studio, static () => FightPrepareBoard.Show(FightPrepareClass.GuildAcross));
        clock.MoveTo(2, "21:00");
        Assert.True(MeetEnemy());
        PlayedLevel.Enter(static () => OurFight.StartGame(Assert.True));
        studio.Run(2);
        studio.Shoot();
        Duels.Decide(isWon: true);
        studio.Run(4);
        studio.Shoot();
    }

    static TestClock Begin(Studio studio)
    {
        var clock = new TestClock { Time = On(2, "12:00") };
        studio.SignIn(clock: clock);
        GuildShortcuts.Join(GuildDuty.Member, "1002");
        return clock;
    }

    static void InGuild(Action show)
    {
        if (Client.Me.Guild is null) ScreenSamples.SetUp(static () => GuildShortcuts.Join());
        show();
    }

    static void WithOpponent(Action<GuildAcrossPlayerInfo> show)
    {
        Client.DataPack.Ask("GuildFightSample", "Opponent", null, Assert.True, reply =>
            show(RivalInfo.From<GuildAcrossPlayerInfo>(reply[0])));
        Company.Settle();
    }

    static void Shoot(Studio studio, params Action[] shows)
    {
        foreach (var show in shows)
        {
            show();
            studio.Run(3);
            studio.Shoot();
            UI.Dialog.CloseUI();
        }
    }
}
