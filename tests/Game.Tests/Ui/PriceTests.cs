using System.Text.RegularExpressions;
using Price = (string Place, int Amount);

namespace Game.Tests.Ui;

/// <summary>When prices are red, on every screen and behind each of its tabs.</summary>
public sealed partial class PriceTests : IDisposable
{
    const float Opens = 0.6f, Frame = 0.1f; // seconds
    const int Settles = 3; // frames

    readonly SignedInStage stage = new();
    readonly List<(ItemData Item, int Amount)> owned = [];
    readonly List<string> problems = [];
    int seen;

    public PriceTests()
    {
        foreach (var item in Client.Item) owned.Add((item, item.NowAmount));
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void APriceIsRedExactlyWhileThePlayerHasLess()
    {
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
            ScreenSamples.Open(screen);
            stage.Run(Opens);
            foreach (string tab in Choices.Tabs(screen))
            {
                stage.Run(Frame);
                if (UI.Dialog.CurrentScreen is { } open) Check(open, $"{screen.Class.Name} {tab}");
            }
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        Assert.True(seen > 50, $"only {seen} prices were seen");
    }

    /// <summary>What changes its color for a player who has nothing is a price. One who has just enough sees it as the rich do.</summary>
    void Check(DialogUI screen, string name)
    {
        var (rich, poor) = (PricesOn(screen), With(0));
        var prices = poor.Keys.Where(price => rich.TryGetValue(price, out float red) && red != poor[price]).ToList();
        seen += prices.Count;
        problems.AddRange(prices.Where(price => poor[price] < rich[price]).Select(price => $"{name}: {price} is red for the rich"));
        foreach (var alike in prices.GroupBy(static price => price.Amount))
        {
            var (enough, oneLess) = (With(alike.Key), With(alike.Key - 1));
            problems.AddRange(alike.Where(price => enough.TryGetValue(price, out float red) && red != rich[price])
                .Select(price => $"{name}: {price} is red for who has just enough"));
            problems.AddRange(alike.Where(price => oneLess.TryGetValue(price, out float red) && red != poor[price])
                .Select(price => $"{name}: {price} isn't red for who has one less"));
        }
        foreach (var (item, amount) in owned) item.SetAmount(amount);

        Dictionary<Price, float> With(int amount)
        {
            foreach (var (item, _) in owned) item.SetAmount(amount);
            screen.SetData();
            for (int frames = 0; frames < Settles; frames++) World.Current.Step(Frame);
            SignedInStage.AwaitReplies();
            return PricesOn(screen);
        }
    }

    /// <summary>How red each text is that ends with a number, as "3/5" does.</summary>
    static Dictionary<Price, float> PricesOn(DialogUI screen)
    {
        Dictionary<Price, float> found = [];
        foreach (var label in StaleScreens.PartsOf<Label>(screen))
            if (LastNumber().Match(label.Text) is { Success: true } number
                && int.TryParse(number.Groups[1].Value.Replace(",", ""), out int amount))
                found[(label.Node.Path, amount)] = RednessOf(label);
        return found;
    }

    static float RednessOf(Label label)
    {
        var color = Color.TryParse(ColorTag().Match(label.Text).Groups[1].Value, out var own) ? own : label.Color;
        return color.R - (color.G + color.B) / 2;
    }

    [GeneratedRegex(@"(\d[\d,]*)\D*$")] private static partial Regex LastNumber();
    [GeneratedRegex("<color=\"?(#[0-9A-Fa-f]+)")] private static partial Regex ColorTag();
}
