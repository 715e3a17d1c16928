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
            foreach (var (tab, marks) in Tabs(screen).ConvertAll(tab => (tab.Node.Name, MarksOf(tab, screen))))
            {
                var below = seen.Where(sight => marks.Exists(mark => IsBelow(sight.Key, mark))).ToList();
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

    static List<Toggle> Tabs(Screen screen) => [.. Choices.All<Toggle>(screen).Where(tab => MarksOf(tab, screen).Count > 0)];

    /// <summary>What lights a tab: the mark of its dot, or on a hero's board those of all that can be raised on its page.</summary>
    static List<NotifyMark> MarksOf(Toggle tab, Screen screen) =>
    [
        .. tab.Node.AllBelow<CommonRedPoint>(withInactive: false).Select(MarkOf).OfType<NotifyMark>().Take(1),
        .. Choices.All<CharacterBoardRedPointMng>(screen)
            .SelectMany(static dots => dots.GetPrivateField<(Picture Dot, NotifyMark[] Marks)[]>("followed")!)
            .Where(page => page.Dot.Node.Parent == tab.Node).SelectMany(static page => page.Marks),
    ];

    static NotifyMark? MarkOf(CommonRedPoint dot) => dot.GetPrivateField<NotifyMark>("mark");

    /// <summary>Those of the dots outside of the tabs, and of all entries, also those that a list has no room to show.</summary>
    static IEnumerable<NotifyMark> MarksOn(Screen screen)
    {
        var dotsOfTabs = Tabs(screen).SelectMany(static tab => tab.Node.AllBelow<CommonRedPoint>());
        var dots = Choices.All<CommonRedPoint>(screen).Except(dotsOfTabs);
        object?[] entries =
        [
            .. Choices.All<LoopListContent>(screen).SelectMany(static list => list.GetPrivateField<IList>("dataList")!.Cast<object?>()),
            .. Choices.All<DispatchItem>(screen).Select(static errand => errand.info),
            .. Choices.All<TalentListItem>(screen).Select(static talent => talent.Info),
        ];
        return dots.Select(MarkOf).Concat(entries.Select(MarkOfEntry)).OfType<NotifyMark>();
    }

    static NotifyMark? MarkOfEntry(object? entry) => entry?.GetType().GetProperty("NotifyMark")?.GetValue(entry) as NotifyMark;

    static bool IsBelow(NotifyMark mark, NotifyMark? above) =>
        mark == above || mark.ParentMark is { } parent && IsBelow(parent, above);
}
