using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What an event does to a counter; the head of the table "Condition" explains each.</summary>
public enum CountKind { Count, Add, Set, Rise, Fall, Reach, Live }

/// <summary>What a value of an event has to be: the task's parameter (where 0 may stand for any), true, an item or a level.</summary>
public enum ValueTest { Param, ParamOrAny, True, Gold, Gem, CommonStone, EliteLevel, GuildLevel, TrialOfParam }

/// <summary>A row of the table "Condition".</summary>
public sealed class ConditionData
{
    readonly string key, funcName;
    readonly (Func<Happening, object?> Read, ValueTest Test)[] tests;
    readonly Func<Happening, object?>? counted, old, now;

    public ConditionData(SqlReader row)
    {
        key = row.GetValue<string>("Key");
        funcName = row.GetValue<string>("Func");
        Name = row.GetValue<string>("Name");
        Kind = Enum.Parse<CountKind>(row.GetValue<string>("Kind"));
        Events = Array.ConvertAll(Words(row, "Events"), Enum.Parse<EventEnum>);
        tests = Array.ConvertAll(Words(row, "When"), ReadTest);
        if (Kind is CountKind.Add or CountKind.Set) counted = Member(row.GetValue<string>("Counted"));
        if (Kind is not (CountKind.Rise or CountKind.Fall)) return;
        old = Member("Old");
        now = Member("Now");
    }

    public string Name { get; }
    public CountKind Kind { get; }
    public EventEnum[] Events { get; }
    public bool NeedsParam => tests.Any(static test => test.Test is ValueTest.Param or ValueTest.ParamOrAny or ValueTest.TrialOfParam);

    /// <summary>Whether the player can do what it asks for.</summary>
    public bool IsOpen =>
        funcName == "" || Client.FuncMgr.GetFunc(funcName) is { Unlocked: true } && (funcName != "Guild" || Client.Me.Guild is not null);

    /// <summary>The counter for a task's parameter; the realm reads the column in the same way.</summary>
    public static string KeyOf(string pattern, int param) => pattern.Replace("$", $"{param}");

    public string KeyOf(int param) => KeyOf(key, param);

    /// <summary>Whether an event counts. It is null when nothing comes with it.</summary>
    public bool Counts(Happening? happening, int param) => tests.All(test => Passes(test.Test, test.Read(happening!)!, param));

    /// <summary>What an event counts for.</summary>
    public int ValueOf(Happening happening) => (int)counted!(happening)!;

    public long RiseOf(Happening happening) => (long)(int)now!(happening)! - (int)old!(happening)!;

    static bool Passes(ValueTest test, object value, int param) => test switch
    {
        ValueTest.True => value is true,
        ValueTest.Param => Convert.ToInt32(value) == param,
        ValueTest.ParamOrAny => param == 0 || Convert.ToInt32(value) == param,
        ValueTest.Gold => IsItem(value, ItemType.Gold),
        ValueTest.Gem => IsItem(value, ItemType.Gem),
        ValueTest.CommonStone => IsItem(value, ItemType.CommonStone),
        ValueTest.EliteLevel => Client.Campaign[(int)value] is { IsElite: true },
        ValueTest.GuildLevel => Client.Campaign[(int)value] is { IsGuild: true },
        ValueTest.TrialOfParam => (int?)Client.Trial[(int)value]?.Data.Chapter.TrialType == param,
        _ => throw new ArgumentOutOfRangeException(nameof(test)),
    };

    static bool IsItem(object id, ItemType kind) => Client.Item[(int)id]?.ItemType == kind;
    static string[] Words(SqlReader row, string column) => row.GetValue<string>(column).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    (Func<Happening, object?>, ValueTest) ReadTest(string text) => text.Split(':') is [var name, var test]
        ? (Member(name), Enum.Parse<ValueTest>(test)) : throw new FormatException($"\"{text}\" is no test of a value");

    // All its events have to know the value, or the table is wrong.
    Func<Happening, object?> Member(string name)
    {
        var readers = Events.ToDictionary(static what => what, what => Happening.ReaderOf(what, name));
        return happening => readers[happening.What](happening);
    }
}
