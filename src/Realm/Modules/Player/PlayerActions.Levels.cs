namespace Realm.Modules;

// The player's level and VIP level, and what they bring.
sealed partial class PlayerActions
{
    /// <summary>Gives item rows.</summary>
    public JArray GetVipPackage(int id)
    {
        var package = Tables.Find<PlayerRows.VipPackage>(id);
        Check(package is not null, "礼包不存在");
        Check(Me.Profile.VipLevel >= package.VipLevel, "VIP等级不足");
        var taken = Me["VipPackage"];
        Check(!taken[package.VipLevel].OptBool(false), "您已领取过该礼包");
        taken[package.VipLevel] = true;
        for (int i = 0; i < package.Count; i++) if (package.ItemID[i] is { } item) Bag.Give(item, package.ItemCount[i] ?? 0);
        return [Bag.Rows];
    }

    /// <summary>The row says experience, level, stamina and the advanced level.</summary>
    [Receives(ItemType.RewardPlayerExp)]
    internal JArray ReceiveExp(Item item, int amount)
    {
        AddExp(amount);
        var me = Me.Profile;
        var stamina = My<StaminaActions>().Value;
        return [item.ID, me.Exp, me.Level, stamina.Value, stamina.RestoreStart, me.AdvancedLevel, me.AdvancedExp];
    }

    /// <summary>Gives the experience of so many battles, each rounded by itself. Those behind the world's level get more.</summary>
    internal void EarnExp(int amount, int times = 1) => AddExp(times * My<WorldLevelActions>().WithBonus(amount));

    /// <summary>New levels bring stamina. What the highest level that the world allows can't hold goes to the advanced level.</summary>
    internal void AddExp(int amount)
    {
        var levels = Tables.All<PlayerRows.Player>();
        int old = Me.Profile.Level, world = My<WorldLevelActions>().Level, reward = 0;
        int highest = Math.Min(levels.Length, Math.Max(world, old)); // as ModPlayer.MaxLevel
        long exp = (long)Me.Profile.Exp + amount;
        ChangeLimits(() => (Me.Profile.Level, Me.Profile.Exp) =
            Levels.Rise((old, Me.Profile.Exp), amount, Array.ConvertAll(levels, static level => level.Exp), highest));
        for (int level = old + 1; level <= Me.Profile.Level; level++) reward += levels[level - 1].StaminaReward;
        if (reward > 0) My<StaminaActions>().Value.Change(reward);
        if (exp > Me.Profile.Exp) My<WorldLevelActions>().Advance(exp - Me.Profile.Exp);
        NoteLevel();
    }

    /// <summary>The row says the gems ever paid for, and the level.</summary>
    [Receives(ItemType.RewardVIPExp)]
    internal JArray ReceiveVipExp(Item item, int amount)
    {
        AddPaidGems(amount);
        return [item.ID, Me.Profile.VipPaidGem, Me.Profile.VipLevel];
    }

    [Receives(ItemType.RewardVIPLevel)]
    internal JArray ReceiveVipLevels(Item item, int amount)
    {
        var levels = Tables.All<PlayerRows.VIP>();
        int level = (int)Math.Min((long)Me.Profile.VipLevel + amount, levels.Length - 1);
        return ReceiveVipExp(item, level == 0 ? 0 : Math.Max(0, levels[level - 1].PaidGem - Me.Profile.VipPaidGem));
    }

    /// <summary>The row says when the card ends. An item stands for so many days.</summary>
    [Receives(ItemType.RewardMonthCard), Receives(ItemType.RewardExtremeCard), Receives(ItemType.RewardStaminaCard)]
    internal JArray ReceiveCard(Item item, int amount)
    {
        const int forever = 36500; // days
        var card = Me[item.ItemType.ToString()["Reward".Length..]];
        long days = Math.Min((long)(item.ItemParam ?? forever) * amount, forever);
        if (days > 0) card["DeadLine"] = Math.Max(card["DeadLine"].OptLong(0), Now) + days * GameCalendar.Day;
        return [item.ID, 0, card["DeadLine"].OptLong(0)];
    }

    /// <summary>Counts gems that were paid for, or are as good as that, towards the VIP level.</summary>
    internal void AddPaidGems(int amount)
    {
        var levels = Tables.All<PlayerRows.VIP>();
        int gems = (int)Math.Min((long)Me.Profile.VipPaidGem + amount, int.MaxValue), level = Me.Profile.VipLevel;
        while (level < levels.Length - 1 && gems >= levels[level].PaidGem) level++;
        Me.Profile.VipPaidGem = level > 0 && level == levels.Length - 1
            ? levels[level - 1].PaidGem
            : gems; // the highest level counts no more
        if (level != Me.Profile.VipLevel)
        {
            ChangeLimits(() => Me.Profile.VipLevel = level);
            My<ActivityActions>().NoteVipLevel();
        }
        My<BuffActions>().Refresh();
    }

    /// <summary>Gives the player what is theirs by the present game data, which may be newer than their last visit.</summary>
    internal void BeginSession()
    {
        Bag.BeginSession();
        Heroes.AddNewPlaces();
        ChangeLimits(static () => { });
        My<MountActions>().BeginSession();
        My<PetActions>().BeginSession();
        My<BuffActions>().Refresh();
    }

    /// <summary>
    /// Changes a level. Stamina, skill points and heroes who were full go on towards their new limits, exactly as the game lets them.
    /// </summary>
    internal void ChangeLimits(Action change)
    {
        My<StaminaActions>().Value.Keep();
        My<HeroActions>().SkillPoints.Keep();
        change();
        My<StaminaActions>().Value.Fit();
        My<HeroActions>().SkillPoints.Fit();
        Heroes.GoOn();
    }
}
