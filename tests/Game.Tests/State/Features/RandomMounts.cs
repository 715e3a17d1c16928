namespace Game.Tests.State;

sealed class RandomMounts : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gold, 100_000);
        Find();
    }

    public override Action[] Requests =>
        [Find, FindSouls, Call, Rename, UpgradeStar, UpgradeStar, Travel, Travel, Wait, Follow, GetOff, LetGo, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        .. Mounts.Select(mount =>
            $"mount {mount.Data.ID}: {mount.Name}, {mount.Star} stars, renamed {mount.RenameTime} times, "
                + $"ridden {mount == Client.Me.FollowMount}, "
                + $"journeys {mount.FreeShoesInfo.NowValue}, next in {mount.FreeShoesInfo.RestoreNextTime}"),
        .. Souls.Select(soul => $"item {soul.ID}: {soul.NowAmount}"),
        $"gold {Client.Me.Gold.Amount}",
    ];

    static IEnumerable<MountInfo> Mounts => Client.Mount.MountInfos.Values;
    static IEnumerable<ItemData> Souls =>
        Client.Mount.MountDatas.Values.Select(data => data.DecomposeItemData).OfType<ItemData>().Distinct();
    int AnyMount => Any(Client.Mount.MountDatas.Keys);

    void Find() => Give(Any(Client.Item.GetItems(ItemType.RewardMount))!.ID, Random.Next(1, 3));
    void FindSouls() => Give(Any(Souls)!.ID, Random.Next(30));
    void Call() => Client.Mount.CallMount(AnyMount, null);
    void Rename() => Client.Mount.ChangeName(AnyMount, "阿" + Random.Next(100), null);
    void UpgradeStar() => Client.Mount.UpgradeStar(AnyMount, null);
    void Travel() => Client.Mount.UseShoes(AnyMount, null);
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(3000));
    void Follow() => Client.Mount.Follow(AnyMount, null);
    void GetOff() => Client.Mount.CancelFollow(Client.Me.FollowMount?.Data.ID ?? 0, null);
    void LetGo()
    {
        if (Random.Next(4) == 0) Client.Mount.Free(Client.Me.FollowMount?.Data.ID ?? AnyMount, null);
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Mount", "Follow", -1),
        () => Refused("Mount", "CancelFollow", 60000),
        () => Refused("Mount", "CallMount", 60000),
        () => Refused("Mount", "UpgradeStar", 60000),
        () => Refused("Mount", "Rename", AnyMount, ""),
        () => Refused("Mount", "Free", 60000),
    ])!();
}
