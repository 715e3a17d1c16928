using System.Numerics;
using MoxUtility;

namespace GameClient;

/// <summary>Steers particles: those that are given, or else the first on its node or below it.</summary>
public abstract class ParticleScript : Component
{
    public Particles particle = null!;

    protected override void OnCreate() =>
        particle ??= Node.GetBelow<Particles>() ?? throw new InvalidOperationException("There are no particles");
}

/// <summary>Holds particles back for half a second each time that it is switched on, so that none mark the way to its place.</summary>
public sealed class DelayDistanceParticle : ParticleScript
{
    const float Hold = 0.5f;

    protected override void OnCreate()
    {
        base.OnCreate();
        particle.Delay = MathF.Max(particle.Delay, Hold);
        if (particle.IsWorking) particle.Replay();
    }
}

/// <summary>Takes away all particles when it is switched off.</summary>
public sealed class ResetParticle : ParticleScript
{
    protected override void OnDisable()
    {
        foreach (var particles in particle.Node.AllBelow<Particles>()) particles.Clear();
    }
}

/// <summary>Lets particles run in real time for as long as it works.</summary>
public sealed class ParticleIgnoreTimeScale : ParticleScript
{
    protected override void OnEnable() => SetRealTime(true);

    protected override void OnDisable() => SetRealTime(false);

    void SetRealTime(bool real)
    {
        foreach (var particles in particle.Node.AllBelow<Particles>()) particles.RealTime = real;
    }
}

/// <summary>Keeps particles from growing along with a giant, whom they would hide.</summary>
public sealed class SmallOnGiants : ParticleScript
{
    public float most = 1.6f;

    protected override void OnEnable() => particle.Share = new(Math.Min(most / Node.WorldScale.X, 1));
}

/// <summary>Tilts new particles by the way that a node looks, so that marks on the ground point along with it.</summary>
public sealed class MeshPartiInheritRot : ParticleScript
{
    /// <summary>Its own node if none is given.</summary>
    public Node? inheritFrom;
    public float offset;

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame() => particle.Tilt = new((inheritFrom == null ? Node : inheritFrom).WorldAngles.Y + offset);
}

/// <summary>Now and then plays a burst of sparks again, each time at another size.</summary>
public sealed class SparkController : Singleton<SparkController>
{
    const int EveryFrames = 20, OneChanceIn = 20;

    public float randomSizeStartValue = 0.5f, randomSizeEndValue = 1.5f;

    Particles spark = null!;
    Vector2 originalSpeed, originalSize;

    protected override void OnCreate()
    {
        base.OnCreate();
        spark = Get<Particles>() ?? throw new InvalidOperationException("There are no particles");
        originalSpeed = spark.Speed;
        originalSize = spark.Share;
    }

    protected override void OnFrame()
    {
        if (Time.Frame % EveryFrames != 0 || spark.IsAlive || Random.Shared.Next(OneChanceIn) != 0) return;
        float randomValue = new RangeFloat(randomSizeStartValue, randomSizeEndValue).Random;
        spark.Speed = originalSpeed * randomValue;
        spark.Share = originalSize * randomValue;
        foreach (var particles in Node.AllBelow<Particles>()) particles.Play();
    }
}

/// <summary>Every so often stops one source of particles, and shortly after plays another from its start.</summary>
public sealed class ParticleChange : Component
{
    const float Gap = 0.3f;

    public float interval;
    public Particles A = null!, B = null!;

    float timer;

    protected override void OnFrame()
    {
        if (timer < interval) timer += Time.Delta;
        else Run(Change());
    }

    IEnumerator<Wait> Change()
    {
        timer = 0;
        A.Stop();
        yield return Wait.Seconds(Gap);
        B.Play();
    }
}

/// <summary>Plays particles backwards to their first moment; all below its node if none are given.</summary>
public sealed class ParticleFadeout : Component
{
    public Particles[] PartiSys = [];
    public float TotalTime;

    bool flag;

    /// <summary>Begins with how they were some seconds after their start, and takes as long.</summary>
    public void StartFade(float time)
    {
        TotalTime = time;
        flag = true;
    }

    protected override void OnEnable()
    {
        if (PartiSys.Length == 0) PartiSys = [.. Node.AllBelow<Particles>()];
        foreach (var particles in PartiSys)
        {
            particles.Seed = Random.Shared.Next(1, 10);
            if (particles.IsWorking) particles.Replay();
        }
    }

    protected override void OnFrame()
    {
        flag &= TotalTime > 0;
        if (!flag) return;
        TotalTime -= Time.Delta;
        foreach (var particles in PartiSys) particles.ShowAt(TotalTime);
    }
}

/// <summary>Gives several sources of particles one color.</summary>
public sealed class ChangePartiColor : Component
{
    public Particles[] PS = [];
    public Color StartColor = Color.White;

    protected override void OnCreate()
    {
        foreach (var particles in PS) particles.Color = new(StartColor);
    }
}
