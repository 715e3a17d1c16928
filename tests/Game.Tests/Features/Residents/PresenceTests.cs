using OrvPlugin.Tests;

namespace Game.Tests.Features;

/// <summary>Lists say that residents are here for a while each day, and for as long as players see them do something.</summary>
public sealed class PresenceTests : IDisposable
{
    const int Hour = 3600;

    readonly TestClock clock = Lair.ClockAt(20);
    readonly SignedInStage stage;

    public PresenceTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhoSpeaksOrAnswersIsHereAndSoonGoesAgain()
    {
        var profile = Company.Some(1)[0];
        Client.Friend.RequestFriend(profile, Assert.True);
        foreach (var deed in new Action[]
        {
            static () => { }, // whoever has just agreed to be friends
            () => Company.Let(profile, "Say", "走镖的，歇一歇"),
            () => Client.Friend[profile.PlayerID]!.SendSta(Assert.True),
        })
        {
            deed();
            Assert.True(Friend().isOnline);
            clock.Time = clock.Time.AddHours(1);
            Assert.False(Friend().isOnline);
            Assert.InRange(Client.System.NowTimeStamp - Friend().LoginTime, 0, Hour + 60);
        }

        FriendInfo Friend()
        {
            Client.Friend.InitMyFriends(true, Assert.True);
            Company.Settle();
            return Client.Friend[profile.PlayerID]!;
        }
    }

    /// <summary>
    /// The next visit comes after a day and forty minutes, so that whoever looks at the same hour every day meets all of them, too.
    /// </summary>
    [Theory, InlineData(20, 74, 2), InlineData(24 * 60, 37, 1)]
    public void EveryFriendComesOnceADayForAWhile(int minutes, int looks, int timesSeen)
    {
        var friends = Company.Some(20);
        foreach (var friend in friends) Client.Friend.RequestFriend(friend, Assert.True);
        Company.Settle();
        List<string> seen = [];
        clock.Time = clock.Time.AddHours(1);
        for (int look = 0; look < looks; look++, clock.Time = clock.Time.AddMinutes(minutes))
        {
            Client.Friend.InitMyFriends(true, Assert.True);
            Company.Settle();
            seen.AddRange(Client.Friend.GetFriendList().Where(static friend => friend.isOnline).Select(static friend => friend.PlayerID));
        }
        Assert.Equal(friends.Select(static friend => friend.PlayerID).Order(), seen.Distinct().Order());
        Assert.InRange(seen.Count, timesSeen * friends.Length, (timesSeen + 1) * friends.Length); // some also while they help their guild
    }

    [Fact]
    public void WhoWasSeenByAClockThatRanAheadIsNotHereUntilThen()
    {
        var friends = Company.Some(20);
        foreach (var friend in friends) Client.Friend.RequestFriend(friend, Assert.True);
        Company.Settle();
        Assert.Equal(friends.Length, Client.Friend.GetFriendList().Count(static friend => friend.isOnline));
        clock.Time = clock.Time.AddHours(-3);
        stage.Return();
        Client.Friend.InitMyFriends(true, Assert.True);
        Company.Settle();
        Assert.InRange(Client.Friend.GetFriendList().Count(static friend => friend.isOnline), 0, friends.Length / 4);
    }

    [Fact]
    public void WhoFightsBesideThePlayerIsHere()
    {
        Lair.Fight();
        string[] companions = [.. Lair.Room.OtherPlayer.Keys];
        Assert.Equal(3, companions.Count(IsHere));
        clock.Time = clock.Time.AddHours(2);
        Assert.InRange(companions.Count(IsHere), 0, 1); // somebody may come for their daily visit
    }

    static bool IsHere(string playerID)
    {
        bool isHere = false;
        Client.DataPack.Ask("Company", "IsThere", [int.Parse(playerID)], Assert.True, reply => isHere = reply[0].AsBool());
        Company.Settle();
        return isHere;
    }
}
