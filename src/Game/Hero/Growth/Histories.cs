using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModHistory History => Find<ModHistory>();
}

/// <summary>The scrolls of the heroes' past.</summary>
public sealed class ModHistory : ClientModule
{
    readonly OrderedDictionary<int, HistoryData> historyList = [];

    /// <summary>The history of this number, or null.</summary>
    public HistoryData? this[int id] => historyList.GetValueOrDefault(id);

    /// <summary>The same, with a line in the log when there is none.</summary>
    public HistoryData? Find(int id)
    {
        if (!historyList.TryGetValue(id, out var history)) Log.Error($"History {id} not exist!");
        return history;
    }

    public override void InitData(DbAccess db) => db.ReadTable("History", "ID", historyList, static row => new(row));
    public override void ResetData() => historyList.Clear();
}

/// <summary>A scroll of a hero's past, which makes one of its skills better.</summary>
public sealed class HistoryData
{
    public const int EFFECTPARAM_COUNT = 6;

    /// <summary>Reads a row of the table "History".</summary>
    public HistoryData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        Skill = Client.Skill.Find(row.GetValue<int>("Skill"));
        Description = row.GetValue<string>("Description");
        Story = row.GetValue<string>("Story");
        Amount = new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount"));
        CDTime = row.OptValue<float>("CDTime");
        PEarnings = row.OptValue<float>("PEarnings");
        MEarnings = row.OptValue<float>("MEarnings");
        for (int i = 1; i <= EFFECTPARAM_COUNT; i++) EffectParams.Add(row.OptValue<float>($"EffectParam{i}"));
    }

    public int ID { get; }
    public string Name { get; }
    public SpriteData Icon { get; }
    public SkillData Skill { get; }
    public string Description { get; }
    public string Story { get; }

    /// <summary>What it takes to activate it.</summary>
    public ItemAmount Amount { get; }

    /// <summary>What it adds to the skill.</summary>
    public float CDTime { get; }
    public float PEarnings { get; }
    public float MEarnings { get; }
    public List<float?> EffectParams { get; } = [];
}

public enum HistoryState { WaitActivate, Activated, ItemNotEnough }

/// <summary>A history of one of the player's heroes.</summary>
public sealed class HistoryInfo(HeroInfo hero, bool equiped, int index) : RedDotOwner
{
    public HeroInfo Hero { get; } = hero;
    public HistoryData Data { get; } = hero.Data.Historys[index];

    /// <summary>Whether it is active.</summary>
    public bool Equiped { get; private set; } = equiped;

    /// <summary>Its place among the hero's histories.</summary>
    public int Index { get; } = index;

    public HistoryState GetState() =>
        Equiped ? HistoryState.Activated
        : Data.Amount.Data?.MyInfo is { } held && held.Amount >= Data.Amount.Amount ? HistoryState.WaitActivate
        : HistoryState.ItemNotEnough;

    /// <summary>Activates it for its items; the server decides whether there are enough.</summary>
    public void ActiveHistory(Action<bool>? onDone)
    {
        if (Equiped)
        {
            TextTip.Show("此残卷已激活无需再次激活");
            return;
        }
        Client.DataPack.Ask("Hero", "ActiveHistory", [Hero.Data.ID, Index], onDone, reply =>
        {
            Equiped = true;
            Hero.CalcProperty();
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null);
            Announce();
        });
    }

    /// <summary>Makes it active or not, without asking.</summary>
    public void SetEquiped(bool isEquip)
    {
        if (isEquip == Equiped) return;
        Equiped = isEquip;
        Hero.CalcProperty();
        Announce();
    }

    /// <summary>Lights or puts out its red dot.</summary>
    public override void CheckNotify() => NotifyMark?.ChangeNotify(CanActivateAny());

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        if (Data.Amount.Data is not { } item) return;
        if (isOn) item.OnAmountChange += CheckAll;
        else item.OnAmountChange -= CheckAll;
    }

    void Announce()
    {
        CheckAll();
        Client.EventMgr.Send(new HistoryUnlocked(Hero.Data.ID, Index));
    }

    void CheckAll()
    {
        bool canActivate = CanActivateAny();
        foreach (var history in Hero.Historys) history?.NotifyMark?.ChangeNotify(canActivate);
    }

    bool CanActivateAny()
    {
        foreach (var history in Hero.Historys) if (history?.GetState() == HistoryState.WaitActivate) return true;
        return false;
    }
}
