/*
 * Reveals the listed motions one by one in real time: enabling starts over and shows the first at
 * once, later frames show the rest, and disabling rewinds and hides them.
 */
namespace GameUI;

/// <summary>Lets parts appear one after the other.</summary>
public sealed class AutoShowText : Component
{
    int index;
    float timer;

    /// <summary>The motions with which the parts appear, in order.</summary>
    public List<TimedMotion> texts { get; set; } = [];

    public float interval { get; set; } = 0.4f;

    protected override void OnCreate() => Hide();

    protected override void OnEnable()
    {
        index = 0;
        timer = 0;
        ShowNext();
    }

    protected override void OnDisable() => Hide();

    protected override void OnFrame()
    {
        // A long frame can reveal several: 1 s at 0.4 shows two and keeps 0.2. The interval must
        // be above 0 for the loop to end.
        for (timer += Time.RealDelta; timer > interval; timer -= interval) ShowNext();
    }

    void ShowNext()
    {
        if (index == texts.Count) return;
        var part = texts[index++];
        part.Node.Active = true;
        part.PlayForward();
    }

    void Hide()
    {
        foreach (var part in texts)
        {
            part.ResetToStart();
            part.Node.Active = false;
        }
    }
}
