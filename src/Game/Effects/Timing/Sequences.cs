/*
 * Plays out timed sequences of nodes, of groups of animators, or of clips with sound. Each
 * component switches its entries off in OnCreate, then OnStart runs a routine that walks the
 * array, switching entries on between waits. ObjectDelay and AnimationDelay keep their place
 * inside that routine; AnimatorPlayer keeps it in lastIndex, which every call of PlayNext moves
 * on.
 */
using MoxUtility;
using Vexa;

namespace GameClient;

[TemplateRecord]
public sealed class DelayObject
{
    public Node gameObject = null!;
    /// <summary>
    /// Seconds until the next entry's turn, which waits for them even if this node stays on.
    /// </summary>
    public float time;
    public bool disableWhenEnd = true;
}

/// <summary>Switches nodes on one after another, once in its life.</summary>
public sealed class ObjectDelay : Component
{
    public DelayObject[] EffectNeedDelay = [];
    public float timeBefore;

    protected override void OnCreate()
    {
        foreach (var step in EffectNeedDelay) step.gameObject.Active = false;
    }

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(timeBefore);
        foreach (var step in EffectNeedDelay)
        {
            step.gameObject.Active = true;
            yield return Wait.Seconds(step.time);
            // Runs before the next entry is switched on: with timeBefore 1 and times 2 and 3, the
            // first node goes off and the second on at 3 seconds.
            if (step.disableWhenEnd) step.gameObject.Active = false;
        }
    }
}

[TemplateRecord]
public sealed class DelayPart
{
    public Animator[] animations = [];
    public float time;
}

/// <summary>Starts groups of animators one after another, once in its life.</summary>
public sealed class AnimationDelay : Component
{
    public DelayPart[] animations = [];
    /// <summary>
    /// Switches off the animators' whole nodes, not just the animators, when their group's time is
    /// over.
    /// </summary>
    public bool DisableWhenEnd;
    public float timeBefore = 1;

    protected override void OnCreate()
    {
        foreach (var animator in animations.SelectMany(static step => step.animations)) animator.Enabled = false;
    }

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(timeBefore);
        foreach (var step in animations)
        {
            foreach (var animator in step.animations) animator.Enabled = true;
            yield return Wait.Seconds(step.time);
            if (DisableWhenEnd) foreach (var animator in step.animations) animator.Node.Active = false;
        }
    }
}

[TemplateRecord]
public sealed class AnimAndAudioObject
{
    public Animator animatonObject = null!;
    public SoundSource? audioSourceObject;

    internal void Switch(bool on)
    {
        animatonObject.Enabled = on;
        audioSourceObject?.Enabled = on;
    }
}

/// <summary>Plays each of its clips once with its sound, in an order and after pauses that are left to chance.</summary>
public sealed class AnimatorPlayer : Component
{
    public float minTime = 1, maxTime = 10;
    public AnimAndAudioObject[] AaAobjects = [];

    /// <summary>
    /// The entry begun last; -1 before the first.
    /// </summary>
    int lastIndex = -1;

    public void PlayNext()
    {
        if (++lastIndex >= AaAobjects.Length) return;
        var entry = AaAobjects[lastIndex];
        entry.Switch(true);
        entry.audioSourceObject?.Play();
        // Runs beside PlayAll, so clips overlap when the next pause is shorter than this clip.
        Run(LaterCloseObject(entry.animatonObject.Length, entry.animatonObject.Node));
    }

    protected override void OnCreate()
    {
        AaAobjects.Unset();
        foreach (var entry in AaAobjects) entry.Switch(false);
    }

    protected override void OnStart() => Run(PlayAll());

    IEnumerator<Wait> PlayAll()
    {
        // Two entries take three waits: the third PlayNext raises lastIndex to 2, plays nothing
        // and ends the loop.
        while (lastIndex < AaAobjects.Length)
        {
            yield return Wait.Seconds(new RangeFloat(minTime, maxTime).Random);
            PlayNext();
        }
    }

    static IEnumerator<Wait> LaterCloseObject(float time, Node node)
    {
        yield return Wait.Seconds(time);
        node.Active = false;
    }
}
