/*
 * Plays a mount's life against a small world of tables and canned answers: loading, renaming,
 * riding, travelling, gaining a star and being turned into souls. Succeed queues the realm's
 * answer and makes the request, and the test then reads the changed state from Client. The steps
 * of the first test build on each other, so their order and amounts matter.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

public sealed class MountTests : IDisposable
{
    const int Soul = 1;

    readonly ItemWorld world = new(
        ("Misc", "Key=Mount.RenameCost Value=70"),
        ("MountData",
            $"ID=5 Name=踏雪 Rarity=2 BaseStar=2 MaxBreakTime=1 SpeedUp=5|10|15|20 RecoverTime=9|8|7 ShoesStoreLimit=1|2|3 "
                + $"DecomposeItemID={Soul} DecomposeItemAmount=4|5|6"),
        ("MountBreakData", $"Rarity=2 BreakTime=2 ItemID={Soul} ItemAmount=8"),
        ("Item", "ID=23 ItemType=230 ItemParam=5 Rating=1 MaxAmount=9"));

    public void Dispose() => world.Dispose();

    [Fact]
    [Logs("Mount 6 not exist")]
    public void ItGrowsTravelsAndTurnsIntoSomethingElse()
    {
        // Of the three entries only "a" becomes a mount: "b" is no object, and "c" names an ID
        // that the table lacks, which is the logged message.
        Client.Mount.InitInfo(
            JObject.Parse(
                """{"Mount":{"a":{"ID":5,"Name":"小白","Star":2,"Sex":1,"FreeShoes":{"Value":2,"RestoreStart":0}},"b":7,"c":{"ID":6}}}""")!);
        var mount = Client.Mount.MountInfos.Values.Single();
        // Star 2 picks the second value of each list: 10, 2 and 8. BreakTime is 0 because the base
        // star is 2 as well.
        Assert.Equal((10, 0, 2, 8), (mount.SpeedUp, mount.BreakTime, mount.MaxValue, mount.RestoreTime));
        ItemWorld.Hold((100, 100), (Soul, 10));

        Succeed("[]", done => Client.Mount.ChangeName(5, "阿雪", done));
        Assert.Equal(100, Client.Me.Gold.Amount); // the first name is free
        Succeed("[]", done => Client.Mount.ChangeName(5, "阿花", done));
        Assert.Equal((30, "阿花"), (Client.Me.Gold.Amount, mount.Name));

        Succeed("[]", done => Client.Mount.Follow(5, done));
        long now = Client.System.NowTimeStamp;
        Succeed($"[1,{now}]", done => Client.Mount.UseShoes(5, done));
        Assert.Equal(1, mount.FreeShoesInfo.NowValue);
        Succeed($$$"""[{"ID":5,"Name":"阿花","Star":3,"Sex":1,"RenameTime":2,"FreeShoes":{"Value":0,"RestoreStart":{{{now}}}}}]""", done =>
            Client.Mount.UpgradeStar(5, done));
        // The star costs 8 of the 10 souls, and the ridden mount must be the very object in the
        // list, with the third speed.
        Assert.Equal((2, 15, Client.Mount.MountInfos[5]),
            (ItemWorld.Item(Soul).NowAmount, Client.Me.FollowMount!.SpeedUp, Client.Me.FollowMount));

        int asked = world.Asked.Count;
        var told = new List<bool>();
        Client.Mount.UpgradeStar(5, told.Add); // it has all stars
        Client.Mount.UseShoes(5, told.Add); // no journey is left
        Client.Mount.Follow(5, told.Add); // the player rides already
        Client.Mount.CancelFollow(6, told.Add); // and not this one
        Assert.Equal([false, false, false, false], told);
        Assert.Equal(asked, world.Asked.Count);

        Succeed("[]", done => Client.Mount.Free(5, done));
        // Freed at star 3, the mount yields the third amount, 6, on top of the 2 souls left.
        Assert.Equal((8, 0, null), (ItemWorld.Item(Soul).NowAmount, Client.Mount.MountInfos.Count, Client.Me.FollowMount));
    }

    [Fact]
    public void AMountThatIsWonNeedsNoSex()
    {
        List<RewardItemInfo> rewards = [new(23, 1), new(23, 1)];
        Client.Bag.ApplyItemAmount([new JArray { 23, 2, 4 }], rewards);
        Assert.Equal((5, 4), (Client.Mount.MountInfos.Keys.Single(), ItemWorld.Item(Soul).NowAmount));
        // The second copy of a mount already owned is shown as 5 souls, the table's amount for
        // star 2, while the amount held matches the row's 4.
        Assert.Equal([(23, 1), (Soul, 5)], rewards.Select(static reward => (reward.Data.ID, reward.Amount)));
    }

    void Succeed(string answer, Action<Action<bool>> request)
    {
        // The answer must be queued before the request, because the callback has to have run by
        // the time the request returns; an unset result fails too.
        world.Answers.Enqueue(answer);
        bool? heard = null;
        request(isDone => heard = isDone);
        Assert.True(heard);
    }
}
