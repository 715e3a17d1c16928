/*
 * Checks, with client and services both at work, who has a feature at a level where others don't.
 * `EarlyPlayer.Become` sets the level and history of the player on the side of the services, and
 * `stage.Return` then brings the player back with that state. Requests are answered only while the
 * stage runs, so each one is followed by `stage.Run`.
 */
using Realm.Actions;

namespace Game.Tests.Core;

/// <summary>Some features have moved to later levels. What somebody already had isn't taken back.</summary>
public sealed class MovedFeatureTests
{
    /// <summary>
    /// A level at which the arena and this daily task are open to veterans only.
    /// </summary>
    const int OldLevel = 50, DailyFight = 1700501;

    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhoHadAFeatureBeforeItMovedKeepsIt(bool isVeteran)
    {
        var clock = new TestClock();
        using var stage = new SignedInStage(Account.New, clock: clock);
        Client.DataPack.Ask("EarlyPlayer", "Become", [OldLevel, isVeteran], Assert.True);
        stage.Run();
        stage.Return();
        // Stays false unless the answer arrives during the run, so it shows what the services
        // decide, beside what the client shows as unlocked.
        bool isGranted = false;
        Client.PinnacleArena.RefreshInfo(answer => isGranted = answer);
        stage.Run();
        Assert.Equal((isVeteran, isVeteran), (Client.FuncMgr.GetFunc("PinnacleArena")!.Unlocked, isGranted));
        Assert.Equal(isVeteran ? TaskState.Doing : TaskState.Locked, Client.DailyTask[DailyFight]!.State);

        // A day later, yesterday's undone task can be made up for, but only by those who had it.
        clock.Time += TimeSpan.FromDays(1);
        stage.Return();
        stage.Run();
        Assert.Equal(isVeteran, Client.DailyTask.GetFindableTasks().Exists(static task => task.Data.ID == DailyFight));
    }
}

/// <summary>What VIP levels bring early, late players have as well.</summary>
public sealed class LateFeatureTests
{
    /// <summary>
    /// The bonus starts at exactly 88. The player isn't a veteran, so the late features apply.
    /// </summary>
    [Theory]
    [InlineData(87, 0), InlineData(88, 1)]
    public void TheAccountsBonusComesWithItsLevel(int level, int bonuses)
    {
        using var stage = new SignedInStage(Account.New);
        Client.DataPack.Ask("EarlyPlayer", "Become", [level, false], Assert.True);
        stage.Run();
        stage.Return();
        stage.Run();
        Assert.Equal(bonuses, Client.Buff.MyBuffs.Count);
        // Asking again must succeed at both levels, yet add no second bonus and none before its
        // level.
        Client.Buff.UpdateBuff(BuffType.VIP, Assert.True);
        stage.Run();
        Assert.Equal(bonuses, Client.Buff.MyBuffs.Count);
    }
}

/// <summary>
/// Answers the requests that the tests address to "EarlyPlayer". `isVeteran` is stored the other
/// way round: who isn't one has the late features.
/// </summary>
sealed class EarlyPlayerActions : ModuleActions
{
    public void Become(int level, bool isVeteran) => (Me.Profile.Level, Me.Profile.HasLateFeatures) = (level, !isVeteran);
}
