using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModCondition Condition => Find<ModCondition>();
}

/// <summary>The conditions that need no class of their own.</summary>
public sealed class ModCondition : ClientModule
{
    readonly Dictionary<string, ConditionData> rows = [];

    public IReadOnlyCollection<ConditionData> All => rows.Values;

    /// <summary>Makes the condition of this name, or null when the table has none.</summary>
    public TaskChecker? Create(string name) => rows.GetValueOrDefault(name) switch
    {
        null => null,
        { Kind: CountKind.Live } row => new MeasuredChecker(row),
        var row => new RowChecker(row),
    };

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("Condition"); row.Read();) rows.Add(row.GetValue<string>("Name"), new(row));
    }

    public override void ResetData() => rows.Clear();
}
