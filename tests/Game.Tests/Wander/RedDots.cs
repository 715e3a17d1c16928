namespace Game.Tests.Wander;

/// <summary>
/// Goes after the red dots of the main screen: presses all that bears one on the screen to which it leads, until none is left there or
/// everything was pressed often enough.
/// </summary>
sealed class RedDots(WanderedGame game)
{
    const int MostPresses = 300, MostOfAKind = 20, WalkSeconds = 60, Patience = 6, MostEscapes = 30, StepsTold = 8;

    readonly Dictionary<string, Thing> things = [];
    readonly List<string> steps = [];
    int trades; // changes of what the player owns

    /// <summary>The dots that lead nowhere, don't go out, or come only with a login; with the steps that led there.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Follows each dot, also those that are lit meanwhile.</summary>
    public void FollowAll()
    {
        GoHome();
        Client.EventMgr.AddListener(EventEnum.Item_AmountChange, (_, _) => trades++);
        var followed = new HashSet<string>();
        while (Marked().Find(entry => followed.Add(entry.Name)) is { } entry) Follow(entry);
        foreach (var (name, thing) in things)
            if (thing is { HasWorked: false, DeadEnds: > 1 })
                Faults.Add($"{name} has a dot, but nothing has on the screen that it opens:{thing.WayThere}");
    }

    /// <summary>The same dots have to be lit after a login, before any screen was opened.</summary>
    public void CompareWithLogin(string occasion)
    {
        GoHome();
        string[] before = Names();
        game.SignOut();
        game.SignIn();
        game.Settle();
        game.NoticeTime();
        string[] after = Names();
        foreach (string name in before.Except(after)) Faults.Add($"{name} is lit after {occasion}, but no more after a login");
        foreach (string name in after.Except(before)) Faults.Add($"{name} is dark after {occasion}, but lit after a login");

        // With the number of those right below, which say what is lit for different reasons.
        static string[] Names() => [.. Marked().Select(static entry => $"{entry.Name} ({entry.Get<MainEntry>()?.Mark?.SubNotifyCount})")];
    }

    void Follow(Node entry)
    {
        string name = entry.Name;
        steps.Clear();
        steps.Add($"{name}:");
        game.Press(entry.Rect!.OnScreen.Center);
        for (int i = 0; i < WalkSeconds && WanderedGame.IsHome; i++) game.Run(1); // some lead the player through the city first
        game.Run(1);
        string screen = Screen;
        bool isExplained = false;
        for (int presses = 0, waits = 0; presses < MostPresses && waits < Patience && !WanderedGame.IsHome;)
        {
            var marked = Marked();
            isExplained = marked.Count > 0;
            if (marked.Where(thing => KindOf(thing).Presses < MostOfAKind).MinBy(thing => KindOf(thing).Presses) is { } next)
            {
                Press(next);
                (presses, waits) = (presses + 1, 0);
            }
            else if (Screen != screen) game.Strike(Key.Escape);
            else if (isExplained) break;
            else
            {
                game.Run(1); // something may only be on its way
                waits++;
            }
        }
        GoHome();
        if (!isExplained && Marked().Exists(lit => lit.Name == name))
            Faults.Add($"{name} is lit, but nothing is on its screen:{LastSteps}");
    }

    void GoHome()
    {
        for (int i = 0; i < MostEscapes && !Places.InReach().Exists(static node => node.Get<MainEntry>() is not null); i++)
            if (WanderedGame.IsHome || Places.InReach().Count == 0) game.Run(5); // a film is shown, or new features fly in
            else game.Strike(Key.Escape);
        game.NoticeTime();
    }

    void Press(Node node)
    {
        var (kind, name, screen, marked, before) = (KindOf(node), Places.NameOf(node), Screen, Count(node), trades);
        kind.Presses++;
        game.Press(node.Rect!.OnScreen.Center);
        game.Run(0.7f);
        if (Places.InReach().Find(static one => one.Path.EndsWith("NoticeTip/Board/Buttons/Ok", StringComparison.Ordinal)) is { } ok)
            game.Press(ok.Rect!.OnScreen.Center);
        bool opens = Screen != screen, leadsOn = opens && (Marked().Count > 0 || UI.Dialog.CurrentMenu == UIType.Menu_FightPrepare);
        for (int i = 0; i < Patience && !leadsOn && Screen.StartsWith($"{screen} >", StringComparison.Ordinal); i++)
            game.Strike(Key.Escape);
        bool works = leadsOn || trades > before || Screen == screen && Count(node) < marked;
        steps.Add($"  {name} {Places.WordsOn(node)}{(leadsOn ? $" > {Screen}" : works ? " !" : "")}");
        kind.HasWorked |= works;
        if (opens && !works) (kind.DeadEnds, kind.WayThere) = (kind.DeadEnds + 1, LastSteps);
    }

    string LastSteps => string.Concat(steps.TakeLast(StepsTold).Select(static step => $"\n  {step}"));

    static string Screen => $"{UI.Dialog.CurrentStack}";

    static int Count(Node node)
    {
        string name = Places.NameOf(node);
        return Marked().Count(other => Places.NameOf(other) == name);
    }

    Thing KindOf(Node node)
    {
        string name = Places.NameOf(node);
        if (!things.TryGetValue(name, out var thing)) things[name] = thing = new();
        return thing;
    }

    /// <summary>All that can be pressed now and bears a dot, or rays if it is a box.</summary>
    static List<Node> Marked()
    {
        var dots = Working<Picture>().Where(static dot => dot.Color.A > 0 && $"{dot.Path}" == "ui/red-dot").Select(static dot => dot.Node);
        var boxes = Working<BarBox>().Where(static box => box.goOpenEffect.Active).Select(static box => box.goOpenEffect);
        var reach = Places.InReach();
        return [.. dots.Concat(boxes).Select(BearerOf).OfType<Node>().Where(reach.Contains).Distinct()];
    }

    static Node? BearerOf(Node dot)
    {
        for (var node = dot.Parent; node is not null && node.Get<ScrollView>() is null; node = node.Parent)
        {
            var parts = new List<Component>();
            node.GetAllBelow(parts, withInactive: false);
            if (parts.Find(Places.CanBePressed) is { } part) return part.Node;
        }
        return null;
    }

    static IEnumerable<T> Working<T>() where T : Component
    {
        var parts = new List<T>();
        World.Current.Kept.GetAllBelow(parts, withInactive: false);
        return parts.Where(static part => part.IsWorking);
    }

    sealed class Thing
    {
        public int Presses, DeadEnds;
        public bool HasWorked;
        public string WayThere = "";
    }
}
