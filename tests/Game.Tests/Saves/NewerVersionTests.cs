using Game.Tests.Core;
using Game.Tests.Ui;
using GameUI;
using Microsoft.Data.Sqlite;
using OrvPlugin.Data.Json;

namespace Game.Tests.Saves;

public sealed class NewerVersionTests
{
    const int Player = 10001;

    /// <summary>Whoever goes back to an earlier version has heroes, goods and deeds of which its tables know nothing.</summary>
    [Fact]
    [Logs("not exist", "Can not find hero")]
    public void WhatTheTablesDontKnowStopsNoScreen()
    {
        string folder = SavedGame.Unpack(30);
        AddWhatNobodyKnows(folder);
        using var stage = new SignedInStage(Account.New, clock: new TestClock { Time = SavedGame.NextMorning(30) }, saved: folder);
        foreach (var screen in Screens.All.Where(static screen => screen.CanShow && ScreenSamples.Of(screen.Class) is null))
        {
            screen.Show();
            stage.Run(1);
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        }
    }

    static void AddWhatNobodyKnows(string folder)
    {
        using var database = new SqliteConnection($"Data Source={folder}/realm.db;Pooling=false");
        database.Open();
        foreach (var (section, content) in Read(database))
        {
            AddTo(content);
            using var change = database.CreateCommand();
            change.CommandText = $"UPDATE document SET content = $0 WHERE owner = {Player} AND section = $1";
            change.Parameters.AddWithValue("$0", content.ToString());
            change.Parameters.AddWithValue("$1", section);
            Assert.Equal(1, change.ExecuteNonQuery());
        }
    }

    static List<(string Section, JToken Content)> Read(SqliteConnection database)
    {
        using var query = database.CreateCommand();
        query.CommandText = $"SELECT section, content FROM document WHERE owner = {Player}";
        using var rows = query.ExecuteReader();
        var sections = new List<(string, JToken)>();
        while (rows.Read()) sections.Add((rows.GetString(0), JToken.Parse(rows.GetString(1))!));
        return sections;
    }

    /// <summary>Wherever things lie by their numbers, one more lies there by a new one.</summary>
    static void AddTo(JToken content)
    {
        if (content is not JCollection members) return;
        foreach (var member in members) AddTo(member);
        if (content is not JObject things || things.FirstOrDefault()?.Name is not { Length: > 2 } known) return;
        if (!things.Keys.All(static key => key.All(char.IsAsciiDigit)) || int.Parse(known) is > 5000 and < 6000) return; // residents stay
        things["9" + known] = things[known].Copy();
        Rename(things["9" + known], int.Parse(known));
    }

    static void Rename(JToken thing, int known)
    {
        if (thing is not JCollection members) return;
        foreach (var member in members) Rename(member, known);
        if (thing is JObject named && named["ID"].OptInt(0) == known) named["ID"] = int.Parse($"9{known}");
    }
}
