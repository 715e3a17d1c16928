using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>
/// Casual games that are left in their middle and entered again, and compared as a whole: the rules with all that they hold, what else the
/// player has, what is seen, and the ranking. Whatever was forgotten is told by its name.
/// </summary>
public sealed class ComeBackTests : IDisposable
{
    const float Rounding = 1, LongestGap = 5;

    /// <summary>What goes on in a save while a game is played.</summary>
    static readonly string[] clocks = ["Timer", "TotalTimer", "GameTime", "TimeRecord"];

    readonly DeviceClock clock = new(); // stands still, or a new day might bring other tasks
    readonly SignedInStage stage = new();

    public static TheoryData<string> Names => [.. LateGame.All.Keys];

    public void Dispose() => stage.Dispose();

    [Theory, MemberData(nameof(Names))]
    public void AGameGoesOnAsItWasLeft(string name)
    {
        var game = LateGame.All[name];
        TGame.Defines.IsTutorial = true;
        SettingsAES.SetString(new GameSave(game.Type).Key, game.Save);
        stage.EnterFromCity(game.Type);
        game.GoOn(stage);
        stage.Run(1); // by now it has been written anew
        var begun = Saved(game.Save);
        AssertSame(begun, new(Saved().Where(value => begun.ContainsKey(value.Key)).ToDictionary()));

        using var equal = new OtherPlayer("Bajie", "八戒");
        TellBest(game);
        equal.Do("GameCenter", $"{game.Type}Record", LateGame.Best);
        game.Play(stage);
        var left = AllOf(game);

        stage.Escape();
        stage.Touch("暂回大厅");
        stage.Run(1);
        stage.Escape();
        stage.UntilBackInHub();
        stage.EnterFromCity(game.Type);
        game.GoOn(stage);
        TellBest(game); // again, as after an answer that was lost
        AssertSame(left, AllOf(game));

        Visit.Enter(game.Type); // the window was closed
        game.GoOn(stage);
        AssertSame(left, AllOf(game));
    }

    [Fact]
    public void TheCatchGameBeginsAnew()
    {
        stage.OpenHub();
        stage.Press("接福");
        stage.Run(1);
        var first = Seen();
        stage.Press("开始");
        stage.Run(4);
        stage.Escape();
        stage.Press("接福");
        stage.Run(1);
        Assert.Equal(first, Seen());
    }

    /// <summary>All texts and pictures, and how often each is there; bars follow the clocks.</summary>
    static Dictionary<string, int> Seen()
    {
        var pictures = Studio.Find<Picture>(World.Current.Scene).Select(static picture => $"{picture.Path}");
        return Visit.Texts.Concat(pictures.Where(static path => !path.StartsWith("ui/bar-", StringComparison.Ordinal)))
            .CountBy(static seen => seen).ToDictionary();
    }

    static void AssertSame(SortedDictionary<string, object?> left, SortedDictionary<string, object?> found)
    {
        var changes =
            from part in left.Keys.Union(found.Keys)
            let then = left.GetValueOrDefault(part)
            let now = found.GetValueOrDefault(part)
            where !IsSame(then, now)
            select $"{part}: {then} > {now}";
        Assert.True(!changes.Any(), string.Join('\n', changes));
    }

    /// <summary>Fractions are seconds, which go on.</summary>
    static bool IsSame(object? then, object? now) =>
        then is float earlier && now is float later ? later - earlier is > -Rounding and < LongestGap : Equals(then, now);

    void TellBest(LateGame game)
    {
        Client.DataPack.Ask("GameCenter", $"{game.Type}Record", [LateGame.Best], Assert.True, null);
        stage.Run();
    }

    static SortedDictionary<string, object?> Saved()
    {
        Host.Save.Flush();
        return Saved(SettingsAES.GetString(Host.Save.Key)!);
    }

    /// <summary>A save, value by value.</summary>
    static SortedDictionary<string, object?> Saved(string save)
    {
        SortedDictionary<string, object?> values = new(StringComparer.Ordinal);
        Take("save", JObject.Parse(save)!);
        return values;

        void Take(string path, JToken value)
        {
            if (value is not JCollection parts) values[path] = clocks.Contains(value.Name) ? value.AsFloat() : $"{value}";
            else foreach (var (i, part) in parts.Index()) Take($"{path}.{(value is JObject ? part.Name : i)}", part);
        }
    }

    SortedDictionary<string, object?> AllOf(LateGame game)
    {
        var all = Contents.Of(game.Rules());
        foreach (var (name, value) in Saved()) all[name] = value;
        foreach (var (seen, count) in Seen()) all[$"seen {seen}"] = count;
        Client.GameCenter.GetRankList(game.Type, rows =>
        {
            foreach (var row in rows) all[$"place {row.rank}"] = $"{row.Nickname} {row.score}";
        });
        stage.Run();
        return all;
    }
}
