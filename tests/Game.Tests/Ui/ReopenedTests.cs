using System.Reflection;
using System.Text.RegularExpressions;
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>
/// Whatever a screen has shown before, it looks and acts as if it had been opened with its new data alone: a dialog that was hidden, some
/// of which stay loaded, and a tip that is still there.
/// </summary>
public sealed partial class ReopenedTests : IDisposable
{
    const float Opens = 0.5f, Stays = 4; // seconds: what is still there then doesn't close by itself
    const int Told = 4;

    /// <summary>Screens on which no other data can be told from the sample's.</summary>
    static readonly Dictionary<Type, string> exceptions = new()
    {
        [typeof(EnchantHeroDialog)] = "always offers the same heroes",
        [typeof(FocusFingerTip)] = "a mark without words",
        [typeof(FragFuseDialog)] = "there is one kind of fragments",
        [typeof(GameNotice)] = "shows what the server says",
        [typeof(GetHeroBoard)] = "a film before each newcomer",
        [typeof(GetMountBoard)] = "a film before each newcomer",
        [typeof(GetPetBoard)] = "a film before each newcomer",
        [typeof(GoToDialog)] = "sets out on a journey",
        [typeof(GoldContinueDialog)] = "always asks the same",
        [typeof(HelpFingerTip)] = "a mark without words",
        [typeof(LanternFilm)] = "always shows the same",
        [typeof(LoadingCloud)] = "a cloud without words",
        [typeof(MsgTip)] = "several climb one above the other",
        [typeof(PetAmuletBagDialog)] = "only differs in what follows",
        [typeof(PetEquipedDetailDialog)] = "one pet wears something",
        [typeof(PetEquipmentDialog)] = "only differs in what follows",
        [typeof(PetHatchImmediatelyDialog)] = "always asks the same",
        [typeof(PetSelectDialog)] = "only differs in what follows",
        [typeof(PinnacleArenaBattleDetailDialog)] = "only a whole match can be told",
        [typeof(QRCodeDialog)] = "a picture without words",
        [typeof(RegisterUI)] = "opens empty",
        [typeof(SameScreenTip)] = "only differs in what follows",
        [typeof(TreasureMapAnimTip)] = "digs on",
        [typeof(TypingTip)] = "shows what is being typed",
    };

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly List<string> asked = [], problems = [];
    bool refuses; // so that no press changes anything for the next one

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NothingStaysOfWhatAScreenHasShownBefore()
    {
        _ = new Refusals(pack => refuses && Note(pack));
        foreach (var screen in Screens.All.Where(static screen => TakesData(screen) && !exceptions.ContainsKey(screen.Class)))
            if (OtherData.Openings.TryGetValue(screen.Class, out var other)) Check(screen, () => ScreenSamples.Open(screen), other);
            else problems.Add($"{screen.Class.Name} takes data: OtherData needs a row that shows it others than its sample does");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    static bool TakesData(Screen screen) => !screen.CanShow && ScreenSamples.Of(screen.Class) is not null
        && screen.Class.GetMember("Show", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy).Length > 0;

    void Check(Screen screen, Action sample, Action other)
    {
        Leave(screen); // a press on another may have shown it
        var (usual, unusual) = (LookAlone(screen, sample), LookAlone(screen, other));
        if (usual.SetEquals(unusual)) problems.Add($"{screen.Class.Name} looks the same with both data");
        ShowBefore(screen, other);
        Compare(screen, sample, usual);
        GoHome(screen);
        Compare(screen, other, unusual);
        Leave(screen);
        if (screen.Layer != UI.Dialog) return;
        Begin(screen, sample);
        string[] buttons = [.. MainButtons(screen).Select(PlaceOf).Distinct()];
        Leave(screen);
        foreach (string button in buttons) Compare(screen, sample, other, button);
    }

    /// <summary>Opens it after other data. What looks different then may also do so each time.</summary>
    void Compare(Screen screen, Action open, HashSet<string> alone)
    {
        Begin(screen, open);
        var shown = ShownLater(screen);
        if (shown.SetEquals(alone)) return;
        Leave(screen);
        var again = LookAlone(screen, open);
        var moving = again.Except(alone).Concat(alone.Except(again)).Select(PlaceIn).ToHashSet();
        problems.AddRange(again.Except(shown).Where(line => !moving.Contains(PlaceIn(line))).Take(Told)
            .Select(line => $"{screen.Class.Name}, opened again, doesn't show {line}"));
        problems.AddRange(shown.Except(again).Where(line => !moving.Contains(PlaceIn(line))).Take(Told)
            .Select(line => $"{screen.Class.Name}, opened again, still shows {line}"));
    }

    void Compare(Screen screen, Action sample, Action other, string button)
    {
        string alone = Press(screen, sample, button);
        ShowBefore(screen, other);
        string done = Press(screen, sample, button);
        if (done != alone && done != Press(screen, sample, button))
            problems.Add($"{screen.Class.Name}, opened again: {button} does {done}, not {alone}");
    }

    HashSet<string> LookAlone(Screen screen, Action open)
    {
        Begin(screen, open);
        var shown = ShownLater(screen);
        Leave(screen);
        return shown;
    }

    /// <summary>What waits for its turn comes when somebody has answered the first.</summary>
    static void Begin(Screen screen, Action open)
    {
        var before = Shown(screen);
        RollTheSame();
        open();
        Pass(Opens);
        if (before.Count > 0 && Shown(screen).SetEquals(before)) MainButtons(screen).FirstOrDefault()?.Click();
    }

    // What a sample or a screen draws by chance is the same each time, or one more number of it would seem to have stayed.
    static void RollTheSame()
    {
        Luck.Begin(Luck.Of());
        FreshStart.SeedFights(Luck.Of());
    }

    static HashSet<string> ShownLater(Screen screen)
    {
        Pass(Stays);
        return Shown(screen);
    }

    /// <summary>Gives what it asks the realm for, what it says and where it leads.</summary>
    string Press(Screen screen, Action open, string place)
    {
        Begin(screen, open);
        var toast = UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text);
        toast?.labTipText.Text = "";
        asked.Clear();
        refuses = true;
        MainButtons(screen).FirstOrDefault(button => PlaceOf(button) == place)?.Click();
        Pass(0.3f);
        refuses = false;
        string said = toast?.labTipText.Text ?? "";
        string question = NoticeTip.IsAsking ? UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!.labText.Text : "";
        string done = $"{string.Join(' ', asked)} \"{said}{question}\" {UI.Dialog.CurrentDialog}";
        Leave(screen);
        return done;
    }

    bool Note(PackItem pack)
    {
        if (pack.NotShowWating || pack.IsUnasked) return false;
        asked.Add($"{pack.M}.{pack.A}{pack.P}");
        return true;
    }

    void ShowBefore(Screen screen, Action other)
    {
        other();
        Pass(Opens);
        GoHome(screen);
    }

    /// <summary>Some dialogs stay loaded then.</summary>
    void GoHome(Screen screen)
    {
        if (screen.Layer == UI.Dialog) stage.GoHome();
    }

    void Leave(Screen screen)
    {
        PressTests.AnswerQuestions();
        if (screen.Layer != UI.Dialog) screen.Layer.GetBaseUI(screen.Info.Type)?.CloseScreen();
        stage.GoHome();
        screen.Layer.ClearUI(screen.Info); // what stays loaded
        UI.Dialog.ResetData(); // and what is remembered of it
        Pass(0.1f);
    }

    static void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += Time.LongestFrame)
        {
            World.Current.Step(Time.LongestFrame);
            SignedInStage.AwaitReplies();
        }
    }

    static IEnumerable<Button> MainButtons(Screen screen) =>
        Choices.All<Button>(screen).Where(static button => button.Usable && PressTests.LeadsOn(button));

    static HashSet<string> Shown(Screen screen) => [.. Choices.All<Visual>(screen).Where(IsSteady).Select(Describe)];

    static bool IsSteady(Visual part) => part.Color.A > 0 && part.Node.Get<ChooseBGRandom>() is null;

    static string Describe(Visual part) => $"{PlaceOf(part)}|{part switch
    {
        Label label => StaleScreens.WithoutTimes(label.Text),
        Picture picture => $"{picture.Path}",
        _ => "",
    }}{(PressTests.IsGrey(part.Node) ? " (grey)" : "")}";

    static string PlaceIn(string line) => line[..line.IndexOf('|')];

    /// <summary>Its path below the layer, of which there is one for each dialog that lies over another.</summary>
    static string PlaceOf(Component part) => Layer().Replace(part.Node.Path, "");

    [GeneratedRegex(@"^UI/\w+/(\d+/)?")] private static partial Regex Layer();
}
