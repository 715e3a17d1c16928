using Game.Tests.Features;
using Game.Tests.Net;
using Microsoft.Data.Sqlite;
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using Realm;

namespace Game.Tests.State;

/// <summary>
/// How far somebody is: just come, so that most features are closed; grown up to level 60; or the account that has everything.
/// </summary>
public enum Beginning { New, Grown, Everything }

/// <summary>
/// A player who does thousands of things at random, allowed ones and others, through the game's own modules and a realm of their own.
/// Then they sign out, somebody else signs in, and afterwards they have to find everything as it was: what the game believes and what the
/// realm keeps are the same, and nothing gets from one player to another.
/// Features take part with classes of their own, see <see cref="RandomFeature"/>.
/// </summary>
sealed class RandomPlay : IPlay, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("random").FullName;
    readonly GameStart game = new();
    readonly Replaced replaced = new();
    readonly Winnings winnings = new();
    readonly List<string> done = [];
    readonly SortedDictionary<string, (int Accepted, int Refused)> answers = [];
    readonly RandomFeature[] features;
    readonly Ledger ledger;
    readonly RealmHost realm;
    readonly string[] otherPlayer;
    readonly Census nobody;
    readonly string name;
    string document = "";

    public RandomPlay(int seed, Beginning beginning, params RandomFeature[] features)
    {
        (Random, this.features, ledger) = (new(seed), features, new(this, features));
        Mistakes.Expect(" Error! 2001:"); // it sends wrong requests on purpose
        name = beginning == Beginning.Everything ? "tester" : "Wukong";
        replaced.Method(typeof(GetItemDialog), "Show", _ => { });
        replaced.Method(typeof(NoticeTip), "Show", static args =>
        {
            if (args[0] is NoticeTipData { Kind: NoticeKind.Cost } price) price.OkAction?.Invoke(); // they pay whatever is asked
        });
        realm = new(TestServices.In(folder) with { Seed = seed, Clock = Clock, TestAccount = "tester" });
        ModConfig.LocalServices = OwnServices.Address;
        SameFrames.BeginAnew(); // unlike a scripted server, the realm always answers
        SameFrames.Hold(World.Current, seed, () => realm);
        game.Begin();
        Client.System.DeviceClock = Clock;
        Client.EventMgr.AddSysListener((PackAnswered answered) => Count(answered.Pack));
        game.UntilSeen("login as");
        Client.Login.Register("Bajie", "sesame2");
        Enter();
        otherPlayer = ledger.Read();
        SignOut();
        Client.Ins.ForgetTables(); // which are read while nobody plays yet
        nobody = new(ofModules: true);
        Client.Login.Register(name, "sesame1");
        Enter();
        if (beginning == Beginning.Grown) Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, RiseTo);
        Settle();
        foreach (var feature in features)
        {
            feature.Prepare();
            Settle();
        }
    }

    public Random Random { get; }

    /// <summary>The time of the game and the realm; it only passes when a feature says so.</summary>
    public TestClock Clock { get; } = new() { Time = new(2024, 1, 3, 12, 0, 0) };

    /// <summary>How often each request was accepted and refused.</summary>
    public string Tally =>
        string.Join("\n", answers.Select(answer => $"{answer.Key}: {answer.Value.Accepted} accepted, {answer.Value.Refused} refused"));

    /// <summary>The requests that were only ever refused, so that nothing is known of them.</summary>
    public string[] NeverAccepted => [.. answers.Where(static answer => answer.Value.Accepted == 0).Select(static answer => answer.Key)];

    /// <summary>Does each thing so often on average.</summary>
    public void Do(int timesEach)
    {
        var all = features.SelectMany(static feature => feature.Requests.Select(request => (feature, request))).ToArray();
        for (int i = 0; i < timesEach * all.Length; i++)
        {
            var (feature, request) = all[Random.Next(all.Length)];
            if (feature.Synced.Length > 0 && Random.Next(3) == 0) LetStateComeAnew(feature);
            done.Add(request.Method.Name);
            var before = Clock.Time;
            request();
            if (Clock.Time != before) NoticeTime(); // a new day may have begun
            Settle(); // players can't press anything meanwhile either
            if (Portraits.FindFault(Read) is { } fault) Assert.Fail($"after {request.Method.Name}, {fault}");
        }
    }

    /// <summary>
    /// Does so many things while a day begins, by which the realm counts them already or not yet. Gives where the game believes otherwise.
    /// </summary>
    public string DoWhileDaysBegin(int times)
    {
        List<string> faults = [];
        foreach (var request in features.SelectMany(static feature => feature.Requests).OrderBy(_ => Random.Next()).Take(times))
        {
            Clock.Time = Client.System.GameDay.Date.AddDays(1).AddHours(Client.System.DaytimeLineHour).AddSeconds(-1);
            NoticeTime();
            done.Add(request.Method.Name);
            bool isBehind = Random.Next(2) == 0;
            if (isBehind) Client.System.DeviceClock = new TestClock { Time = Clock.Time };
            request();
            if (isBehind) Client.DataPack.RemovePack(static pack => pack.FailsAtOnce); // what was wrong today may be right tomorrow
            else
            {
                game.Step(1);
                while (WebSocketPack.Ins.IsUnderWay) Thread.Sleep(1);
            }
            Clock.Time = Clock.Time.AddSeconds(1);
            Settle();
            Client.System.DeviceClock = Clock;
            NoticeTime();
            string[] before = ledger.Finish();
            Return();
            if (ledger.Differences(before) is { Length: > 0 } differences) faults.Add($"{request.Method.Name}:\n{differences}");
        }
        return string.Join("\n", faults);
    }

    /// <summary>Signs out and in again, and compares.</summary>
    public void Check()
    {
        string[] before = ledger.Finish();
        SignOut();
        Client.Ins.ForgetTables();
        Assert.Empty(new Census(ofModules: true).GrowthSince(nobody)); // nothing of a player may stay behind
        Client.Login.Login("Bajie", "sesame2");
        Enter();
        Compare(otherPlayer);
        Return();
        Compare(before);
        ComeAnew();
        Compare(before);
        var census = new Census();
        ComeAnew();
        Assert.Empty(new Census().GrowthSince(census)); // nothing may be there twice
        Assert.DoesNotContain(game.Logged, line => line.Contains("Exception"));
    }

    /// <summary>
    /// While somebody else plays, the player's document comes and goes again. Gives what any module holds afterwards that it didn't before.
    /// </summary>
    public string[] FindWhatStays()
    {
        Return();
        string own = document;
        SignOut();
        Client.Login.Login("Bajie", "sesame2");
        Enter();
        string others = document;
        var (before, after) = (HeldAfter(others), HeldAfter(own, others));
        Return();
        return
        [
            .. from place in before.Keys.Union(after.Keys)
               where !place.Contains(".Keywords.") // worked out for the first who has such a skill
               where !place.Contains(".litChildren.") // in any order; the marks themselves are compared
               let values = (Before: before.GetValueOrDefault(place), After: after.GetValueOrDefault(place))
               where !Equals(values.Before, values.After)
               select $"{place}: {values.Before} > {values.After}",
        ];
    }

    static SortedDictionary<string, object?> HeldAfter(params string[] documents)
    {
        foreach (string document in documents) Client.Ins.SetInfoJson(JObject.Parse(document)!);
        return Contents.Of(Client.Ins.Modules.ToDictionary(static module => module.GetType().Name));
    }

    /// <summary>Signs in by wrong clocks and looks at everything, then by the right one, and compares.</summary>
    public void ComeByWrongClocks(params DateTime[] wrong)
    {
        Post.Send("信"); // a mail waits afterwards in any case: the chests of a guild's later raids come early and stay
        ledger.Finish();
        var right = Clock.Time;
        // Once the clock has forgotten the time, the realm goes on from up to so much later. What residents do by then is done first.
        LookAt(right.AddSeconds(Realm.Players.Player.SeenEvery));
        LookAt(right);
        string[] before = ledger.Finish();
        foreach (var time in wrong) LookAt(time);
        Clock.Time = right;
        Return();
        Compare(before);

        void LookAt(DateTime time)
        {
            Clock.Time = time;
            Return();
            ledger.Read();
            Settle();
        }
    }

    /// <summary>Signs out and in again.</summary>
    public void Return()
    {
        SignOut();
        Client.Login.Login(name, "sesame1");
        Enter();
    }

    /// <summary>Whatever is kept in the realm, by its place there.</summary>
    public IEnumerable<(string Place, JToken Value)> Kept() =>
        Query("SELECT owner || '/' || section, content FROM document").SelectMany(static row => Walk(row.Name, row.Content));

    /// <summary>A section of the player's document, as the realm keeps it.</summary>
    JToken Read(string section) =>
        Query($"SELECT section, content FROM document WHERE owner = {Client.Me.PlayerID} AND section = '{section}'")
            .Select(static row => row.Content).FirstOrDefault(new JObject());

    IEnumerable<(string Name, JToken Content)> Query(string sql)
    {
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = $"{folder}/realm.db", Mode = SqliteOpenMode.ReadOnly, Pooling = false,
        };
        using var database = new SqliteConnection($"{settings}");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        using var rows = command.ExecuteReader();
        while (rows.Read()) yield return (rows.GetString(0), JToken.Parse(rows.GetString(1))!);
    }

    static IEnumerable<(string Place, JToken Value)> Walk(string place, JToken token)
    {
        yield return (place, token);
        if (token is not JCollection members) yield break;
        foreach (var member in members)
            foreach (var found in Walk($"{place}/{member.Name}", member)) yield return found;
    }

    // The player's document can come anew while the game runs; after each, the game asks for what isn't in it.
    void ComeAnew()
    {
        Client.Ins.SetInfoJson(JObject.Parse(document)!);
        Client.System.SyncAll();
        Settle();
    }

    /// <summary>Sends all that waits and stays until every request has its answer.</summary>
    public void Settle()
    {
        Client.DataPack.AddAllWait();
        game.Until(static () => !WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null);
    }

    /// <summary>Lets the game look at the clock, which it does at every second or third of its looks, a second apart.</summary>
    public void NoticeTime()
    {
        game.Step(1);
        Settle(); // after a leap it asks for the time first
        game.Step(160);
    }

    public void Dispose()
    {
        game.Dispose();
        replaced.Dispose();
        winnings.Dispose();
        realm.Dispose();
        Directory.Delete(folder, true);
    }

    // As after a lost line. Nothing may change by it, also when the answer comes between the next request and its own.
    void LetStateComeAnew(RandomFeature feature)
    {
        string[] before = ledger.Finish();
        Sync();
        Settle();
        Compare(before);
        Sync();

        void Sync() { foreach (var module in feature.Synced) module.Sync(); }
    }

    void Enter()
    {
        game.UntilSeen("door");
        bool? entered = null;
        Client.Network.DoEnterGame(isDone => entered = isDone);
        game.Until(() => entered is not null);
        Assert.True(entered);
        Settle();
    }

    void SignOut()
    {
        Client.Login.Logout();
        game.UntilSeen("login as");
        Client.Login.IsLogout = false; // as the login screen does
    }

    // So high that everything is open.
    internal static void RiseTo(JArray reply)
    {
        Client.Me.Level.SetValue(reply[0].AsInt(), reply[1].AsInt());
        Client.Me.VIPLevel.SetValue(reply[2].AsInt(), reply[3].AsInt());
    }

    void Count(PackItem pack)
    {
        if (pack is { M: "System", A: "Login", Success: true }) document = $"{pack.Msg[0]}";
        if (pack.NotShowWating && !pack.Success) return; // refused as expected
        string name = $"{pack.M}.{pack.A}";
        var (accepted, refused) = answers.GetValueOrDefault(name);
        answers[name] = pack.Success ? (accepted + 1, refused) : (accepted, refused + 1);
    }

    void Compare(string[] before)
    {
        string differences = ledger.Differences(before);
        Assert.True(differences == "", $"{differences}\nafter {string.Join(", ", done.TakeLast(30))}");
    }
}
