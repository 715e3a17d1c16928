using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What an event does to a counter; the head of the table "Condition" explains each.</summary>
public enum CountKind { Count, Add, Set, Rise, Fall, Reach, Live }

/// <summary>What an argument of an event has to be: the task's parameter (where 0 may stand for any), true, an item or a level.</summary>
public enum ArgTest { Param, ParamOrAny, True, Gold, Gem, CommonStone, EliteLevel, GuildLevel, TrialOfParam }

/// <summary>A row of the table "Condition".</summary>
public sealed class ConditionData(SqlReader row)
{
    readonly string key = row.GetValue<string>("Key"), funcName = row.GetValue<string>("Func");
    readonly (int Arg, ArgTest Test)[] tests = Array.ConvertAll(Words(row, "When"), ReadTest);

    public string Name { get; } = row.GetValue<string>("Name");
    public CountKind Kind { get; } = Enum.Parse<CountKind>(row.GetValue<string>("Kind"));
    public EventEnum[] Events { get; } = Array.ConvertAll(Words(row, "Events"), Enum.Parse<EventEnum>);

    /// <summary>The argument that is counted.</summary>
    public int Arg { get; } = row.OptValue<int>("Arg");

    public bool NeedsParam => tests.Any(static test => test.Test is ArgTest.Param or ArgTest.ParamOrAny or ArgTest.TrialOfParam);

    /// <summary>Whether the player can do what it asks for.</summary>
    public bool IsOpen =>
        funcName == "" || Client.FuncMgr.GetFunc(funcName) is { Unlocked: true } && (funcName != "Guild" || Client.Me.Guild is not null);

    /// <summary>The counter for a task's parameter; the realm reads the column in the same way.</summary>
    public static string KeyOf(string pattern, int param) => pattern.Replace("$", $"{param}");

    public string KeyOf(int param) => KeyOf(key, param);

    /// <summary>Whether an event with these arguments counts.</summary>
    public bool Counts(object[] args, int param) => tests.All(test => test.Arg < args.Length && Passes(test.Test, args[test.Arg], param));

    static bool Passes(ArgTest test, object arg, int param) => test switch
    {
        ArgTest.True => arg is true,
        ArgTest.Param => Convert.ToInt32(arg) == param,
        ArgTest.ParamOrAny => param == 0 || Convert.ToInt32(arg) == param,
        ArgTest.Gold => IsItem(arg, ItemType.Gold),
        ArgTest.Gem => IsItem(arg, ItemType.Gem),
        ArgTest.CommonStone => IsItem(arg, ItemType.CommonStone),
        ArgTest.EliteLevel => Client.Campaign[(int)arg] is { IsElite: true },
        ArgTest.GuildLevel => Client.Campaign[(int)arg] is { IsGuild: true },
        ArgTest.TrialOfParam => (int?)Client.Trial[(int)arg]?.Data.Chapter.TrialType == param,
        _ => throw new ArgumentOutOfRangeException(nameof(test)),
    };

    static bool IsItem(object id, ItemType kind) => Client.Item[(int)id]?.ItemType == kind;
    static string[] Words(SqlReader row, string column) => row.GetValue<string>(column).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static (int, ArgTest) ReadTest(string text) => text.Split(':') is [var arg, var test]
        ? (int.Parse(arg), Enum.Parse<ArgTest>(test)) : throw new FormatException($"\"{text}\" is no test of an argument");
}
