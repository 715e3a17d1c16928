using Game.Tests.Core;
using Realm.Players;

namespace Game.Tests.Player;

public sealed class RestoringValueTests
{
    const int Max = 20, Period = 300, Points = 30;

    /// <summary>Whatever the game counts is granted and nothing more, also when its clock runs some seconds ahead of the realm's.</summary>
    [Theory, InlineData(0), InlineData(2), InlineData(5)]
    public void WhatThePlayerSeesCanBeSpent(int secondsAhead)
    {
        using var host = new TestHost();
        var kept = new JObject { ["Value"] = 0, ["RestoreStart"] = Client.System.NowTimeStamp };
        var seen = new AutoRestoreValue(canOverflow: true, Max, Period);
        seen.Init(kept);
        int spent = 0;
        for (int second = 0; second < Points * Period; second++)
        {
            host.Clock.Time = host.Clock.Time.AddSeconds(1);
            int amount = seen.NowValue;
            if (amount <= spent % 4) continue; // one point now and several then
            var realm = new RestoringValue(kept, Max, Period, Client.System.NowTimeStamp - secondsAhead, canOverflow: true);
            Assert.Equal((true, false), (realm.Has(amount), realm.Has(amount + 1)));
            realm.Change(-amount);
            seen.SetValue(realm.Value, realm.RestoreStart);
            Assert.Equal(0, seen.NowValue);
            spent += amount;
        }
        Assert.Equal(Points, spent + seen.NowValue);
    }

    /// <summary>Then what restores has begun at a time that is yet to come.</summary>
    [Fact]
    public void AClockThatIsPutRightByMinutesTakesNothing()
    {
        using var host = new TestHost();
        var kept = new JObject { ["Value"] = 1, ["RestoreStart"] = Client.System.NowTimeStamp + 2 * Period };
        var seen = new AutoRestoreValue(canOverflow: true, Max, Period);
        seen.Init(kept);
        var realm = new RestoringValue(kept, Max, Period, Client.System.NowTimeStamp);
        Assert.Equal((1, 1), (seen.NowValue, realm.NowValue));
    }
}
