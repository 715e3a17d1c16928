/*
 * Keeps the world bosses, their weekly fields and the buffs, and finds the field that matters now.
 * InitData fills the tables, links the fields by opening time and registers the server's pushes,
 * which then reach the field they name. GetCurrentField and IsOpenToday walk those links against
 * the seconds of the week. ResetInfo clears only the player's state, while ResetData drops the
 * tables and the pushes too.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModWorldBoss WorldBoss => Find<ModWorldBoss>();
}

/// <summary>The boss of all players, and the hours of the week in which its seal gives way.</summary>
public sealed class ModWorldBoss : ModBoss
{
    /// <summary>
    /// Each handler gets the field already looked up from the first argument. InitData and
    /// ResetData both go through these keys, so a push added here is registered and removed with
    /// the rest.
    /// </summary>
    static readonly Dictionary<string, Action<WorldBossInfo, JArray>> pushes = new()
    {
        ["WorldBoss.OnDamage"] = static (field, args) => field.OnDamageChange(args),
        ["WorldBoss.OnRankingChange"] = static (field, args) => field.OnRankingChange(args),
        ["WorldBoss.OnLeaderChange"] = static (field, args) => field.OnLeaderChange(args),
    };

    readonly Dictionary<int, WorldBossData> bosses = [];
    readonly Dictionary<int, WorldBossInfo> fields = [];

    public override string ModeName => "WorldBoss";
    public override string MatchRule => "WorldBoss";

    /// <summary>They serve against all kinds of bosses.</summary>
    public OrderedDictionary<int, BossBuff> Buffs { get; } = [];

    /// <summary>The field that opens first in the week.</summary>
    [NotASetting] public WorldBossInfo? FirstField { get; private set; }

    /// <summary>The field of this number, or null.</summary>
    public WorldBossInfo? this[int id] => fields.GetValueOrDefault(id);

    public WorldBossData? GetBoss(int id) => bosses.GetValueOrDefault(id);

    /// <summary>The field that is open, or else opens next; null only when there is none at all.</summary>
    public WorldBossInfo? GetCurrentField()
    {
        int now = Client.System.TicksSiceWeek;
        // The links run by opening time, so the first field not yet closed is the open or the next
        // one. A field whose CloseTime equals now counts as closed.
        for (var field = FirstField; field is not null; field = field.NextField)
            if (field.CloseTime > now) return field;
        // All of this week's fields are over, so the next to open is the first one of the coming
        // week.
        return FirstField;
    }

    /// <summary>Those of a day of the week, in their order.</summary>
    public IEnumerable<WorldBossInfo> FieldsOn(int date) =>
        fields.Values.Where(field => field.OpenDate == date).OrderBy(static field => field.OpenTime);

    public void ResolveFieldTimeLine()
    {
        WorldBossInfo[] line = [.. fields.Values.OrderBy(static field => field.OpenTime)];
        // Pairs neighbours: fields A, B, C give (A, B) and (B, C). A single field gives no pair
        // and gets no links.
        foreach (var (earlier, later) in line.Zip(line.Skip(1)))
        {
            earlier.NextField = later;
            later.PrevField = earlier;
        }
        FirstField = line.FirstOrDefault();
    }

    public override void InitData(DbAccess db)
    {
        // Bosses must come first, because BossOf looks them up for the fields and rewards below
        // and throws on an unknown number.
        db.ReadTable("WorldBoss", "ID", bosses, static row => new(row));
        db.ReadTable("WorldBossField", "ID", fields, row => new(BossOf(row, "BossID"), row));
        db.ReadTable("WorldBossBuff", "ID", Buffs, static row => Client.Item[row.GetValue<int>("ID")] is BossBuff buff
            ? buff.InitData(row) : throw new InvalidDataException("It is no item of the kind BossBuff"));
        for (var row = db.ReadFullTable("WorldBossReward"); row.Read();) BossOf(row, "ID").AddReward(row);
        for (var row = db.ReadFullTable("WorldBossShareReward"); row.Read();) BossOf(row, "ID").AddShareReward(row);
        ResolveFieldTimeLine();
        // A push for a field number that isn't in the table is dropped.
        foreach (var (name, handle) in pushes)
            Client.DataPack.RegisterRPC(name, args => { if (this[args[0].AsInt()] is { } field) handle(field, args); });
    }

    public override void ResetInfo()
    {
        base.ResetInfo();
        foreach (var field in fields.Values) field.ResetInfo();
    }

    public override void ResetData()
    {
        bosses.Clear();
        fields.Clear();
        Buffs.Clear();
        FirstField = null;
        foreach (string name in pushes.Keys) Client.DataPack.RemoveRPC(name);
    }

    /// <summary>
    /// The closing time is checked again because GetCurrentField wraps round: after Monday's only
    /// field of the week has closed, it still returns that field, and its day still matches.
    /// </summary>
    protected override bool IsOpenToday => GetFunc() is { Unlocked: true } && GetCurrentField() is { } next
        && next.OpenDate == Client.System.NowTime.GetDayOfWeek() && next.CloseTime > Client.System.TicksSiceWeek;

    WorldBossData BossOf(SqlReader row, string column) =>
        GetBoss(row.GetValue<int>(column)) ?? throw new InvalidDataException($"Boss {row.GetValue<int>(column)} isn't in WorldBoss");
}
