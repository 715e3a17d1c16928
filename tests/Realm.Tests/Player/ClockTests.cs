/*
 * Sets the realm's clock ahead or back and checks that players aren't harmed once it is right
 * again. Each test notes or restores the right time by hand and then enters anew, because a login
 * is where the document and its times are brought back in order. The probe actions stand for
 * whatever a player or the world might do in the meantime.
 */
namespace Realm.Tests;

public sealed class ClockTests : IDisposable
{
    const int SignInAgain = 4;

    readonly TestRealm realm = new();

    [Theory]
    [InlineData(8, 2)] // a second system on the computer that keeps the local time
    [InlineData(30 * 24, 1)]
    [InlineData(10 * 365 * 24, 1)]
    public async Task AClockThatRanAheadHoldsNobodyUp(int hours, int countToday)
    {
        var right = realm.Clock.Time;
        realm.Clock.Time += TimeSpan.FromHours(hours);
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal(0, (await game.Ask("Probe", "Tire", 60)).Code);
        await game.Ask("Probe", "Count");

        realm.Clock.Time = right;
        // The time has gone back behind the last request, so the player is sent to the login
        // instead of being served.
        Assert.Equal(SignInAgain, (await game.Ask("Probe", "Tire", 1)).Type);
        await game.Enter();
        Assert.Equal(countToday, (await game.Ask("Probe", "Count")).Result[0].AsInt());
        realm.Clock.Time += TimeSpan.FromHours(1);
        // One stamina comes back every 300 seconds, so the hour brings 12 after all 60 were spent.
        // The next 2 are refused.
        Assert.Equal(0, (await game.Ask("Probe", "Tire", 12)).Code);
        Assert.Equal("体力不足", (await game.Ask("Probe", "Tire", 2)).Info);
    }

    [Fact]
    public async Task ASeasonThatAWrongClockHasEndedGoesOnAlsoAfterARefusal()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        await game.Ask("Probe", "EndSeason");
        var right = realm.Clock.Time;
        realm.Clock.Time += TimeSpan.FromDays(30);
        Assert.Equal("金币不足", (await game.Ask("Probe", "Spend", 1_000_000)).Info);
        // The minutes add up, so the season ends at 0, 1 and 7 minutes after the jump.
        foreach (int minutes in new[] { 0, 1, 6 })
        {
            realm.Clock.Time += TimeSpan.FromMinutes(minutes);
            await game.Ask("Probe", "EndSeason");
        }
        realm.Clock.Time = right;
        await game.Enter();
        // 1 is what the one ending under the right clock left; the three under the wrong one don't
        // count.
        Assert.Equal(1, (await game.Ask("Probe", "EndSeason")).Result[0].AsInt());
    }

    [Fact]
    public async Task AClockThatForgotTheTimeChangesNothing()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        long created = game.Document["Player"]["CreateAt"].AsLong();
        var right = realm.Clock.Time;
        realm.Clock.Time = new(2000, 1, 1);
        await game.Enter();
        realm.Clock.Time = right;
        await game.Enter();
        Assert.Equal(created, game.Document["Player"]["CreateAt"].AsLong());
    }

    [Fact]
    public async Task NoCopyOfTheFileStaysBehindWhenTheClockIsPutRight()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // These add up too: the clock stands 8 hours ahead, then 1, then 1 again, so it goes back
        // once, between two starts.
        foreach (int hours in new[] { 8, -7, 0 })
        {
            realm.Clock.Time += TimeSpan.FromHours(hours);
            realm.Stop();
            realm.Start();
            await game.Enter();
        }
        realm.Stop();
        Assert.Single(Directory.GetFiles(realm.Folder, "realm.copy*.db"));
    }

    public void Dispose() => realm.Dispose();
}
