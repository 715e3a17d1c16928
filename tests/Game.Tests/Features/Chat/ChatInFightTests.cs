/*
 * Opens the chat during a battle in the lair or the tower and checks that the battle stays as it
 * was. ClimbTower brings the player into a tower battle that has enemies on the field, as a run or
 * not. The tests then join a guild from the chat, look for the chat button, or hold an arrow key.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>The chat over a fight that goes on.</summary>
public sealed class ChatInFightTests : IDisposable
{
    readonly SignedInStage stage = new(clock: Lair.ClockAt(20));

    public void Dispose() => stage.Dispose();

    [Theory, InlineData(true), InlineData(false)]
    public void WhoJoinsAGuildFromThereFightsOn(bool isInTheTower)
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Elder);
        bajie.Do("PublicChat", "Send", "来添油", (int)ChatMsgType.GuildInvite);
        // It has to be a run, as the tower offers no chat button otherwise.
        if (isInTheTower) ClimbTower(isRun: true);
        else Lair.Fight();
        var fight = UI.Dialog.CurrentScreen!;
        if (isInTheTower) stage.Press("聊天");
        else ChatBoard.Show();
        stage.Run(1);
        stage.Press("加入");
        stage.Until(static () => Client.Me.Guild is not null, "the guild");
        stage.Run(1);
        Assert.True(Studio.Find<ChatOtherButton>(UI.Dialog.Node).Single().Get<Fade>()!.Grey);
        stage.Escape();
        stage.Run(1);
        // The very same screen object has to be back, so the battle was neither left nor entered
        // anew.
        Assert.Same(fight, UI.Dialog.CurrentScreen);
    }

    [Theory, InlineData(true, false, true), InlineData(true, true, false), InlineData(false, false, false)]
    public void TheTowerOffersItOnRunsOnlyAndNotOnTelevisions(bool isRun, bool isTelevision, bool isOffered)
    {
        // Set before the tower is entered, so that its screen is built for a television.
        Client.Config.IsTVPackage = isTelevision;
        ClimbTower(isRun);
        Assert.Equal(isOffered, stage.Texts().Contains("聊天"));
    }

    [Fact]
    public void HeldArrowsLeaveTheHeroAloneWhileItIsOpen()
    {
        ClimbTower(isRun: true);
        FocusManager.Ins.Enable = true;
        Assert.True(Steers());
        ChatBoard.Show();
        stage.Run(1);
        Assert.False(Steers());

        static bool Steers()
        {
            // The mark is hidden first, so finding it active after the key was held means that the
            // key has steered the hero.
            HitPoint.Ins!.Node.Active = false;
            Remote.Press(Key.Right, seconds: 0.5f, rest: 0);
            return HitPoint.Ins.Node.Active;
        }
    }

    static void ClimbTower(bool isRun)
    {
        if (isRun) TowerShortcuts.ClimbTo(1);
        Client.ExpTower.SaveTeam(PlayedLevel.TeamAtPace(60));
        PlayedLevel.Enter(() => new ExpTowerInfo(Client.ExpTower.TowerLevels[1], false).StartGame(Assert.True));
        PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
    }
}
