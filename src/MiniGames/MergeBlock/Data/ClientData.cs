using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>A part of the game's data. What has to outlast the visit it keeps in <see cref="Host.Save"/>.</summary>
public abstract class ClientModule : BaseModule
{
    /// <summary>Reads its tables, whose names begin with MergeBlock.</summary>
    public virtual void Init(DbAccess db) { }

    /// <summary>All modules have read their tables.</summary>
    public virtual void LoadData() { }

    /// <summary>Midnight has passed during the visit.</summary>
    public virtual void NewDay() { }
}

/// <summary>Starts the data modules, leads to them, and tells them of a new day.</summary>
public sealed class ClientData : BaseModule
{
    const float SecondsBetweenLooks = 3;

    long today = TimeUtil.TodayStamp;
    float record;

    /// <summary>In the order in which they start.</summary>
    public ClientModule[] Modules { get; } =
    [
        new ModGameData(),
        new ModItem(),
        new ModTask(),
        new ModSign(),
        new ModSpin(),
        new ModVip(),
        new DailyPrompts(),
        new ModGame(),
        new ModPackage(),
        new ModPurchase(),
        new ModShop(),
    ];

    public static ModGameData GameData => Host.Find<ModGameData>();
    public static ModItem Item => Host.Find<ModItem>();
    public static ModTask Task => Host.Find<ModTask>();
    public static ModSign Sign => Host.Find<ModSign>();
    public static ModSpin Spin => Host.Find<ModSpin>();
    public static ModVip Vip => Host.Find<ModVip>();
    public static DailyPrompts Prompts => Host.Find<DailyPrompts>();
    public static ModGame Game => Host.Find<ModGame>();
    public static ModPackage Package => Host.Find<ModPackage>();
    public static ModPurchase Purchase => Host.Find<ModPurchase>();
    public static ModShop Shop => Host.Find<ModShop>();

    public override void Init(Action cb)
    {
        foreach (var module in Modules) module.Init(Client.Tables);
        foreach (var module in Modules) module.LoadData();
        cb();
    }

    public override void Update()
    {
        record += Host.Ins!.Time.RealDelta;
        if (record <= SecondsBetweenLooks) return;
        record = 0;
        if (today == TimeUtil.TodayStamp) return;
        today = TimeUtil.TodayStamp;
        foreach (var module in Modules) module.NewDay();
        EventManager.NewDayEvent.Trigger();
    }
}
