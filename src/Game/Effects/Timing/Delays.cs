namespace GameClient;

/// <summary>Holds something back for a time, anew each time that it is switched on.</summary>
public abstract class Delay : Component, IPlayable
{
    public float DelayTime;

    float delayedTime;

    public bool IsAlive => delayedTime <= DelayTime;

    public void Play()
    {
        delayedTime = 0;
        Let(false);
    }

    void IPlayable.Stop() => delayedTime = float.PositiveInfinity;

    void IPlayable.Clear() => Let(false);

    protected abstract void Let(bool go);

    protected override void OnEnable() => Play();

    protected override void OnFrame()
    {
        if (delayedTime <= DelayTime && (delayedTime += Time.Delta) > DelayTime) Let(true);
    }

    protected override void OnDisable() => Let(false);
}

/// <summary>Switches a node on after a time.</summary>
public sealed class EffectDelay : Delay
{
    public Node? EffectNeedDelay;

    protected override void Let(bool go) => EffectNeedDelay?.Active = go;
}

/// <summary>Switches components on after a time.</summary>
public sealed class ComponentDelay : Delay
{
    public Component[] ComNeedDelay = [];
    public Collider[] colliderNeedDelay = [];

    protected override void Let(bool go)
    {
        foreach (var component in ComNeedDelay) component.Enabled = go;
        foreach (var collider in colliderNeedDelay) collider.Enabled = go;
    }
}

/// <summary>Switches nodes on, each after a time of its own, and keeps them on.</summary>
public sealed class EffectsDelay : Component, IPlayable
{
    [TemplateRecord]
    public record struct DelayInfo(float DelayTime, Node? EffectNeedDelay);

    public DelayInfo[] EffectsNeedDelay = [];

    float delayedTime;
    bool stopped;

    [NotASetting] public bool IsAlive { get; private set; }

    public void Play()
    {
        Clear();
        delayedTime = 0;
        stopped = false;
        IsAlive = true;
    }

    public void Stop()
    {
        stopped = true;
        IsAlive = false;
    }

    public void Clear()
    {
        IsAlive = false;
        foreach (var entry in EffectsNeedDelay) entry.EffectNeedDelay?.Active = false;
    }

    protected override void OnEnable() => Play();

    protected override void OnFrame()
    {
        if (stopped) return;
        delayedTime += Time.Delta;
        IsAlive = false;
        foreach (var (delay, node) in EffectsNeedDelay)
            if (delayedTime >= delay) node?.Active = true;
            else IsAlive = true;
    }

    protected override void OnDisable() => Clear();
}

/// <summary>Switches nodes on some time after its start, once in its life.</summary>
public sealed class EnableGameObjectDelay : Component
{
    public float time;
    public Node[] gameObjects = [];

    protected override void OnStart() => Run(EnableLater());

    IEnumerator<Wait> EnableLater()
    {
        yield return Wait.Seconds(time);
        gameObjects.SetActive(true);
    }
}

/// <summary>Switches its node off after a time; with none, never.</summary>
public sealed class DisableAfterTime : OverTime
{
    public float time;

    protected override float Seconds => time;

    protected override void Show(float progress)
    {
        if (progress >= 1) Node.Active = false;
    }
}

/// <summary>Lets a <see cref="Move"/> work for a time; the one on its own node if none is given.</summary>
public sealed class StopMoveAfterTime : OverTime
{
    public float time = 1;
    public Move? move;

    protected override float Seconds => time;

    protected override void Show(float progress)
    {
        if (progress >= 1) move?.Enabled = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        move ??= Get<Move>();
        move?.Enabled = true;
    }
}
