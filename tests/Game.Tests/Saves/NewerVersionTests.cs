/*
 * Alters a saved game in its database before a realm opens it, so that it holds things or levels
 * beyond the tables, then shows the screens and collects each request that is refused. ShowAll
 * does this for both tests, which differ in the change they hand over. One gives known things a
 * twin by an unknown number, in three passes: Choose picks the numbers, AddTo copies what lies by
 * them, Name puts the new numbers into lists. The other raises levels and ranks by 100 and also
 * checks that training leaves them as they are.
 */
using Microsoft.Data.Sqlite;
using OrvPlugin.Pack;

namespace Game.Tests.Saves;

/// <summary>
/// Whoever goes back to an earlier version has heroes, goods, friends and deeds of which its tables know nothing, and so have all others.
/// </summary>
public sealed class NewerVersionTests
{
    /// <summary>By then every defence has been tried.</summary>
    const int DaysAway = 7;

    [Theory]
    [InlineData(30), InlineData(60)]
    [Logs("not exist", "Can not find hero")]
    public void WhatTheTablesDontKnowKeepsNothingElseFromAnyScreen(int day) => ShowAll(day, AddWhatNobodyKnows);

    [Theory]
    [InlineData(30), InlineData(60)]
    [Logs("not exist", "经脉等级错误")]
    public void WhoeverHasRisenAboveTheTablesStandsAtTheirTopAndStaysAsHigh(int day) => ShowAll(day, static document =>
    {
        foreach (var (_, _, content) in document) Raise(content);
    }, static stage =>
    {
        // Noted as the game shows them with the raised save, so the comparison after training and
        // coming back finds both a rise and a fall.
        int level = Client.Me.Level, heroLevel = Client.Me.GetMyHeros()[0].Level;
        Client.DataPack.Ask("RandomPlay", "Train", [1_000_000], Assert.True);
        stage.Return();
        Assert.Equal((level, heroLevel), (Client.Me.Level, Client.Me.GetMyHeros()[0].Level));
    });

    /// <summary>
    /// The change has to be written before the stage is built, which signs in with that folder.
    /// Refused answers are gathered in a set and judged only after the last screen, so one run
    /// names them all, each once.
    /// </summary>
    static void ShowAll(int day, Action<IEnumerable<Section>> change, Action<SignedInStage>? then = null)
    {
        string folder = SavedGame.Unpack(day);
        Change(folder, change);
        var clock = new TestClock { Time = SavedGame.NextMorning(day + DaysAway) };
        using var stage = new SignedInStage(Account.New, clock: clock, saved: folder);
        var refused = new HashSet<string>();
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            if (answered.Pack is { Success: false } pack) refused.Add($"{pack} {pack.ResponseToString()}");
        });
        Client.Friend.Sync();
        foreach (var screen in Screens.All.Where(static screen => screen.CanShow && ScreenSamples.Of(screen.Class) is null))
        {
            screen.Show();
            stage.Run(1);
            // Each screen is left for the main menu, so that the next one doesn't open on top of
            // it.
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(refused.Count == 0, string.Join('\n', refused));
        then?.Invoke(stage);
    }

    /// <summary>
    /// Choose has to go through all sections of an owner before AddTo begins: a number picked in
    /// the last section must get its twin in the first one as well.
    /// </summary>
    static void AddWhatNobodyKnows(IEnumerable<Section> document)
    {
        var copied = new HashSet<int>();
        foreach (var (_, _, content) in document) Choose(content, copied);
        foreach (var (_, _, content) in document) AddTo(content, copied);
        foreach (var (_, _, content) in document) Name(content, copied);
    }

    /// <summary>
    /// Goes down through the whole content and adds 100 to whole numbers by these four names, so a
    /// Level of 35 becomes 135. The members are copied to an array first, because they are replaced
    /// during the walk.
    /// </summary>
    static void Raise(JToken content)
    {
        if (content is not JCollection members) return;
        foreach (var member in members.ToArray())
            if (member is JInt && member.Name is "Level" or "VipLevel" or "Rank" or "Rating") content[member.Name!] = member.AsInt() + 100;
            else Raise(member);
    }

    /// <summary>
    /// Hands over one owner's sections at a time, since the same number may occur in several of
    /// them. The change alters the tokens in place, and the same tokens are then written back.
    /// Everything is one transaction, so a failure on the way leaves the file as it was.
    /// </summary>
    static void Change(string folder, Action<IEnumerable<Section>> change)
    {
        // Without pooling the file is really closed at the end, before the stage opens it.
        using var database = new SqliteConnection($"Data Source={folder}/realm.db;Pooling=false");
        database.Open();
        using var all = database.BeginTransaction();
        foreach (var document in Read(database).GroupBy(static section => section.Owner))
        {
            change(document);
            foreach (var (owner, section, content) in document)
            {
                using var write = database.CreateCommand();
                write.CommandText = "UPDATE document SET content = $0 WHERE owner = $1 AND section = $2";
                write.Parameters.AddWithValue("$0", content.ToString());
                write.Parameters.AddWithValue("$1", owner);
                write.Parameters.AddWithValue("$2", section);
                Assert.Equal(1, write.ExecuteNonQuery());
            }
        }
        all.Commit();
    }

    /// <summary>
    /// Reads all rows into a list, so that no reader is open any more when the updates begin.
    /// </summary>
    static List<Section> Read(SqliteConnection database)
    {
        using var query = database.CreateCommand();
        query.CommandText = "SELECT owner, section, content FROM document";
        using var rows = query.ExecuteReader();
        var sections = new List<Section>();
        while (rows.Read()) sections.Add(new(rows.GetInt32(0), rows.GetString(1), JToken.Parse(rows.GetString(2))!));
        return sections;
    }

    /// <summary>Half of what lies by its number somewhere, and always the last.</summary>
    static void Choose(JToken content, HashSet<int> copied)
    {
        if (content is not JCollection members) return;
        foreach (var member in members) Choose(member, copied);
        int[] numbers = [.. NumbersIn(content)];
        // Of 101, 102, 103 and 104 this takes places 0, 2 and 3, thus 101, 103 and 104. Of 1001,
        // 1002 and 1003, which have more elsewhere, it takes only the last.
        copied.UnionWith(numbers.Where((known, place) => place == numbers.Length - 1 || place % 2 == 0 && !HasMoreElsewhere(known)));
    }

    /// <summary>Wherever one of these lies, it lies there by a new number, too: a team's heroes are also the player's.</summary>
    static void AddTo(JToken content, HashSet<int> copied)
    {
        if (content is not JCollection members) return;
        // The inner things come first, so that a copy made below already holds their twins.
        foreach (var member in members) AddTo(member, copied);
        foreach (int known in NumbersIn(content).Where(copied.Contains).ToArray())
        {
            // A copy of its own, as Rename would otherwise change the ID of the known thing too.
            content[Unknown(known)] = content[known].Copy();
            Rename(content[Unknown(known)], known);
        }
    }

    /// <summary>
    /// Only an object whose keys are all numbers counts as a collection by number. A single other
    /// key, or an array, gives nothing, and so does an empty object.
    /// </summary>
    static IEnumerable<int> NumbersIn(JToken content) =>
        content is JObject things && things.Keys.All(static key => int.TryParse(key, out _))
            ? things.Keys.Select(int.Parse).Where(IsFromTables)
            : [];

    /// <summary>Lists, such as teams and ladders, name the new ones in place of those that they resemble.</summary>
    static void Name(JToken content, HashSet<int> copied)
    {
        if (content is not JCollection members) return;
        foreach (var member in members) Name(member, copied);
        if (content is not JArray list) return;
        // Entries are replaced and not added, so a team or a ladder stays as long as it was.
        for (int place = 0; place < list.Count; place++)
            if (list[place].GetInt() is { } known && copied.Contains(known)) list[place] = Unknown(known);
    }

    static void Rename(JToken thing, int known)
    {
        if (thing is not JCollection members) return;
        foreach (var member in members) Rename(member, known);
        // Only an ID equal to the known number changes, at any depth. The fallback of 0 matches
        // nothing, as the known numbers are all above 99.
        if (thing is JObject named && named["ID"].OptInt(0) == known) named["ID"] = Unknown(known);
    }

    /// <summary>Not a place or an index, nor a player's number or a time.</summary>
    static bool IsFromTables(int number) => number is > 99 and < 10_000_000 and not 10001;

    /// <summary>As guilds and residents do. One of them, without the rest, has to do.</summary>
    static bool HasMoreElsewhere(int number) => number is > 1000 and < 2000 || IsResident(number);

    /// <summary>
    /// Residents move up by 3000, so 5003 becomes 8003, and others get a 9 in front, so 101 becomes
    /// 9101. Known numbers have at most seven digits, so the result still fits an int.
    /// </summary>
    static int Unknown(int known) => IsResident(known) ? known + 3000 : int.Parse($"9{known}");
    static bool IsResident(int number) => number is > 5000 and < 6000;

    readonly record struct Section(int Owner, string Name, JToken Content);
}
