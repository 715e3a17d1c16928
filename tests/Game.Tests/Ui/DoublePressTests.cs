using Game.Tests.Items;
using Game.Tests.Scene;
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>
/// Whoever presses twice, even if not quickly, finds open what the first press has opened, and has done nothing there. Where the button
/// stays, a quick second press does nothing either.
/// </summary>
[Long]
public sealed class DoublePressTests : IDisposable
{
    const int Held = 6, Between = 21; // frames: the second press comes 0.45 seconds after the first
    const int Settled = 45, Quick = 8; // frames, too

    // Another hall, what only a battle opens, and what signs out.
    static readonly Type[] elsewhere =
        [typeof(GameCenterBoard), typeof(PauseDialog), typeof(PinnacleArenaResultBoard), typeof(PlayerInfoDialog)];

    static readonly Dictionary<Type, string> exempt = new()
    {
        [typeof(GoldDialog)] = "each press forges once more",
        [typeof(CulturePetBoard)] = "each press feeds one potion more",
        [typeof(StoreBoard)] = "the arrows lead on from shop to shop",
        [typeof(SellGoldItemDialog)] = "the sample offers more than the player has",
        [typeof(ArenaVictoryBoard)] = "nobody has fought for the sample",
        [typeof(RaidVictoryBoard)] = "nor for this one",
    };

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly QuickHand hand;
    readonly List<string> asked = [], problems = [];

    public DoublePressTests() => hand = new(stage.Step);

    static string Open => $"{UI.Dialog.CurrentStack} {NoticeTip.IsAsking}";

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheSecondOfTwoPressesDoesNothingOnWhatTheFirstHasOpened()
    {
        NoteWhatIsAsked();
        int opened = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class)))
        {
            foreach (string path in Show(screen).Select(static button => button.Node.Path).Distinct().ToList())
                if (Show(screen).Find(button => button.Node.Path == path) is { } button && PressTwice(button)) opened++;
        }
        Assert.True(opened > 100, $"only {opened} buttons have opened anything");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>Where a button stays after it has done something, and its words are the same.</summary>
    [Fact]
    public void TheSecondOfTwoPressesNeitherPaysAgainNorHitsTheNextEntry()
    {
        foreach (var buff in ModBoss.GetBuffList()) Purse.Set(buff.ID, 0); // so that there is room for more
        NoteWhatIsAsked();
        int paid = 0;
        var screens = Screens.All.Where(static screen =>
            screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class) && !exempt.ContainsKey(screen.Class));
        foreach (var situation in screens.SelectMany(screen => Situation.BehindTabs(screen, stage)))
        {
            foreach (string path in Show(situation).Select(static button => button.Node.Path).Distinct().ToList())
                if (Show(situation).Find(button => button.Node.Path == path) is { } button && Costs(button)) paid++;
        }
        Assert.True(paid > 3, $"only {paid} buttons have cost anything");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    void NoteWhatIsAsked() => Client.EventMgr.AddSysListener((PackSent sent) =>
    {
        if (sent.Pack is { IsUnasked: false, NotShowWating: false }) asked.Add($"{sent.Pack.M}.{sent.Pack.A} {sent.Pack.P}");
    });

    List<Button> Show(Screen screen) => Show(screen, () =>
    {
        stage.GoHome();
        ScreenSamples.Open(screen);
    });

    List<Button> Show(Situation situation) => Show(situation.Screen, () => situation.Open(stage));

    List<Button> Show(Screen screen, Action open)
    {
        PressTests.AnswerQuestions();
        open();
        hand.Play(10, Time.LongestFrame); // until it has opened, and its buttons count
        return [.. Choices.All<Button>(screen).Where(static button => button.Usable && button.Get<Picture>() is not null)];
    }

    /// <summary>
    /// Presses twice, and then again, since only then there may be something to lose. Says whether that has cost anything.
    /// </summary>
    bool Costs(Button button)
    {
        var (path, place) = (button.Node.Path, button.Node.Rect!.OnScreen.Center);
        var atFirst = Amounts();
        for (int times = 0; times < 2; times++)
        {
            asked.Clear();
            hand.Click(place);
            hand.Play(Quick);
            var (before, first) = (Amounts(), asked.ToList());
            if (first.Count == 0 || World.Current.Get<UiSystem>().VisualAt(place)?.Node.GetAbove<Button>() != button) break;
            asked.Clear();
            hand.Click(place);
            hand.Play(Settled);
            string[] lost = [.. Losses(before)];
            bool hitsNext = asked.Exists(now => first.Exists(then => now != then && now.Split(' ')[0] == then.Split(' ')[0]));
            string seen = $"{string.Join(' ', asked)} {string.Join(' ', lost)}".ReplaceLineEndings("");
            if (lost.Length > 0 || hitsNext) problems.Add($"{path}: {seen}");
        }
        return Losses(atFirst).Any();

        static List<(ItemData Item, int Amount)> Amounts()
        {
            List<ItemData> items = [.. Client.Item];
            return items.ConvertAll(static item => (item, item.NowAmount));
        }

        static IEnumerable<string> Losses(List<(ItemData Item, int Amount)> before) =>
            from held in before where held.Item.NowAmount < held.Amount select $"{held.Amount - held.Item.NowAmount} {held.Item.Name}";
    }

    /// <summary>Says whether the first press has opened anything, or has led back to the city.</summary>
    bool PressTwice(Button button)
    {
        var (path, place) = (button.Node.Path, button.Node.Rect!.OnScreen.Center);
        var (before, depth) = (Open, UI.Dialog.CurrentStack.DialogList.Count);
        hand.Do(new Touch(place, PointerButton.Left, IsDown: true));
        hand.Play(Held);
        hand.Do(new Touch(place, PointerButton.Left));
        hand.Play(Between);
        string first = Open;
        bool isClosing = UI.Dialog.CurrentStack.DialogList.Count < depth; // of several windows, quick presses may close more
        if (first == before || isClosing && !MainUI.IsBare) return false;
        asked.Clear();
        hand.Click(place);
        hand.Play(2); // later on, more may open by itself
        if (Open != first || asked.Count > 0) problems.Add($"{path}: {first}, then {Open} {string.Join(' ', asked)}");
        return true;
    }
}
