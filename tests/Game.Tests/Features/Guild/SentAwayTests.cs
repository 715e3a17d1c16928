/*
 * Checks that a player who is removed from the guild by another officer ends up in the city,
 * whatever guild screen, question or battle they are in. Enter puts both players into one guild
 * and opens its board, and EnterRaid goes on from there into a battle. SendAway has the officer
 * remove the player and waits until the client has no guild. The tests then wait for the bare main
 * screen or for the player to stand in the city.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using OrvPlugin.Tests;

namespace Game.Tests.Features;

/// <summary>Another officer sends the player away while they are busy with something of the guild.</summary>
public sealed class SentAwayTests : IDisposable
{
    static readonly (string Name, Action Open)[] others =
    [
        ("the guild's shop", static () => StoreBoard.Show(ShopType.Guild, false)),
        ("the guild's campaign", static () => AdventureLevelBoard.Show(CampaignType.Guild, false)),
        ("the team for the guilds' fight", static () => FightPrepareBoard.Show(FightPrepareClass.GuildAcross)),
    ];

    readonly SignedInStage stage = new(clock: new TestClock { Time = GuildFights.On(2, "12:00") });
    readonly OtherPlayer officer = new("Bajie", "八戒");

    public SentAwayTests()
    {
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    public void Dispose()
    {
        officer.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void EveryScreenOfTheGuildLeadsHome()
    {
        // Dialogs are found by their item names, so a new one under UI/Dialog/Guild is tested
        // without being listed; the three in others are added by hand.
        var screens = from screen in Screens.All
                      where screen.Layer == UI.Dialog && screen.Info.ItemNames.Any(static name => name.StartsWith("UI/Dialog/Guild"))
                      select (screen.Class.Name, (Action)(() => ScreenSamples.Open(screen)));
        // Assert.All goes through all the screens even after a failure and reports the failures
        // together. They share one stage, so each round starts from where the last one ended.
        Assert.All(screens.Concat(others), one => SendAwayFrom(one.Item1, one.Item2));
    }

    [Fact]
    public void NobodyIsAskedAtHomeAboutTheGuildThatTheyHaveLost()
    {
        Enter();
        stage.Press("管理");
        stage.Run(0.5f);
        stage.Press("退出帮会");
        Assert.True(NoticeTip.IsAsking);
        SendAway();
        stage.Until(static () => MainUI.IsBare, "the city");
        // The extra run gives a late window time to appear before its absence is asserted.
        stage.Run();
        Assert.False(UI.Tip.HasWindow);

        Enter();
        FightPrepareBoard.Show(FightPrepareClass.GuildAcross);
        stage.Run(0.5f);
        FightNoticeTip.Show(new("还有英雄可以加入出战阵容，是否继续？", null));
        SendAway();
        stage.Until(static () => MainUI.IsBare, "the city");
        stage.Run();
        Assert.False(UI.Tip.HasWindow);
    }

    [Fact]
    public void ABattleOfTheGuildGoesOnAndThenLeadsHomeWhileOthersHaveTheLevel()
    {
        EnterRaid();
        // The officer asks for the same level before and after: InPlay while the player's raid
        // holds it, OK once they are out of the guild. The map must still be there a second later,
        // so the level is freed without ending the battle.
        Assert.Equal(CampaignPrepareState.InPlay, Prepare());
        SendAway();
        Assert.Equal(CampaignPrepareState.OK, Prepare());
        stage.Run(1);
        Assert.NotNull(Client.Game.MapInfo);
        UI.Interface.ExitGame(UIBackType.Back);
        stage.UntilStandingIn(PortalEnum.ZhuCheng);

        CampaignPrepareState Prepare() => (CampaignPrepareState)officer.Do("GuildCampaign", "EnterPrepare")[0].AsInt();
    }

    [Theory]
    [InlineData(0.05f)] // the loading screen comes up
    [InlineData(0.15f)] // the scene beneath the raid's map is read
    public void WhoIsJustLeavingABattleComesHomeAsWell(float secondsAfterPress)
    {
        EnterRaid();
        UI.Interface.ExitGame(UIBackType.Back);
        stage.Run(secondsAfterPress);
        SendAway();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    void EnterRaid()
    {
        Enter();
        // The team is saved before the screens are pressed through, so the raid can start without
        // choosing heroes.
        CampaignShortcuts.SaveTeam(Lair.Heroes);
        var level = GuildYard.Raid()!;
        stage.Press("副本");
        stage.Run(1);
        stage.PressLevel(level);
        stage.Run(1);
        stage.Press("挑战");
        stage.Run(1);
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
    }

    void Enter()
    {
        // The officer takes the higher duty, TempMaster, and the player joins as Elder. When this
        // runs again for the next screen, only the player has lost their membership.
        officer.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.TempMaster);
        GuildShortcuts.Join(GuildDuty.Elder);
        GuildBoard.Show();
        stage.Run(0.5f);
    }

    /// <summary>The game has heard of it afterwards, and no time has passed.</summary>
    void SendAway()
    {
        officer.Do("Guild", "KickoutMember", Client.Me.PlayerID);
        World.Current.StepUntil(static () => Client.Me.Guild is null, static () => "the player still has the guild", 0);
    }

    void SendAwayFrom(string name, Action open)
    {
        Enter();
        open();
        stage.Run(0.5f);
        // Without this check a screen that failed to open would pass, since the wait for a bare
        // main screen would be over at once.
        Assert.False(MainUI.IsBare, name);
        SendAway();
        stage.Until(static () => MainUI.IsBare, $"the city after {name}");
    }
}
