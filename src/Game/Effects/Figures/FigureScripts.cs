namespace GameClient;

/// <summary>What has to change on a figure that stands as a golden statue.</summary>
public sealed class SpecialDealWhenGold : Component
{
    public Node[] objsHide = [];

    /// <summary>Skins, and the material that each then wears.</summary>
    public Skin[] renderers = [];
    public Material[] matRepalce = [];

    /// <summary>What floats about it, and is put at its parent's place.</summary>
    public Node[] restTrans = [];

    public void Effect()
    {
        objsHide.SetActive(false);
        foreach (var (skin, material) in renderers.Zip(matRepalce)) skin.Material = material;
        foreach (var node in restTrans) node.Position = default;
    }
}

/// <summary>Shows on a hero how often it has been saved from death: one more of its effects each time.</summary>
public sealed class JiuWeiHuEffect : Component
{
    public Node[] Effects = [];

    public void OnChange(int count)
    {
        for (int i = 0; i < Effects.Length; i++) Effects[i].Active = i < count;
    }

    protected override void OnEnable() => OnChange(0);
}

/// <summary>Slows a heavy figure while it stands, runs or casts its first skill.</summary>
public sealed class StateAnimationSpeed : Component
{
    /// <summary>The first on its node or below it if none is given.</summary>
    public Animator animator = null!;

    protected override void OnCreate() =>
        animator ??= Node.GetBelow<Animator>() ?? throw new InvalidOperationException("There is no animator");

    protected override void OnFrame() => animator.Speed = animator.State switch { "stand" or "run" => 0.33f, "skill0" => 0.75f, _ => 1 };
}

/// <summary>Can stop animators shortly after a skill's clip has called.</summary>
public sealed class PauseAnimatorOnUseSkill : Component
{
    public Animator[] animators = [];
    public float delay = 0.25f;

    /// <summary>Called by the clips of skills; a script that wants the pause replaces it and runs <see cref="laterPuase"/>.</summary>
    public void OnUseSkill(int arg) { }

    public IEnumerator<Wait> laterPuase()
    {
        yield return Wait.Seconds(delay);
        foreach (var animator in animators) animator.Enabled = false;
    }
}

/// <summary>Leaves an effect for a second where a pet or mount has put its left or right foot.</summary>
public sealed class PetEffect : Component
{
    public Node leftPos = null!, rightPos = null!;
    public bool isSpwan;
    public Template effect = null!;

    readonly List<Node> list = [];

    /// <param name="flag">0 for the left foot.</param>
    public void Spwan(int flag)
    {
        if (!isSpwan) return;
        var shown = GetObj();
        shown.WorldPosition = (flag == 0 ? leftPos : rightPos).WorldPosition;
        shown.Active = true;
        shown.After(1, () => shown.Active = false);
    }

    protected override void OnDestroy() => list.ForEach(static node => node.Destroy());

    Node GetObj()
    {
        list.RemoveAll(static node => node == null); // those of an earlier scene
        if (list.FindLast(static node => !node.Active) is { } free) return free;
        list.Add(effect.Build());
        list[^1].Active = false;
        return list[^1];
    }
}
