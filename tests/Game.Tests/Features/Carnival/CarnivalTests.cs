/*
 * Follows a player through the week of lanterns and the fair after it, with Fairgoer pressing the
 * buttons, reading the screen, sending requests to the realm and moving the clock. Most steps
 * check both sides: what the dialog shows, and that the realm refuses the same thing too early or
 * twice. The later tests set the clock or the carnival's data directly to reach the moment of the
 * end, a computer with a wrong date, and malformed data.
 */
using static Game.Tests.Features.Fairgoer;

namespace Game.Tests.Features;

public sealed class CarnivalTests
{
    static readonly DateTime arrival = new(2024, 1, 3, 12, 0, 0);

    /// <summary>
    /// Read anew at each use, so it follows when the client takes another carnival; a test that
    /// wants the old one has to hold on to it.
    /// </summary>
    static CarnivalActivity Carnival => Client.Carnival.Activity!;

    [Fact]
    public void ANewcomerLightsSevenLanternsAndTakesTheMainRewardAfterTheEnd()
    {
        using var me = new Fairgoer(arrival);
        me.Win(10);
        me.Press("CarnivalName", "赶路");
        Assert.Equal((2000, 5), (me.Claim("出门", Gold), me.Claim("上路", 30400)));
        me.Read("2/49");
        me.Press("第二天");
        me.Read("活动未开启");
        Assert.False(me.Asks("Carnival", "SetTaskStat", 1, 2, "LoginTime_0", Client.System.NowTimeStamp));
        me.Press("Take");
        me.Read("活动结束时可以领取奖励");
        Assert.False(me.Asks("Carnival", "GetMainReward", 1));

        foreach (var day in Carnival.DayActivites) // with the dialog open all week
        {
            Assert.True(day.NotifyMark);
            me.Press(day.Name);
            // The reward grows with the day: 2500 gold on the first and 5500 on the seventh.
            Assert.Equal(2000 + 500 * day.Day, me.Claim(day.ActivityInfos[0].GetTaskInfo(1)!.Data.Name, Gold));
            Assert.False(day.NotifyMark);
            me.Press("逛摊");
            Assert.Equal(-20, me.Exchange("灯下小摊", Gem));
            Assert.False(me.Asks("Carnival", "Exchange", 1, day.Day, 1200 + day.Day, 21));
            me.Wait(1);
        }
        // Two lanterns from the arrival, seven from the daily claims and seven from the stall make
        // 16, and each is worth six gems in the main reward.
        me.Read("16/49");
        me.Read("已结束");
        Assert.True(Client.Carnival.NotifyMark);
        Assert.Equal(16 * 6, me.Gain(Gem, "七日灯会奖励", () => me.Press("Take")));
        Assert.False(me.Asks("Carnival", "GetMainReward", 1));
        me.Press("CarnivalName");
        me.Read("已领取");
        me.Press("Take");
        me.Read("奖励已领取");

        me.Wait(3);
        Assert.Equal((true, false, false), (MainUI.IsBare, Client.Carnival.CanShow, Client.Carnival.NotifyMark.IsNotify));
        me.Wait(23);
        me.Press("CarnivalName");
        me.Read("灯埠庙会");
        me.Read("0/49");
    }

    [Fact]
    public void TheTitleOfTheSeventhLanternIsListedAmongWhatWasWonOnlyOnce()
    {
        using var me = new Fairgoer(arrival);
        var isListed = new List<bool>();
        for (int fair = 1; fair <= 2; fair++)
        {
            // Half a day into the seventh day of whichever fair is on, the first or the second.
            me.Clock.Time = Carnival.StartTime.ToDateTime().AddDays(6.5);
            me.Stage.Run(4);
            me.Press("CarnivalName", Carnival.DayActivites[6].Name);
            me.PressOn("第七盏灯", "Claim");
            isListed.Add(GetItemDialog.instance!.listReward!.Exists(static reward => reward.Data.Name == "提灯人"));
            me.Press("确定");
            me.Stage.Escape();
            me.Wait(27);
        }
        Assert.Equal([true, false], isListed);
    }

    [Fact]
    public void NothingCountsAnyMoreFromTheMomentOfTheEnd()
    {
        using var me = new Fairgoer(new(2024, 1, 22, 12, 0, 0)); // the week of the road ends with the newcomer's own
        string[] before = Counted();
        // The clock jumps without the stage running, so the client has had no chance to close the
        // carnival by itself when the wins come in.
        me.Clock.Time = Carnival.EndTime.ToDateTime();
        me.Win(3); // before the game looks at the clock again
        Assert.Equal(before, Counted());

        // Taken as text, so the earlier counts can't change along with the live ones.
        static string[] Counted() =>
            [$"{Client.Carnival.StatValue}", .. Client.Activity.All.Select(static activity => $"{activity.StatValue}")];
    }

    [Fact]
    public void ALanternIsLitOnceAlsoWhereTheComputerHadForgottenTheTimeAtFirst()
    {
        using var me = new Fairgoer(new(2000, 1, 1, 12, 0, 0));
        me.Win(10);
        Assert.True(me.Asks("Carnival", "GetTaskReward", 1, 1, 1101, 11));
        me.Clock.Time = new(2026, 12, 28, 12, 0, 0);
        me.Stage.Return();
        me.Win(10);
        // The lantern lit under the wrong date still counts after the jump, and the realm won't
        // pay for it again.
        Assert.Equal(1, Carnival.TaskProgress);
        Assert.False(me.Asks("Carnival", "GetTaskReward", 1, 1, 1101, 11));
    }

    [Fact]
    [Logs("活动数据解析错误", "No such task that  day=9")]
    public void AMalformedCarnivalLeavesTheOldOneAndARemovedOneStopsCounting()
    {
        using var me = new Fairgoer(arrival);
        var held = Carnival;
        // One of the four counts: the second is false, the third names a ninth day that doesn't
        // exist, and the last lacks its third part. The progress of 1 shows that the claims are
        // taken although the carnival beside them is rejected.
        var claims = JObject.Parse("""{"Reward": {"1|1101|11": true, "1|1101|12": false, "9|1|1": true, "1|1101": true}}""")!;
        Client.Carnival.TakeCarnival([new JObject { ["ID"] = 7 }, claims, true]);
        Assert.Equal((held, 1), (Carnival, Carnival.TaskProgress));

        Client.Carnival.TakeCarnival([new JObject(), new JObject(), false]);
        me.Win(3);
        Assert.Equal((0, false), (Client.Carnival.StatValue.Count, Client.Carnival.NotifyMark.IsNotify));
    }
}
