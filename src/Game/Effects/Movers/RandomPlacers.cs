/*
 * Places nodes at random points, at a pace set by timers that advance each frame. One component
 * reveals a fixed list once per enabling; the other builds copies into a pool and reuses inactive
 * ones. Both start afresh when enabled, and when disabled the first hides its nodes while the
 * second destroys its copies.
 */
using System.Numerics;

namespace GameClient;

/// <summary>Shows its nodes one after another, each somewhere on or under a dome.</summary>
public sealed class RandomActiveInHemisphere : Component
{
    public Node[] Objects = [];
    public float Interval, Radius;
    public bool ShowOnShell = true;

    float timer;
    int shown;

    protected override void OnEnable()
    {
        Objects.SetActive(false);
        // A full timer lets the first node appear without waiting out an interval.
        timer = Interval;
        shown = 0;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer <= Interval || shown >= Objects.Length) return;
        timer = 0;
        var point = ShowOnShell ? Vector3.Normalize(RandomVector.InBall()) : RandomVector.InBall();
        var next = Objects[shown++];
        // Dropping the sign of Y folds the lower half of the ball onto the upper.
        next.Position = point with { Y = MathF.Abs(point.Y) } * Node.WorldScale * Radius;
        next.Active = true;
    }

    protected override void OnDisable() => Objects.SetActive(false);
}

/// <summary>Shows copies of a template all over a box. Those that have switched themselves off are used again.</summary>
public sealed class RandomShowInCube : Component, IPlayable
{
    public float XSize, YSize, ZSize;

    /// <summary>Copies a second.</summary>
    public float Rate = 1;

    /// <summary>Seconds after which it switches its node off; below 0 it never does.</summary>
    public float TotalTime;

    public Template ShowObj = null!;

    readonly List<Node> pool = [];
    float usedTime;
    int shown;
    bool stopped;

    /// <summary>
    /// After a stop it stays alive until the last copy is inactive.
    /// </summary>
    public bool IsAlive => !stopped || pool.Exists(static node => node.Active);

    /// <summary>
    /// Counts copies, not seconds: 2 seconds at 5 a second end with the tenth. The small allowance
    /// absorbs rounding in the product.
    /// </summary>
    bool IsOver => TotalTime >= 0 && shown >= TotalTime * Rate - 1e-4f;

    public void Play()
    {
        usedTime = 0;
        shown = 0;
        stopped = false;
    }

    public void Stop() => stopped = true;

    public void Clear()
    {
        foreach (var node in pool) node.Destroy();
        pool.Clear();
    }

    protected override void OnEnable() => Play();

    protected override void OnFrame()
    {
        usedTime += Time.Delta;
        if (!stopped && !IsOver && usedTime >= 1 / Rate) ShowOne();
        if (IsOver) Node.Active = false;
    }

    protected override void OnDisable() => Clear();

    void ShowOne()
    {
        // Keeps the remainder, so a slow frame's backlog is made up one copy a frame: at rate 10,
        // 0.25 leaves 0.15.
        usedTime -= 1 / Rate;
        shown++;
        var half = new Vector3(XSize, YSize, ZSize) / 2;
        var place = RandomVector.Between(-half, half);
        pool.RemoveAll(static node => node == null);
        if (pool.Find(static node => !node.Active) is { } free)
        {
            free.Position = place;
            free.Active = true;
        }
        else pool.Add(ShowObj.Build(Node, made => made.Position = place));
    }
}
