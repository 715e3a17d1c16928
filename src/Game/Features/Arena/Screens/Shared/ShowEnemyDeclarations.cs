namespace GameUI;

/// <summary>
/// Goes on a node with rivals: one after another of those in view says a few words. Where it is a scroll view, they wait until that rests.
/// </summary>
public sealed class ShowEnemyDeclarations : Component
{
    const float SettleSeconds = 1.5f;

    Routine? talking;
    Queue<string> turns = []; // each line once before any returns

    public string[] lines = [];
    public float switchTime = 3;

    protected override void OnCreate()
    {
        turns = new(lines.Shuffle());
        if (Get<ScrollView>() is not { } view) return;
        view.DragStarted.Add(Hush);
        view.DragEnded.Add(Begin);
    }

    protected override void OnEnable() => Begin();

    void Begin()
    {
        Hush();
        talking = Run(Talk());
    }

    void Hush()
    {
        talking?.Stop();
        foreach (var bubble in Node.AllBelow<RivalDeclaration>()) bubble.Say(null);
    }

    IEnumerator<Wait> Talk()
    {
        yield return Wait.Seconds(SettleSeconds);
        while (true)
        {
            var speaker = Node.AllBelow<RivalDeclaration>().Where(IsInView).Shuffle().FirstOrDefault();
            speaker?.Say(NextLine());
            yield return Wait.Seconds(switchTime);
            if (speaker is { IsDestroyed: false }) speaker.Say(null);
        }
    }

    string NextLine()
    {
        string line = turns.Dequeue();
        turns.Enqueue(line);
        return line;
    }

    bool IsInView(RivalDeclaration bubble) => bubble.Node.IsActive
        && Math.Abs(bubble.Node.WorldPosition.X - Node.WorldPosition.X) < Node.Rect!.Size.X * Node.WorldScale.X / 2;
}

/// <summary>The bubble over a rival; the part RivalBubble.</summary>
public sealed class RivalDeclaration : Component
{
    public Label words = null!;

    /// <summary>Null for silence.</summary>
    public void Say(string? line)
    {
        words.Text = line ?? "";
        words.Node.Parent!.Active = line is not null;
    }
}
