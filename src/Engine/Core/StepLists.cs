namespace Engine;

/// <summary>Which components take part in which step, in the order in which they began to work.</summary>
sealed class StepLists
{
    // One in which the scene is built, and one in which the last scene's memory goes. Either can take as long as three portions.
    const int FramesBeforeSpreadStarts = 2;

    static readonly TimeSpan portion = TimeSpan.FromMilliseconds(20);

    readonly List<Component?>[] lists = [new(), new(), new()];
    readonly List<Component> starting = [];
    readonly int[] holes = new int[3];
    int nextStart;
    int framesToWait;

    /// <summary>Whether what waits for its first frame has it in portions, until all have had it.</summary>
    public bool AreStartsSpread { get; private set; }

    public void ToStart(Component c) => starting.Add(c);

    public void Add(int step, Component c)
    {
        if (c.StepSlots[step] >= 0) return;
        c.StepSlots[step] = lists[step].Count;
        lists[step].Add(c);
    }

    public void Remove(int step, Component c)
    {
        int slot = c.StepSlots[step];
        if (slot < 0) return;
        lists[step][slot] = null;
        c.StepSlots[step] = -1;
        holes[step]++;
    }

    /// <summary>Has what waits now begin after two frames that have other work, and a portion of it in each, in the same order.</summary>
    public void SpreadStarts()
    {
        AreStartsSpread = true;
        framesToWait = FramesBeforeSpreadStarts;
    }

    /// <summary>Runs the first-frame step of all that wait for it, those included that a start itself brings in.</summary>
    public void RunStarts()
    {
        if (framesToWait > 0)
        {
            framesToWait--;
            return;
        }
        long began = Background.Clock.GetTimestamp();
        while (nextStart < starting.Count)
        {
            if (AreStartsSpread && Background.Clock.GetElapsedTime(began) > portion) return;
            var c = starting[nextStart++];
            if (c.Started || !c.Running) continue;
            c.Started = true;
            Lifecycle.Try(c, static c => c.OnStart(), nameof(Component.OnStart));
        }
        starting.Clear();
        nextStart = 0;
        AreStartsSpread = false;
    }

    public void Run(int step)
    {
        var list = lists[step];
        if (holes[step] > 32 && holes[step] > list.Count / 2) Compact(step);
        int count = list.Count; // what joins during the step waits for the next one
        for (int i = 0; i < count; i++)
        {
            var c = list[i];
            if (c is null || !c.Started) continue;
            try
            {
                if (step == Lifecycle.Frame) c.OnFrame();
                else if (step == Lifecycle.LateFrame) c.OnLateFrame();
                else c.OnFixedStep();
            }
            catch (Exception fault) { Log.Exception($"[World] A step of {c} failed", fault); }
        }
    }

    void Compact(int step)
    {
        var list = lists[step];
        int kept = 0;
        for (int i = 0; i < list.Count; i++)
            if (list[i] is { } c)
            {
                c.StepSlots[step] = kept;
                list[kept++] = c;
            }
        list.RemoveRange(kept, list.Count - kept);
        holes[step] = 0;
    }
}
