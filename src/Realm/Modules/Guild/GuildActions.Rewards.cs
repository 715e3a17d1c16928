namespace Realm.Modules;

// Salary, prayers and the guild's experience. What has been taken today is counted with the player, so it holds in the next guild too.
sealed partial class GuildActions
{
    /// <summary>Gives item rows, and the salary as [item, amount]: the guild may have risen since the game last looked.</summary>
    public JArray GetDailyReward()
    {
        var guild = Own;
        Check(!Me.Today["GetGuildReward"].OptBool(false), "今天的俸禄已经领过了哦");
        Me.Today["GetGuildReward"] = true;
        var salary = guild.LevelRow.Reward;
        Bag.Give(salary);
        Me.Deeds.Add("GetGuildDailyReward");
        guild.Note(GuildLogType.GetReward, Now, MyName);
        return [Bag.Rows, Goods.Write(salary)];
    }

    /// <summary>The kinds count from 1.</summary>
    public PrayReply Pray(int kind)
    {
        var level = Own.LevelRow;
        Check(kind >= 1 && kind <= level.Currency.Length, "没有这种祈福");
        var price = level.Currency[kind - 1];
        if (price.Item != Bag.First(ItemType.PrayCoin))
            CountToday("GuildPrayed", Tables.Reached<VIP>(Me.Profile.VipLevel).GuildPrayLimit, info: "今日祈福次数已用完");
        Bag.Take(price.Item, price.Amount);
        var rewards = level.RewardsOfPrayer(kind - 1);
        Bag.Give(rewards);
        My<GuildActivityActions>().CountForGuild(GuildTaskType.GoldPray + (kind - 1));
        Me.Deeds.Add("GuildPray");
        Me.Deeds.Add($"GuildSpecifyPray_{kind}");
        return new(Me.Today["GuildPrayed"].OptInt(0), Bag.AmountOf(price.Item), Bag.Rows, Goods.Write(rewards));
    }

    /// <summary>Whoever has no guild loses it.</summary>
    [Receives(ItemType.RewardGuildExp)]
    internal JArray Receive(Item item, int amount)
    {
        if (OwnOrNone is not { } guild) return [item.ID, null, null];
        Contribute(guild, guild[Me.ID]!, amount, Now);
        return [item.ID, guild.Growth.Exp, guild.Level];
    }

    /// <summary>A member brings the guild experience.</summary>
    internal void Contribute(Guild guild, Guild.Member member, int exp, long time)
    {
        if (time >= member.DayEnd)
        {
            member.DayDevote = 0;
            member.DayEnd = Request.Realm.Calendar.NextDay(time);
        }
        member.TotalDevote = Plus(member.TotalDevote);
        member.DayDevote = Plus(member.DayDevote);
        guild.Note(GuildLogType.AddExp, time, NameOf(member.ID))["Exp"] = exp;
        guild.Gain(exp, time);

        int Plus(int sum) => (int)Math.Min((long)sum + exp, int.MaxValue);
    }

    sealed record VIP(int VipLevel, int GuildPrayLimit);
}
