using System.Collections;
using Vexa;

namespace Game.Tests.Ui;

/// <summary>A tab's red dot speaks of what lies behind that tab, not behind its neighbour, whether it is lit now or another day.</summary>
public sealed class TabDotTests : IDisposable
{
    const float Opens = 0.7f; // seconds

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatLightsATabLiesBehindIt()
    {
        var compared = new List<string>();
        var problems = new List<string>();
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            ScreenSamples.Open(screen);
            stage.Run(Opens);
            var seen = LookBehindTabs(screen).ToLookup(static sight => sight.Mark, static sight => sight.Tab);
            foreach (var (tab, mark) in Tabs(screen).Select(static tab => (tab.Node.Name, MarkOf(tab))))
            {
                var below = seen.Where(sight => IsBelow(sight.Key, mark)).ToList();
                if (below.Count > 0) compared.Add($"{screen.Class.Name} {tab}");
                if (below.Find(sight => !sight.Contains(tab)) is { } other)
                    problems.Add($"{screen.Class.Name}: {tab} has the dot of what lies behind {string.Join(", ", other.Distinct())}");
            }
            UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        Assert.True(compared.Count > 20, $"only {string.Join(", ", compared)}");
    }

    /// <summary>What can be marked on a screen, each with the tabs that are on meanwhile.</summary>
    IEnumerable<(NotifyMark Mark, string Tab)> LookBehindTabs(Screen screen)
    {
        foreach (string name in Tabs(screen).ConvertAll(static tab => tab.Node.Name))
        {
            Tabs(screen).Find(tab => tab.Node.Name == name)?.Click();
            stage.Run(Opens);
            foreach (var tab in Tabs(screen).FindAll(static tab => tab.On))
                foreach (var mark in MarksOn(screen)) yield return (mark, tab.Node.Name);
        }
    }

    static List<Toggle> Tabs(Screen screen) => [.. Choices.All<Toggle>(screen).Where(static tab => MarkOf(tab) is not null)];

    static NotifyMark? MarkOf(Toggle tab) => tab.Node.AllBelow<CommonRedPoint>(withInactive: false).Select(MarkOf).FirstOrDefault();
    static NotifyMark? MarkOf(CommonRedPoint dot) => dot.GetPrivateField<NotifyMark>("mark");

    static IEnumerable<NotifyMark> MarksOn(Screen screen)
    {
        var rows = Choices.All<LoopListContent>(screen).SelectMany(static list => list.GetPrivateField<IList>("dataList")!.Cast<object?>());
        return Choices.All<CommonRedPoint>(screen).Select(MarkOf)
            .Concat(rows.Select(static row => row?.GetType().GetProperty("NotifyMark")?.GetValue(row) as NotifyMark))
            .OfType<NotifyMark>();
    }

    static bool IsBelow(NotifyMark mark, NotifyMark? above) =>
        mark.ParentMark is { } parent && (parent == above || IsBelow(parent, above));
}
