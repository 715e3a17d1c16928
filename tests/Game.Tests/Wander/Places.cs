using System.Text.RegularExpressions;

namespace Game.Tests.Wander;

/// <summary>
/// What the wanderer has found to press, how often they have been there, and the shortest way from the city that they know. Things of a
/// kind, such as the rows of a list, are one place, and so is what many screens share.
/// </summary>
sealed partial class Places(Random random)
{
    static readonly string[] shared = ["Frame/", "/Chips/", "CloseButton", "DialogBackGround", "RuleWindow/"];

    // Each of them leads to something new, however often it was pressed.
    static readonly string[] adventures =
        ["挑战", "挑 战", "开始战斗", "开始挑战", "登台挑战", "迎战", "应战", "再战", "继续战斗", "进入", "开始游戏", "下一关", "继续", "出征"];

    readonly Dictionary<string, int> visits = [];
    readonly Dictionary<string, Way?> ways = [], screens = [];
    Way? way; // of the present walk

    public int Count => ways.Count;
    public int Visited => visits.Count;

    /// <summary>All that the pointer could press now, each in its middle.</summary>
    public static List<Node> InReach()
    {
        var ui = World.Current.Get<UiSystem>();
        var all = new List<Component>();
        World.Current.Kept.GetAllBelow(all, withInactive: false);
        World.Current.Scene.GetAllBelow(all, withInactive: false);
        var pressable = all.Where(CanBePressed).Select(static part => part.Node).Distinct();
        return [.. pressable.Where(node => node.Rect is { } rect && IsHit(node, rect))];

        bool IsHit(Node node, UiRect rect)
        {
            var hit = ui.VisualAt(rect.OnScreen.Center)?.Node;
            while (hit is not null && !hit.Components.Any(CanBePressed)) hit = hit.Parent;
            return hit == node;
        }
    }

    public static bool CanBePressed(Component part) => part.IsWorking && part is IClickable or IPressable;

    public static string WordsOn(Node node) => node.GetBelow<Label>(withInactive: false)?.Text.Split('\n')[0] ?? "";

    /// <summary>The walk begins anew in the city.</summary>
    public void BeginAnew() => way = null;

    /// <summary>One of these, rather where the wanderer hasn't been often; null when there is none.</summary>
    public Node? Choose(List<Node> inReach)
    {
        Look(inReach);
        if (inReach.Count == 0) return null;
        double[] weights = [.. inReach.Select(node => Novelty(NameOf(node)))];
        double sum = weights.Sum();
        for (int i = 0; i < weights.Length; i++)
            if (adventures.Contains(WordsOn(inReach[i]))) weights[i] = Math.Max(weights[i], sum / 3);
        return inReach[Draw(weights)];
    }

    public void Visit(Node node)
    {
        string name = NameOf(node);
        visits[name] = visits.GetValueOrDefault(name) + 1;
        way = new(way, name);
    }

    /// <summary>The way to a place that is hardly known, as the names of what to press.</summary>
    public IEnumerable<string> WayToSomethingNew()
    {
        if (ways.Count == 0) return [];
        string[] names = [.. ways.Keys.Where(name => !visits.ContainsKey(name))];
        if (names.Length == 0 || random.Next(4) == 0) names = [.. ways.Keys];
        string goal = names[Draw([.. names.Select(name => Math.Pow(Novelty(name), 3))])];
        var steps = new Stack<string>([goal]);
        for (var step = ways[goal]; step is not null; step = step.Before) steps.Push(step.Last);
        return steps;
    }

    public Node? Find(string name) =>
        InReach().FindAll(node => NameOf(node) == name) is { Count: > 0 } all ? all[random.Next(all.Count)] : null;

    /// <summary>The place, without the number that tells it from others of its kind.</summary>
    public static string NameOf(Node node)
    {
        string path = Number().Replace(node.Path, "#");
        int at = shared.Select(part => path.IndexOf(part, StringComparison.Ordinal)).FirstOrDefault(static place => place >= 0, 0);
        return path[at..];
    }

    void Look(List<Node> inReach)
    {
        string here = $"{UI.Interface.CurrentScene} {UI.Dialog.CurrentStack}";
        if (IsShorter(screens, here)) screens[here] = way;
        else way = screens[here]; // without the detours
        foreach (var node in inReach)
            if (NameOf(node) is var name && IsShorter(ways, name)) ways[name] = way;
    }

    bool IsShorter(Dictionary<string, Way?> known, string name) =>
        !known.TryGetValue(name, out var last) || (way?.Length ?? 0) < (last?.Length ?? 0);

    double Novelty(string name) => 1.0 / (1 + visits.GetValueOrDefault(name));

    int Draw(double[] weights)
    {
        double rest = random.NextDouble() * weights.Sum();
        return Math.Max(Array.FindIndex(weights, weight => (rest -= weight) <= 0), 0);
    }

    /// <summary>What was pressed last, and what before it.</summary>
    sealed record Way(Way? Before, string Last)
    {
        public int Length { get; } = 1 + (Before?.Length ?? 0);
    }

    [GeneratedRegex(@"\d+")] private static partial Regex Number();
}
