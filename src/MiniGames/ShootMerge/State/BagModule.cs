using OrvPlugin.Data.SQLite;

namespace ShootMerge;

/// <summary>The rows of "ShootMergeSpecialValue".</summary>
public enum SpecialKey
{
    WatchAdReward, BasisBankNum, MaxBankNum, BankRefreshTime, InitialHammerPrice, MaxHammerPrice, InitialSpannerPrice, MaxSpannerPrice,
    OpenChallengeGem,
}

public enum ErrorType { Unknown, Success, GemNotEnough, IsHave }

public enum ThemeState { Unknown, NoHave, Common, Used }

/// <summary>What the player owns: gems, props, the piggy bank, themes and the challenge. It also tells when a new day has begun.</summary>
public sealed class BagModule() : SavedModule("GameMod")
{
    public const long NoCountDown = -1;

    const int PriceStep = 10, GemStep = 10, LeastSteps = 5, MostSteps = 19, SecondsBetweenChecks = 2, Hour = 3600;

    public static readonly ClientEvent EventOnRefreshGem = new(), EventOnRefreshProp = new(), EventOnRefreshBank = new(),
        EventOnTomorrow = new();

    readonly Dictionary<SpecialKey, int> specialValues = [];

    long today = TimeUtil.TodayStamp, lastCheck = TimeUtil.Timestamp;
    bool isPiggyOnOrder;

    public int GemAmount { get => this["Gem"].OptInt(0); private set => this["Gem"] = value; }
    public int PiggyBank { get => this["Bank"].OptInt(0); private set => this["Bank"] = value; }
    public bool OpenChallenge { get => this["Challenged"].OptBool(false); private set => this["Challenged"] = value; }

    /// <summary>Those that have left the board and not yet dropped into the piggy bank.</summary>
    public int WaitingGems { get => this["Waiting"].OptInt(0); private set => this["Waiting"] = value; }

    /// <summary>When the piggy bank is emptied unless it was bought.</summary>
    public long PiggyRefreshTime { get => this["BankTime"].OptLong(NoCountDown); private set => this["BankTime"] = value; }

    public int UsedTheme
    {
        get
        {
            int id = this["UsedTheme"].OptInt(0);
            return ModMenu.Item.IsTheme(id) ? id : ModMenu.Item.DefThemeId;
        }
    }

    /// <summary>The seconds since the player first came here.</summary>
    public long DiffTime => TimeUtil.Timestamp - this["StartGameTime"].OptLong(0);

    /// <summary>How long the piggy bank can be bought.</summary>
    long PiggySeconds => SpecialValue(SpecialKey.BankRefreshTime) * Hour;

    /// <summary>One bit for each, from the default theme on.</summary>
    int HaveThemes { get => this["HaveThemes"].OptInt(1) | 1; set => this["HaveThemes"] = value; }

    /// <summary>What the piggy bank held when it was ordered, for a payment that arrives after a break and the end of the offer.</summary>
    int PiggyOrdered { get => this["BankOrdered"].OptInt(0); set => this["BankOrdered"] = value; }

    public int SpecialValue(SpecialKey key) => specialValues[key];

    /// <summary>Without the trigger the counters wait, until a pop-up has flown the gems to them.</summary>
    public void AddGem(int value, bool isTrigger)
    {
        GemAmount += value;
        if (isTrigger) EventOnRefreshGem.Trigger();
    }

    public bool CostGem(int costNum)
    {
        if (GemAmount < costNum) return false;
        AddGem(-costNum, true);
        return true;
    }

    /// <summary>How many hammers or spanners there are; everybody begins with one of each.</summary>
    public int PropCount(ItemType prop) => this[$"{prop}"].OptInt(1);

    public void AddProp(ItemType prop, int value)
    {
        this[$"{prop}"] = PropCount(prop) + value;
        EventOnRefreshProp.Trigger();
    }

    /// <summary>What a prop costs after so many were bought in the same game.</summary>
    public int PropPrice(ItemType prop, int buyNum) => prop == ItemType.Hammer
        ? Math.Min(SpecialValue(SpecialKey.InitialHammerPrice) + PriceStep * buyNum, SpecialValue(SpecialKey.MaxHammerPrice))
        : Math.Min(SpecialValue(SpecialKey.InitialSpannerPrice) + PriceStep * buyNum, SpecialValue(SpecialKey.MaxSpannerPrice));

    public bool CheckUseProp(ItemType prop, int buyNum) => PropCount(prop) > 0 || GemAmount >= PropPrice(prop, buyNum);

    /// <summary>Takes a prop, or its price when there is none; false when there is neither.</summary>
    public bool UseProp(ItemType prop, int buyNum, out bool isBuy)
    {
        bool isOwned = PropCount(prop) > 0;
        isBuy = !isOwned && CostGem(PropPrice(prop, buyNum));
        if (isOwned) AddProp(prop, -1);
        return isOwned || isBuy;
    }

    /// <summary>Gives gems, props, or what the piggy bank holds; the counters don't hear of gems.</summary>
    public void Add(ItemType type, int amount)
    {
        if (type == ItemType.Gem) AddGem(amount, false);
        else if (type is ItemType.Hammer or ItemType.Spanner) AddProp(type, amount);
        else if (type == ItemType.PiggyBank) BuyPiggyBank();
        else throw new ArgumentOutOfRangeException(nameof(type), type, "This can't be given");
    }

    /// <summary>Gives rewards so many times, and tells what they came to.</summary>
    public Dictionary<ItemType, int> GetRewards(IEnumerable<int> rewardIds, int times = 1)
    {
        var sums = rewardIds.Select(ModMenu.Item.GetRewardItem)
            .AggregateBy(static reward => reward.Item.ItemType, 0, (sum, reward) => sum + reward.Amount * times).ToDictionary();
        foreach (var (type, amount) in sums) Add(type, amount);
        return sums;
    }

    /// <summary>Its time begins to run when it holds enough to be bought.</summary>
    public void AddPiggyBank(int value)
    {
        int basis = SpecialValue(SpecialKey.BasisBankNum);
        int most = SpecialValue(SpecialKey.MaxBankNum);
        if (PiggyBank >= most) return;
        if (PiggyBank < basis && PiggyBank + value >= basis) PiggyRefreshTime = TimeUtil.Timestamp + PiggySeconds;
        PiggyBank = Math.Min(PiggyBank + value, most);
        EventOnRefreshBank.Trigger();
    }

    /// <summary>Gems have left the board; how many there are is drawn only now.</summary>
    public void CollectGems() => WaitingGems = GemStep * Random.Shared.Next(LeastSteps, MostSteps + 1);

    public void BankWaitingGems()
    {
        if (WaitingGems > 0) AddPiggyBank(WaitingGems);
        WaitingGems = 0;
    }

    /// <summary>Keeps the offer open until <see cref="EndPiggyOrder"/>.</summary>
    public void OrderPiggyBank()
    {
        isPiggyOnOrder = true;
        PiggyOrdered = PiggyBank;
        Host.Save.Flush();
    }

    public void EndPiggyOrder() => isPiggyOnOrder = false;

    /// <summary>Moves all its gems to the player's, and tells how many.</summary>
    public int BuyPiggyBank()
    {
        int moved = Math.Max(PiggyBank, PiggyOrdered);
        PiggyOrdered = 0;
        AddGem(moved, false);
        EmptyPiggyBank();
        return moved;
    }

    public ThemeState GetThemeState(int themeId) =>
        !ModMenu.Item.IsTheme(themeId) ? ThemeState.Unknown
        : themeId == UsedTheme ? ThemeState.Used
        : (HaveThemes & BitOf(themeId)) != 0 ? ThemeState.Common
        : ThemeState.NoHave;

    public bool UseTheme(int themeId)
    {
        if (GetThemeState(themeId) is not (ThemeState.Common or ThemeState.Used)) return false;
        this["UsedTheme"] = themeId;
        EventManager.ThemePageChange.Trigger();
        return true;
    }

    /// <summary>The theme in use stays the same.</summary>
    public ErrorType BuyThemeById(int themeId) => GetThemeState(themeId) switch
    {
        ThemeState.Unknown => ErrorType.Unknown,
        ThemeState.NoHave => Buy(ModMenu.Item[themeId].Price, () => HaveThemes |= BitOf(themeId)),
        _ => ErrorType.IsHave,
    };

    public ErrorType BuyChallengeMod() =>
        OpenChallenge ? ErrorType.IsHave : Buy(SpecialValue(SpecialKey.OpenChallengeGem), () => OpenChallenge = true);

    public override void Init(Action cb)
    {
        for (var row = Client.Tables.ReadFullTable("ShootMergeSpecialValue"); row.Read();)
            specialValues.Add(Enum.Parse<SpecialKey>(row.GetValue<string>("Key")), row.GetValue<int>("Value"));
        cb();
    }

    public override void Ready()
    {
        if (!this["StartGameTime"].IsNumber) this["StartGameTime"] = TimeUtil.Timestamp;
        CheckTimer();
        Host.Ins!.Every(SecondsBetweenChecks, CheckTimer);
    }

    void CheckTimer()
    {
        long passed = TimeUtil.Timestamp - lastCheck;
        lastCheck += passed;
        if (PiggyRefreshTime != NoCountDown) CheckPiggyTime(Math.Abs(passed) >= Hour ? passed : 0);
        if (TimeUtil.TodayStamp == today) return;
        today = TimeUtil.TodayStamp;
        EventOnTomorrow.Trigger();
    }

    /// <param name="leap">How far the clock has leapt in play, as when it is set. The offer's end moves with it.</param>
    void CheckPiggyTime(long leap)
    {
        if (leap != 0)
        {
            PiggyRefreshTime += leap;
            EventOnRefreshBank.Trigger();
        }
        if (!TimeUtil.CanEndAt(PiggyRefreshTime, PiggySeconds))
        {
            PiggyRefreshTime = TimeUtil.Timestamp + PiggySeconds;
            EventOnRefreshBank.Trigger();
        }
        else if (!isPiggyOnOrder && TimeUtil.Timestamp >= PiggyRefreshTime) EmptyPiggyBank();
    }

    void EmptyPiggyBank()
    {
        PiggyBank = 0;
        PiggyRefreshTime = NoCountDown;
        EventOnRefreshBank.Trigger();
    }

    ErrorType Buy(int price, Action give)
    {
        if (!CostGem(price)) return ErrorType.GemNotEnough;
        give();
        return ErrorType.Success;
    }

    static int BitOf(int themeId) => 1 << (themeId - ModMenu.Item.DefThemeId);
}
