/*
 * Checks what the player module derives from the player's state: experience bonus, ranks, waiting
 * rewards, and the frames and titles that can be worn. The constructor-built PlayerWorld supplies
 * Client's modules and is disposed after each test case, so changes to Client.Me or the bag don't
 * reach the next one. Which frames are new is kept in a cache file on the device, read when the
 * frame list is fetched and written when a frame is marked as read.
 */
using OrvPlugin.Cache;

namespace Game.Tests.Player;

public sealed class ModPlayerTests : IDisposable
{
    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The bonus depends on the gap and on the player's own level: a gap of 6 gives 1.2 times the
    /// experience at level 30 but nothing at level 25. A gap of 1 gives 1.15, and 7 * 1.15 = 8.05
    /// is cut to 8.
    /// </summary>
    [Theory]
    [InlineData(30, 36, 1000, 1200)]
    [InlineData(30, 31, 7, 8)] // 8.05
    [InlineData(30, 41, 1000, 1000)] // too far behind for any row
    [InlineData(25, 31, 1000, 1000)]
    [InlineData(30, 0, 1000, 1000)]
    public void PlayersBehindTheWorldLearnFaster(int level, int worldLevel, int exp, int expected)
    {
        Client.Me.Level.Level = level;
        Client.Player.WorldLevel = worldLevel;
        Assert.Equal(expected, Client.Player.CalculateExpByWorldLevel(exp));
        // The world level is also the highest level; with none set, 42 applies.
        Assert.Equal(worldLevel == 0 ? 42 : worldLevel, Client.Player.MaxLevel);
    }

    /// <summary>
    /// Below level 10 there is no rank and the lookup gives null, which counts as 0 here.
    /// </summary>
    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    [InlineData(19, 1)]
    [InlineData(35, 3)]
    public void AdvancedLevelsReachRanks(int level, int rank) => Assert.Equal(rank, Client.Player.GetRankByLevel(level)?.Rank ?? 0);

    [Fact]
    public void RewardsWaitTogetherUntilTheyAreSeen()
    {
        Client.Player.AdvancedLevelUpRewards.Add([new(101, 100), new(102, 5)]);
        Client.Player.AdvancedLevelUpRewards.Add([new(101, 50)]);
        // Amounts of the same item are added up, 100 + 50 = 150 for item 101. Fetching also
        // empties the store, so a second call finds nothing.
        Assert.Equal([(101, 150), (102, 5)], Client.Player.GetAdvancedLevelUpRewards().Select(item => (item.Data.ID, item.Amount)));
        Assert.Empty(Client.Player.GetAdvancedLevelUpRewards());
    }

    /// <summary>
    /// Frames that the file doesn't mention count as read, and the unknown 999 is dropped. Entries
    /// without an ID are matched by position, so the second one belongs to 321. An unreadable file
    /// leaves no frame new.
    /// </summary>
    [Theory]
    [InlineData("""[{"ID":7,"IsRead":false},{"ID":999,"IsRead":false},{"ID":2,"IsRead":true}]""", "7")]
    [InlineData("""[{"IsRead":true},{"IsRead":false}]""", "321")] // from before they had numbers
    [InlineData("damaged", "")]
    [Logs("HeadFrame can't be read")]
    public void TheDeviceRemembersWhichFramesAreNew(string file, string unread)
    {
        CacheFile.Save("Readable/HeadFrame", file);
        var frames = Client.Player.GetHeadFrameList();
        Assert.Equal([2, 321, 322, 7], frames.Select(frame => frame.ID)); // of everybody, of items, of achievements
        Assert.Equal(unread, string.Join(",", frames.Where(frame => !frame.Readed).Select(frame => frame.ID)));
        Assert.Equal(unread.Length > 0, Client.Player.NotifyMark.IsNotify);
        // Setting Readed also saves, so the mark goes out and the file read back below holds no
        // unread entry.
        foreach (var frame in frames) frame.Readed = true;
        Assert.False(Client.Player.NotifyMark.IsNotify);
        CacheFile.Read("Readable/HeadFrame", out string? saved);
        Assert.DoesNotContain("false", saved);
    }

    [Fact]
    public void FramesAndTitlesBringSkills()
    {
        Client.Player.GetHeadFrameList();
        (Client.Me.FrameID, Client.Me.TitleID) = (3, 323);
        Assert.Equal((12, 12), (Client.Me.FrameBuff!.Data.ID, Client.Me.TitleBuff!.Data.ID));
        Assert.Empty(Client.Me.TitleCollectBuff);
        // With title 323 in the bag and none worn, the worn title's skill is gone and the
        // collection skill 121 applies instead.
        Client.Bag.AddItem(323, 1);
        Client.Me.TitleID = 0;
        Assert.Equal((null, 121), (Client.Me.TitleBuff, Assert.Single(Client.Me.TitleCollectBuff).Data.ID));
        Client.Me.FrameID = 4;
        Assert.Null(Client.Me.FrameBuff);
    }

    [Fact]
    public void AchievementFramesNeedTheirScore()
    {
        // The achievement frame, 7, is the last in the list.
        var frame = Client.Player.GetHeadFrameList()[^1];
        (Client.Me.FrameID, Client.Me.AchieveFrameID) = (-1, 7);
        // With FrameID at -1, AchieveFrameID decides what is worn. The frame is found even while
        // its score is missing; CanUse only turns true at 50 points.
        Assert.Same(frame, Client.Player.GetWornFrame(Client.Me));
        Assert.Equal((false, "成就声望达到50点获得"), (frame.CanUse, frame.UnlockTip));
        Client.Achieve.AchieveInfo.CurrentScore = 50;
        Assert.True(frame.CanUse);
    }
}
