using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModExclusive Exclusive => Find<ModExclusive>();
}

/// <summary>The equipment that is made for one hero alone: forged once, then raised and broken through.</summary>
public sealed class ModExclusive : ClientModule
{
    public OrderedDictionary<int, ExclusiveEquipData> ExclusiveEquipDatas { get; } = [];
    public OrderedDictionary<int, ExclusiveSkillData> ExclusiveSkillDatas { get; } = [];
    public SortedList<int, ExclusiveLevelData> ExclusiveLevelDatas { get; } = [];
    public Dictionary<(int EquipID, int Time), ExclusiveBreakData> ExclusiveBreakDatas { get; } = [];

    /// <summary>The level from which heroes can have theirs.</summary>
    public int HeroLevel => Client.System.GetMiscValue<int>("Exclusive.HeroLevel");

    /// <summary>The experience that a soul stone gives: the hero's own, another's, and a common one.</summary>
    public int ConsumeMine => Client.System.GetMiscValue<int>("Exclusive.ConsumeMine");
    public int ConsumeNotMine => Client.System.GetMiscValue<int>("Exclusive.ConsumeNotMine");
    public int ConsumeUniversal => Client.System.GetMiscValue<int>("Exclusive.ConsumeUniversal");

    /// <summary>The piece of this number, or null.</summary>
    public ExclusiveEquipData? this[int id] => ExclusiveEquipDatas.GetValueOrDefault(id);

    /// <summary>The piece for a hero; null, with a line in the log, when there is none.</summary>
    public ExclusiveEquipData? FindDataByHeroID(int HeroID)
    {
        foreach (var data in ExclusiveEquipDatas.Values) if (data.HeroID == HeroID) return data;
        Log.Error($"不存在ID:{HeroID}的专属武器!");
        return null;
    }

    /// <summary>What a break takes, or forging for 0; null when there is none.</summary>
    public ExclusiveBreakData? FindBreakDataByIndex(int EquipID, int Time) => ExclusiveBreakDatas.GetValueOrDefault((EquipID, Time));

    /// <summary>Makes a piece for its hero, who has to be the player's.</summary>
    public void ForgingExclusive(int id, Action<bool>? onDone) =>
        Client.DataPack.Ask("Exclusive", "ForgingExclusive", [id], onDone, reply =>
        {
            Log.Info($"[Exclusive] {reply[0]}");
            Client.Bag.ApplyItemAmount(reply[0].GetArray(), null);
            if (FindOwner(id) is not { } hero) return;
            hero.LoadExclusiveEquip(reply[1].AsObject());
            hero.LoadExclusiveSkill();
            hero.CalcProperty();
        });

    /// <summary>Breaks a piece through; hears how often that was done by now.</summary>
    public void EquipmentBreak(ExclusiveEquipInfo info, Action<int, bool>? onDone) =>
        Client.DataPack.Ask("Exclusive", "EquipmentBreak", [info.Data.ID], isDone => onDone?.Invoke(info.Time, isDone), reply =>
        {
            info.Time = info.Level.BreakTime = reply[0].AsInt();
            Client.Bag.ApplyItemAmount(reply[1].GetArray(), null);
        });

    /// <summary>Raises a piece with soul stones: [[number, amount], ...].</summary>
    public void Intensify(int id, JArray items, Action<bool>? onDone) =>
        Client.DataPack.Ask("Exclusive", "Intensify", [id, items], onDone, (ExclusiveReply reply) =>
        {
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            if (FindOwner(id) is not { ExclusiveEquipInfo: { } piece } hero) return;
            piece.Level.SetExp(reply.Exp);
            hero.CalcProperty();
        });

    public override void InitData(DbAccess db)
    {
        db.ReadTable("ExclusiveSkill", "SkillID", ExclusiveSkillDatas, static row => new(row));
        for (var row = db.ReadFullTable("ExclusiveBreak"); row.Read();)
        {
            var data = new ExclusiveBreakData(row);
            ExclusiveBreakDatas.TryAdd((data.EquipID, data.Time), data);
        }
        db.ReadTable("ExclusiveLevel", "Level", ExclusiveLevelDatas, static row => new(row));
        db.ReadTable("ExclusiveEquipment", "ID", ExclusiveEquipDatas, static row => new(row));
    }

    public override void ResetData()
    {
        ExclusiveEquipDatas.Clear();
        ExclusiveSkillDatas.Clear();
        ExclusiveLevelDatas.Clear();
        ExclusiveBreakDatas.Clear();
    }

    HeroInfo? FindOwner(int id) => this[id] is { } data ? Client.Me.GetMyHero(data.HeroID) : null;
}
