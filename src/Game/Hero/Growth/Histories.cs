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
public sealed class HistoryInfo(HeroInfo hero, bool equiped, int index)
{
    public HeroInfo Hero { get; } = hero;
    public HistoryData Data { get; } = hero.Data.Historys[index];

    /// <summary>Whether it is active.</summary>
    public bool Equiped { get; private set; } = equiped;

    /// <summary>Its place among the hero's histories.</summary>
    public int Index { get; } = index;

    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled { get => NotifyMark is not null; set => throw new NotImplementedException(); }

    public HistoryState GetState() => throw new NotImplementedException();

    /// <summary>Activates it for its items.</summary>
    public void ActiveHistory(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Makes it active or not, without asking.</summary>
    public void SetEquiped(bool isEquip) => throw new NotImplementedException();

    /// <summary>Lights or puts out its red dot.</summary>
    public void CheckNotify() => throw new NotImplementedException();
}
