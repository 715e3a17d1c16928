/*
 * Keeps a player's sign-ins for the current month, pays the daily rewards and their VIP doubles,
 * lets missed days be made up for gems and hands out chests for enough signed days. What belongs
 * to the month lies in the player's section and is reached through Mine, which begins a new month
 * when the stored one differs from the game's. What was done today lies in Me.Today under one key
 * each for the sign-in, the double and the remedy. SignIn and RemedySignIn check first and then
 * both record the day through Sign.
 */
using static GameClient.ModSignIn;

namespace Realm.Modules;

/// <summary>The monthly sign-in. Its days and months turn with the game day.</summary>
sealed class SignInActions : ModuleActions
{
    public const string Section = "_SignIn";

    /// <summary>How many days of the story's road have come for a player.</summary>
    internal static int DaysOnTheRoad(Player player, long now, int dayHour)
    {
        // Read directly and not through Mine, so no month is turned here; that does no harm, as
        // both totals outlast the month. With 10 signed days of which 2 were made up, 8 count.
        var signs = new Signs(player[Section]);
        return CountDaysOnTheRoad(
            signs.Total - signs.MadeUp, player.Today[NormalKey].OptBool(false), player.Profile.CreateAt, now, dayHour);
    }

    /// <summary>Gives this month, unless the game holds it.</summary>
    public JArray GetData(int version, int year, int month)
    {
        var table = new JObject
        {
            ["Year"] = GameDay.Year, ["Month"] = GameDay.Month,
            ["List"] = JArray.From(Enumerable.Range(1, DaysInMonth).Select(RowOf), static row =>
                new JArray { row.Day, row.Item, row.Amount, row.VIP, row.RemedyCost }),
            ["Reward"] = JArray.From(Chests, static chest => new JArray { chest.NeedDay, chest.SpriteID, Goods.Write(chest.Reward) }),
        };
        // Taken before the version is added to the table, so that it depends on the content alone.
        int current = Versions.Of(table);
        table["Version"] = current;
        return (version, year, month) == (current, GameDay.Year, GameDay.Month) ? [] : [table];
    }

    public SignInStateReply RefreshSignIn()
    {
        var days = new JObject();
        // Goes by SignedDays and not by Mine.Days, so that the days listed agree with the count
        // beside them.
        foreach (int day in SignedDays) days[day] = true;
        return new(GameDay.Month, SignedDays.Length, Mine.Total, Mine.Remedies, IsDone(NormalKey), IsDone(VIPKey), IsDone(RemedyKey),
            days, Mine.Packages.Copy().AsObject(), Mine.MadeUp);
    }

    /// <summary>Pays what is still due of today's reward and its double.</summary>
    public SignInReply SignIn()
    {
        var today = RowOf(GameDay.Day);
        // The two are judged apart: who signs first and reaches the VIP level later that day can
        // call again and gets only the double, which adds no day to the count.
        bool signs = !IsDone(NormalKey), doubles = !IsDone(VIPKey) && IsDoubled(today);
        Check(signs || doubles, "今日已签到");
        if (signs) Sign(today, NormalKey);
        if (doubles)
        {
            Me.Today[VIPKey] = true;
            Bag.Give(today.Item, today.Amount);
        }
        return new(SignedDays.Length, Mine.Total, true, IsDone(VIPKey), Bag.Rows);
    }

    /// <summary>Makes up the first day that was missed.</summary>
    public RemedyReply RemedySignIn(int month, int day)
    {
        Check(IsDone(NormalKey), "请先完成今日签到");
        Check(!IsDone(RemedyKey), "每天只能补签一次");
        // Only the earliest gap will do. With days 1, 2 and 4 signed, day 3 has to come before day
        // 5.
        Check(month == GameDay.Month && day < GameDay.Day && day == Mine.FirstMissed, "这一天不能补签");
        Check(Mine.Remedies < Tables.Reached<Rows.VIP>(Me.Profile.VipLevel).RemedyCount, "剩余补签次数不足");
        Mine.Remedies++;
        Mine.MadeUp++;
        var missed = RowOf(day);
        Bag.Take(ItemType.Gem, missed.RemedyCost);
        // Counted after the price is paid but before the reward is given, so gems from the reward
        // are not in this number.
        int gems = Bag.AmountOf(ItemType.Gem);
        // Marks the remedy as today's but enters the missed day, which also raises Total; MadeUp
        // lets that be told apart.
        Sign(missed, RemedyKey);
        if (IsDoubled(missed)) Bag.Give(missed.Item, missed.Amount);
        return new(SignedDays.Length, Mine.Total, Mine.Remedies, gems, Bag.Rows);
    }

    public JArray GetSignInReward(int needDay)
    {
        // Compares with the shortened days of Chests, the same that GetData sends. Packages is
        // marked under that day too, which allows each one once a month.
        var chest = Chests.FirstOrDefault(chest => chest.NeedDay == needDay);
        Check(chest is not null && SignedDays.Length >= needDay, "签到天数不足");
        Check(!Mine.Packages[needDay].OptBool(false), "已领取该奖励");
        Mine.Packages[needDay] = true;
        Bag.Give(chest.Reward);
        return [Bag.Rows];
    }

    int DaysInMonth => DateTime.DaysInMonth(GameDay.Year, GameDay.Month);

    /// <summary>A wrong clock may have shown later ones.</summary>
    int[] SignedDays => [.. Mine.Days.Keys.Select(int.Parse).Where(day => day <= GameDay.Day)];

    /// <summary>
    /// No chest may ask for more days than the month has: one for 30 days is due at 28 in a
    /// February of 28 days.
    /// </summary>
    IEnumerable<Rows.SignInChest> Chests =>
        Tables.All<Rows.SignInChest>().Select(chest => chest with { NeedDay = Math.Min(chest.NeedDay, DaysInMonth) });

    /// <summary>
    /// Every reading wraps the same stored section anew, so changes made through one reading are
    /// seen by the next.
    /// </summary>
    Signs Mine
    {
        get
        {
            var signs = new Signs(Me[Section]);
            int month = GameDay.Year * 100 + GameDay.Month;
            if (signs.Month != month) BeginMonth(signs, month);
            return signs;
        }
    }

    void BeginMonth(Signs signs, int month)
    {
        // Both totals run over all months, so they are read before the turn and written back after
        // it. Month has to be set as well, or the next reading of Mine would turn again.
        int total = signs.Total;
        int madeUp = signs.MadeUp;
        Me.Rounds.Turn("SignIn", signs.Month, month, signs.Json);
        signs.Month = month;
        signs.Total = total;
        signs.MadeUp = madeUp;
    }

    /// <summary>
    /// The tables must have a row for each day of the current month, as callers use the result
    /// without a check.
    /// </summary>
    Rows.SignIn RowOf(int day) => Tables.Find<Rows.SignIn>(GameDay.Month, day)!;
    bool IsDone(string key) => Me.Today[key].OptBool(false);
    /// <summary>
    /// A VIP of 0 means that the day is never doubled; 3 doubles it for levels from 3 up.
    /// </summary>
    bool IsDoubled(Rows.SignIn day) => day.VIP > 0 && Me.Profile.VipLevel >= day.VIP;

    /// <summary>
    /// Checks nothing itself: a second call for the same day would count and pay again, so callers
    /// must ask IsDone first.
    /// </summary>
    void Sign(Rows.SignIn day, string key)
    {
        Me.Today[key] = true;
        Mine.Days[day.Day] = true;
        Mine.Total++;
        Me.Deeds.Add("SignIn");
        Bag.Give(day.Item, day.Amount);
    }

    sealed class Signs(JObject json) : Record(json)
    {
        public int Total { get => Get(0); set => Set(value); }

        /// <summary>How many of them were missed first, in all months.</summary>
        public int MadeUp { get => Get(0); set => Set(value); }

        /// <summary>Such as 202401; the rest is of that month.</summary>
        public int Month { get => Get(0); set => Set(value); }
        public int Remedies { get => Get(0); set => Set(value); }
        public JObject Days => Group();
        public JObject Packages => Group();

        /// <summary>
        /// Among one more day than there are entries at least one is unsigned, so First always
        /// finds something. Days 1, 2 and 4 give 3; days 1 to 3 give 4, which may still lie ahead.
        /// </summary>
        public int FirstMissed => Enumerable.Range(1, Days.Count + 1).First(day => !Days[day].OptBool(false));
    }

    static class Rows
    {
        public sealed record SignIn(int Month, int Day, int Item, int Amount, int VIP, int RemedyCost);
        public sealed record SignInChest(int NeedDay, int SpriteID, Goods[] Reward);
        public sealed record VIP(int VipLevel, int RemedyCount);
    }
}
