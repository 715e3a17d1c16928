/*
 * Follows the reminders handed to the device through two runs of the game on one computer. The
 * first run switches the noon reminder off by pressing through the settings, and the second must
 * find it still off. Stamina is then changed directly to see its reminder set and withdrawn.
 */
using Engine.Tests;
using Game.Tests.Net;
using static GameClient.NotificationType;

namespace Game.Tests.Features;

public sealed class NotificationTests
{
    [Fact]
    public void WhatIsSwitchedOffStaysOffAfterARestartAndStaminaMovesItsReminder() => DrawnFrames.Run(static () =>
    {
        using var device = new ListeningDevice();
        using var computer = new NewComputer();
        // The block ends the first run before the second begins, so the setting can only have come
        // through what the computer keeps.
        using (var game = computer.Play())
        {
            NewComputer.Register(game, "Wukong");
            Enter(game);
            Assert.Equal([9, 12, 18, 20, 21], device.Reminders.Where(static it => it.Type < PowerFull).Select(static it => it.When));
            game.ClickOn("MainMidTopBoard/Player");
            game.Click("设置");
            game.ClickOn("Reminders");
            game.ClickOn("Lunch/Change");
            game.Read("关");
            Assert.False(NotificationManager.CheckNotification(Twelve_Clock));
        }
        using var again = computer.Play();
        Enter(again);
        Assert.Equal((true, false),
            (NotificationManager.CheckNotification(Nine_Clock), NotificationManager.CheckNotification(Twelve_Clock)));

        var stamina = Client.Me.Stamina;
        stamina.SetValue(stamina.MaxValue - 2, Client.System.NowTimeStamp);
        Assert.Equal(PowerFull, device.Reminders[^1].Type);
        // Two points are missing, so the delay is twice the restore time, or one less if the clock
        // ticked between the two calls.
        Assert.InRange(2 * stamina.RestoreTime - device.Reminders[^1].When, 0, 1);
        stamina.SetValue(stamina.MaxValue, 0);
        Assert.False(NotificationManager.CheckNotification(PowerFull));
        return true;
    });

    static void Enter(PlayedGame game)
    {
        game.Click("进入游戏");
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
    }
}
