/*
 * Checks that lists which keep only the latest entries are bounded and drop the oldest first. The
 * first test searches the realm's sources for such lists and demands a row in FullListActions or a
 * reason among the exceptions. It then has the realm overfill each list and looks at the numbers
 * that come back. The second test adds a fight to a log stored in reverse order. Both collect
 * answers in callbacks, so nothing may be compared before the replies are awaited and the stage
 * has run.
 */
using Engine.Tests;
using Game.Tests.Features;
using Game.Tests.Ui;

namespace Game.Tests.State;

/// <summary>What is kept of the latest, such as logs and mails, is bounded, and what comes last is always there to be read.</summary>
public sealed class FullListTests : IDisposable
{
    /// <summary>Files that add to lists which are harder to fill.</summary>
    static readonly Dictionary<string, string> exceptions = new()
    {
        ["ArtifactActions.Talents"] = "drawn talents have no marks of their own",
        ["GuildAcrossActions.Boards"] = "its fights have their hours",
        ["Leaps"] = "begins anew with each wrong clock",
        ["MallActions.LuckyOne"] = "a pool takes a day",
        ["MallActions.Rounds"] = "a pool takes a day",
        ["MineActions"] = "only fights for mines add to it",
        ["RingTaskActions"] = "errands that wait, which no list shows",
        ["Turns"] = "rounds, of which a table decides",
    };

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AFullListKeepsTheLatest()
    {
        // Names are compared by file: "ChatActions: public" counts as "ChatActions", so one row is
        // enough to cover a file. What remains has neither a row nor an exception.
        string[] unknown = [.. Bounded().Except(exceptions.Keys).Except(FullListActions.Names.Select(static name => name.Split(':')[0]))];
        Assert.True(unknown.Length == 0, $"{string.Join(", ", unknown)}: a list that keeps the latest needs a row in FullListActions");
        // The rows for the guild work on the player's own guild, and those for gifts and private
        // chat need the friend, so both are set up before the first Fill.
        GuildShortcuts.Join();
        var friend = Company.Some(1)[0];
        Client.Friend.RequestFriend(friend, null);
        Dictionary<string, int[]> kept = [];
        foreach (string list in FullListActions.Names)
            Client.DataPack.Ask("FullList", "Fill", [list, int.Parse(friend.PlayerID)], Assert.True, reply =>
                kept[list] = reply[0].AsArray().ToArray(static number => number.AsInt()));
        SignedInStage.AwaitReplies();
        stage.Run();
        // A list whose answer never came would have no entry in kept and would slip through the
        // checks below.
        Assert.Equal(FullListActions.Names.Order(), kept.Keys.Order());
        // A list fails if it kept nothing, if it kept all 120 and so has no bound, or if it kept
        // others than the latest. All faults are gathered first, so that one run shows them
        // together.
        string[] faults =
        [
            .. kept.Where(static list => list.Value.Length is 0 or FullListActions.Added || !AreLatest(list.Value))
                .Select(static list => $"{list.Key} keeps {string.Join(' ', list.Value)}"),
        ];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Searches the text of the sources for the call, so this string has to change along with the
    /// method's name.
    /// </summary>
    static IEnumerable<string> Bounded() =>
        Directory.GetFiles(Path.Combine(DrawnFrames.RepositoryRoot(), "src", "Realm"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => File.ReadAllText(file).Contains(".KeepLatest(")).Select(Path.GetFileNameWithoutExtension)!;

    /// <summary>
    /// If 50 are kept, they must be 70 to 119. They are sorted first, so a list may be read from
    /// either end.
    /// </summary>
    static bool AreLatest(int[] kept) =>
        kept.Order().SequenceEqual(Enumerable.Range(FullListActions.Added - kept.Length, kept.Length));

    /// <summary>Earlier versions kept an arena's fights the other way round.</summary>
    [Fact]
    public void AFightIsAddedToAnArenaLogOfAnEarlierVersion()
    {
        // Twenty old fights and a new one make 21, of which 20 down to 1 should remain. Unlike
        // above the order counts, with the newest first.
        int[] read = [];
        Client.DataPack.Ask("FullList", "AddToOldLog", null, Assert.True, reply =>
            read = reply[0].AsArray().ToArray(static number => number.AsInt()));
        SignedInStage.AwaitReplies();
        stage.Run();
        Assert.Equal([.. Enumerable.Range(1, 20).Reverse()], read);
    }
}
