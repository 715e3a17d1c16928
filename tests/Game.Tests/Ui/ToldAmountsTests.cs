using System.Text.RegularExpressions;
using Game.Tests.Features;
using Game.Tests.Items;
using Game.Tests.Scene;
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>
/// What a press takes from the player has been named before, and what it brings is told, to the last coin; what it brings for 元宝 has been
/// named before, too, unless lots decide. Whoever has one coin less is told so by the game, which offers more of them, and not by the
/// realm, which can only refuse.
/// </summary>
[Long]
public sealed partial class ToldAmountsTests : IDisposable
{
    const int Several = 6, MostQuestions = 3, MostPrices = 4; // longer rows of goods are chosen, as those to be dissolved
    const string FindsAll = "/Findable/All"; // each row above it tells what it brings
    const string RingsTellInTheCity = "what a ring brings is shown in the city, whenever it ends";

    static readonly Dictionary<Type, string> exceptions = new()
    {
        [typeof(ArtifactInheritConfirmDialog)] = "the price stands on the dialog before it",
        [typeof(DevoteItemDialog)] = RingsTellInTheCity,
        [typeof(GameCenterBoard)] = "leads to another hall",
        [typeof(MoneyTreeContinueDialog)] = "gold falls from the tree behind it, shake by shake",
        [typeof(PauseDialog)] = "only a battle opens it",
        [typeof(PlayerInfoDialog)] = "one of its buttons signs out",
        [typeof(RingTaskDialog)] = RingsTellInTheCity,
        [typeof(RingTaskFinishNowDialog)] = RingsTellInTheCity,
        [typeof(SellGoldItemDialog)] = "the sample offers more than the player has",
    };

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    string? refusal;

    public void Dispose() => stage.Dispose();

    [Fact]
    [Logs("No damage is counted")] // a sample shows the result of a fight that nobody fought
    public void WhatAPressTakesAndBringsIsToldToTheLastCoin()
    {
        List<string> untold = [];
        int changes = 0;
        TaskShortcuts.MakeYesterday();
        stage.Run();
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            if (answered.Pack is { Success: false, NotShowWating: false, IsUnasked: false } pack) refusal = pack.RetCode.Desc;
        });
        HashSet<string> known = [];
        foreach (var situation in Screens.All.Where(static screen => screen.Layer == UI.Dialog && !exceptions.ContainsKey(screen.Class))
            .SelectMany(screen => Situation.All(screen, stage)))
            foreach (string path in Open(situation).Keys.ToList())
            {
                if (path.EndsWith(FindsAll)) continue;
                if (Open(situation).GetValueOrDefault(path) is not { } button) continue;
                if (!known.Add($"{path} {string.Join(' ', Numbers())}")) continue; // with other numbers it may do something else
                var before = Holdings();
                var (named, told, drawn) = Press(button);
                List<(ItemData Item, int Amount)> prices = [];
                var rest = ChangesSince(before, drawn);
                bool isForGems = rest.Exists(static held => held.Item == Client.Me.Gem.Data && held.Change < 0);
                foreach (var (what, item, change) in rest)
                {
                    changes++;
                    bool isTold = (change < 0 || isForGems ? named : told).Contains(Math.Abs(change));
                    if (!isTold) untold.Add($"{situation}: {path}: {change} {what}");
                    if (change < 0 && item is not null) prices.Add((item, -change));
                }
                foreach (var (item, price) in prices.Take(MostPrices))
                    if (WhyRefused(situation, path, item.ID, price - 1) is { } reason)
                        untold.Add($"{situation}: {path}: who has {price - 1} {item.Name} only hears \"{reason}\" from the realm");
            }
        Assert.True(untold.Count == 0, string.Join('\n', untold));
        Assert.True(changes > 150, $"only {changes} changes were seen");
    }

    /// <summary>Presses again with so much of an item.</summary>
    string? WhyRefused(Situation situation, string path, int item, int amount)
    {
        int owned = Purse.Of(item);
        Purse.Set(item, amount);
        var button = Open(situation).GetValueOrDefault(path);
        refusal = null;
        if (button is not null) Press(button);
        Purse.Set(item, owned);
        return refusal;
    }

    /// <summary>
    /// Agrees to whatever is asked. Gives the numbers that were seen until then, those until the answer is shown, and what was drawn by
    /// lot, which nobody can name before.
    /// </summary>
    (HashSet<int> Named, HashSet<int> Told, Dictionary<string, int> Drawn) Press(Button button)
    {
        var named = Numbers();
        stage.Press(button.Node);
        for (int questions = 0; questions < MostQuestions && NoticeTip.IsAsking; questions++)
        {
            named.UnionWith(Numbers());
            stage.Press("Ok");
        }
        HashSet<int> told = [.. named, .. Numbers()];
        var drawn = DrawnLots.Read(stage);
        stage.Run(1.5f);
        told.UnionWith(Numbers());
        PressTests.AnswerQuestions();
        Client.Scene.GiveUp(); // or a treasure to which this press leads would be dug out during another one
        return (named, told, drawn);
    }

    /// <summary>
    /// Opens it and chooses several of whatever can be chosen there. Gives the buttons that do something, by their paths; where several are
    /// called alike, the later ones have a number.
    /// </summary>
    Dictionary<string, Button> Open(Situation situation)
    {
        if (!situation.Open(stage)) return [];
        var open = UI.Dialog.CurrentScreen!;
        foreach (var chooser in StaleScreens.PartsOf<AmountChooser>(open)) chooser.Step(Several);
        foreach (var goods in StaleScreens.PartsOf<AmountChoiceItem>(open))
            for (int i = 0; i < Several; i++) goods.AddButton();
        stage.Run(0.6f);
        return StaleScreens.PartsOf<Button>(open)
            .Where(static button => button.Usable && PressTests.LeadsOn(button) && !PressTests.IsGrey(button.Node))
            .GroupBy(static button => button.Node.Path)
            .SelectMany(static alike => alike.Select((button, i) => (Path: i == 0 ? alike.Key : $"{alike.Key} {i + 1}", Button: button)))
            .ToDictionary(static row => row.Path, static row => row.Button);
    }

    static Dictionary<(string Name, ItemData? Item), int> Holdings()
    {
        var held = new Dictionary<(string, ItemData?), int>
        {
            [("体力", null)] = Client.Me.Stamina.NowValue, [("经验", null)] = Client.Me.Level.advancedExp,
        };
        foreach (var item in Client.Item) held[(item.Name, item)] = item.NowAmount;
        return held;
    }

    /// <summary>What has come and gone besides what lots have shown to come.</summary>
    static List<(string Name, ItemData? Item, int Change)> ChangesSince(Dictionary<(string, ItemData?), int> before,
        Dictionary<string, int> drawn) =>
    [
        .. from held in Holdings()
           let isStack = held.Key.Item is { MyInfo: not null } // and no equipment, which lots bring as well
           let change = held.Value - before[held.Key] - (isStack ? drawn.GetValueOrDefault(held.Key.Name) : 0)
           where change != 0
           select (held.Key.Name, held.Key.Item, change),
    ];

    static HashSet<int> Numbers() =>
    [
        .. Studio.Find<Label>(UI.Ins.Node).SelectMany(static label => Number().Matches(Tag().Replace(label.Text, "")))
            .Select(static match => int.TryParse(match.Value.Replace(",", ""), out int number) ? number : 0),
    ];

    [GeneratedRegex(@"\d[\d,]*")] private static partial Regex Number();
    [GeneratedRegex("<[^>]*>")] private static partial Regex Tag();
}
