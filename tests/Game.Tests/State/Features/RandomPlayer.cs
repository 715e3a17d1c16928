namespace Game.Tests.State;

/// <summary>The player's name, looks, levels, stamina and tasks.</summary>
sealed class RandomPlayer : RandomFeature
{
    static readonly string[] names = ["云游客", "听风", "", "有 空格", "官方客服", "一个长得谁也记不住的名字呀"];
    static readonly ItemType[] rewards =
    [
        ItemType.RewardPlayerExp, ItemType.RewardStamina, ItemType.RewardVIPExp, ItemType.RewardVIPLevel, ItemType.RewardMonthCard,
        ItemType.RewardExtremeCard, ItemType.RewardStaminaCard,
    ];

    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.StaminaPotion, 300);
        GiveHeroes();
    }

    public override ClientModule[] Synced => [Client.Player];

    public override Action[] Requests =>
    [
        Rename, ChangeAvatar, ChangeFrame, ChangeTitle, FindLooks, LoseTitle, BuyStamina, DrinkStamina, SpendStamina, Earn, SyncPower,
        TakePackage, TakePackageAgain, UpdateBuff, AskForWorldLevel, LookAtBoard, Ascend, TakeTaskReward, TakeTaskRewardWrongly,
        CountForTasks, LetTimePass,
    ];

    // What the realm has told since the last request comes before its answer.
    public override void Finish()
    {
        Play.NoticeTime();
        AskForWorldLevel();
    }

    public override IEnumerable<string> Describe()
    {
        var me = Client.Me;
        yield return $"name {me.Nickname}, picture {me.AvatarID}, frame {me.FrameID}, title {me.TitleID}, "
            + $"honors {me.AchieveNameID} {me.AchieveFrameID}";
        yield return $"level {me.Level}: {me.Level.Exp}, advanced {me.Level.advancedLevel}: {me.Level.advancedExp}, "
            + $"VIP {me.VIPLevel}: {me.VIPLevel.PaidGem}";
        yield return $"stamina {me.Stamina.NowValue} of {me.Stamina.MaxValue}, next in {me.Stamina.RestoreNextTime}, "
            + $"all in {me.Stamina.RestoreAllTime}, bought {me.Stamina.TodayBuyTimes}";
        yield return $"cards {me.MonthCard.deadLine} {me.ExtremeCard.deadLine} {me.StaminaCard.deadLine}";
        yield return $"gems {me.Gem.Amount}, buffs {string.Join(",", Client.Buff.MyBuffs.Select(buff => $"{buff.Data.ID}-{buff.Level}"))}";
        yield return $"presents {string.Join(",", me.VIPPackageState.Where(state => state.Value).Select(state => state.Key).Order())}";
        yield return $"counters {Client.Task.StatValue}, "
            + $"tasks {string.Join(",", Client.Task.GetTask(TaskMode.NormalTask).Select(task => $"{task.Data.ID}-{task.State}"))}";
    }

    void Rename() => Client.Me.Rename(Any(names)! + (Random.Next(2) == 0 ? "" : $"{Random.Next(99)}"), null);
    void ChangeAvatar() => Client.Me.ChangeAvatar(Any(Client.Hero.GetAllHeros(0, Random.Next(9) > 0))!.ID, null);
    void ChangeFrame() => Client.Me.ChangeFrame(Any(Client.Player.GetHeadFrameList())!.Icon.ID, null);
    void ChangeTitle() => Client.Me.ChangeTitle(Random.Next(4) == 0 ? 0 : Any(Client.Player.GetHeadTitleList())!.ID, null);
    void FindLooks() =>
        Give(Any(Client.Item.GetItems(Any([ItemType.PlayerHeadFrame, ItemType.PlayerHeadTitle, ItemType.PlayerHeadTitleRob])))!.ID, 1);

    void LoseTitle()
    {
        if (Any(Client.Player.GetHeadTitleList().Where(title => title.CanUse)) is { } title)
            Client.DataPack.Ask("RandomPlay", "Rob", [title.ID], Assert.True);
    }

    void BuyStamina()
    {
        if (Client.Me.Stamina.CanBuy) Client.Me.Stamina.BuyStamina(Assert.True);
        else Refused("Stamina", "BuyStamina");
    }

    void DrinkStamina() => Any(Client.Item.GetItems(ItemType.StaminaPotion))!.OnUse(1, [], null);

    void Earn() => Give(Any(rewards), Random.Next(1, 3000));
    void SyncPower()
    {
        int power = Client.Me.GetTotalBattlePower();
        Client.Me.SyncTotalBattlePower(Assert.True);
        Client.DataPack.Ask("RandomPlay", "Power", null, Assert.True, reply => Assert.Equal(power, reply[0].AsInt()));
    }

    void TakePackage()
    {
        var package = Any(Client.VIP.VIPPackage.Values)!;
        if (Client.VIP.GetVipPackageState(package.VipLevel) == VIPPackageState.CanReveive)
            package.GetPackage((_, _) => Client.Me.VIPPackageState[package.VipLevel] = true);
    }

    void TakePackageAgain()
    {
        if (Client.Me.VIPPackageState.Keys.ToArray() is { Length: > 0 } taken)
            Refused("Player", "GetVipPackage", Client.VIP.VIPPackage[Any(taken)].ID);
    }

    void UpdateBuff() => Client.Buff.UpdateBuff(BuffType.VIP, null);
    void AskForWorldLevel() => Client.Player.GetWorldLevel();

    void LookAtBoard() => Client.Player.GetWorldLevelBoard((_, place, leaders) =>
        Assert.Equal(Client.Me.Level.advancedLevel > 0 ? Client.Me.PlayerID : null, place == 0 ? null : leaders[place - 1].PlayerID));

    void Ascend() => Client.DataPack.Ask("RandomPlay", "Ascend", [Random.Next(1, 4)], Assert.True, reply =>
        Client.Me.Level.setAdvancedValue(reply[0].AsInt(), 0));

    void TakeTaskReward() => Any(Client.Task.GetDisplayTask(TaskMode.NormalTask))?.GetReward(null);

    void TakeTaskRewardWrongly()
    {
        if (Any(Client.Task.GetTask(TaskMode.NormalTask).Where(task => task.State != TaskState.Completed)) is { } task)
            Refused("Task", "GetTaskReward", task.Data.ID);
    }

    void CountForTasks()
    {
        for (int i = 0; i < 3; i++) NormalTaskStat.Create().SetStat($"Trial{Random.Next(3)}", Random.Next(100));
    }

    void LetTimePass()
    {
        Play.Clock.Time += TimeSpan.FromSeconds(Random.Next(2000));
        Play.NoticeTime();
    }
}
