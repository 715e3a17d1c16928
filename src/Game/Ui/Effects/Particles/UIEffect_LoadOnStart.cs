namespace GameUI;

/// <summary>Shows an effect inside a screen, over its widgets and below the dialogs on top of it.</summary>
public class UIEffect_LoadOnStart : Component
{
    /// <summary>What is built when it starts, unless there is a <see cref="goEffect"/> already.</summary>
    public Template? effect;
    public Node? goEffect;

    /// <summary>Where it is built; on its own node if none is given.</summary>
    public Node? parent;

    /// <summary>Whether it is shown even if its file has it switched off.</summary>
    public bool isCheckActive;

    /// <summary>Whether it is switched off while <see cref="widParent"/>, by default the nearest fade, shows nothing.</summary>
    public bool isCheckAlpha = true;
    public Fade? widParent;

    /// <summary>How far above its screen it is drawn; 0 leaves it at its place among the widgets.</summary>
    public int addSortingOrder = 1;

    bool isWanted;

    /// <summary>Builds an effect below a node of a screen, to be drawn some orders above that.</summary>
    public static Node Build(Template effect, Node parent, int order, bool isOn = true)
    {
        var made = effect.Build(MakeLayer(parent, order));
        made.Active &= isOn;
        return made;
    }

    /// <summary>Whether it is to be seen, as long as its screen is.</summary>
    protected void Want(bool wanted)
    {
        isWanted = wanted;
        OnFrame();
    }

    protected override void OnStart()
    {
        parent ??= Node;
        widParent ??= parent.GetAbove<Fade>();
        if (goEffect != null) goEffect.SetParent(MakeLayer(goEffect.Parent!, addSortingOrder));
        else if (effect is not null) goEffect = Build(effect, parent, addSortingOrder);
        Want(isCheckActive || goEffect?.Active == true);
    }

    protected override void OnFrame()
    {
        bool isFadedOut = isCheckAlpha && widParent is { Opacity: 0 };
        if (goEffect != null) goEffect.Active = isWanted && !isFadedOut;
    }

    // The order counts from whichever canvas is above, so the effect follows its screen to another depth by itself.
    static Node MakeLayer(Node parent, int order)
    {
        var layer = new Node("Effect", parent);
        layer.Add<UiRect>(rect =>
        {
            rect.Loose = true;
            rect.SizeDelta = default;
        });
        layer.Add<Canvas>().Order = order;
        layer.Add<EffectLayer>();
        return layer;
    }
}

/// <summary>An effect of particles that is played and stopped from outside.</summary>
public sealed class UIEffect_Particle_Load : UIEffect_LoadOnStart
{
    UIEffect_Particle_Set? effectSet;
    bool? isShown; // until somebody says so, the file decides

    public void Set(bool isShow)
    {
        isShown = isShow;
        if (isShow) effectSet?.PlayAll();
        else effectSet?.StopAll();
    }

    protected override void OnStart()
    {
        base.OnStart();
        effectSet = goEffect?.Get<UIEffect_Particle_Set>();
        if (isShown is { } wanted) Set(wanted);
    }
}

/// <summary>Particles that play together when they are told to: those that are given, or else all below it.</summary>
public sealed class UIEffect_Particle_Set : Component
{
    public List<Particles> particles = [];

    bool hasToWait;

    public bool isPlaying => particles.Exists(static source => source.IsEmitting);

    public void PlayAll()
    {
        hasToWait = false;
        foreach (var source in particles) source.Play();
    }

    public void StopAll()
    {
        foreach (var source in particles) source.Stop();
    }

    protected override void OnCreate()
    {
        if (particles.Count == 0) particles = Node.AllBelow<Particles>();
    }

    // Particles begin by themselves when they are switched on, which those below it are only after this.
    protected override void OnEnable() => hasToWait = true;

    protected override void OnLateFrame()
    {
        if (!hasToWait) return;
        hasToWait = false;
        StopAll();
        foreach (var source in particles) source.Clear();
    }
}

/// <summary>A screen whose effects may be seen only between two corners.</summary>
public interface IEffectBand
{
    Node topPos { get; }
    Node downPos { get; }
}

/// <summary>An effect on an entry of the recharge screen, whose particles stay within the band of that screen's list.</summary>
public sealed class UIEffectDiamondLoad : UIEffect_LoadOnStart
{
    protected override void OnStart()
    {
        base.OnStart();
        if (goEffect?.Get<UIEffectParticleShowRect>() is { } shown && Node.GetAbove<IEffectBand>() is { } band)
        {
            shown.topLeft = band.topPos;
            shown.bottomRight = band.downPos;
        }
    }
}
