namespace GameClient;

/// <summary>Once it is switched on, a body chars and then crumbles away.</summary>
public sealed class DeathAsAshes : OverTime
{
    const string FadeRate = "_FadeRate", Threshold = "_Threshold";

    /// <summary>The body; the skin of its own node if none is given.</summary>
    public Skin[] Rend = [];

    /// <summary>What the body then wears; materials/ashes if none is given.</summary>
    public Material? deathbody;

    public Curve FadeCurve = Curve.Rising, MeltCurve = Curve.Rising;

    /// <summary>Seconds for charring, for a pause after that, and for crumbling.</summary>
    public float FadeTime, MeltTimeOffset, MeltTime;

    /// <summary>Is switched on when it begins to crumble.</summary>
    public Node? AshEffect;

    /// <summary>What the figure carries; hidden meanwhile.</summary>
    public Node[] CharacterProp = [];

    protected override float Seconds => MathF.Max(FadeTime, MeltStart + MeltTime);

    float MeltStart => FadeTime + MeltTimeOffset;

    protected override void Show(float progress)
    {
        if (usedTime > MeltStart) AshEffect?.Active = true;
        Paint(Share(usedTime, FadeTime), Share(usedTime - MeltStart, MeltTime));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Rend.Length == 0) Rend = [Skin.Of(Node)];
        CharacterProp.SetActive(false);
        Paint(0, 0);
    }

    protected override void OnDisable()
    {
        CharacterProp.SetActive(true);
        AshEffect?.Active = false;
        Paint(0, 0);
    }

    static float Share(float gone, float whole) => gone <= 0 ? 0 : gone >= whole ? 1 : gone / whole;

    void Paint(float faded, float melted)
    {
        deathbody ??= Resources.Load<Material>("materials/ashes");
        foreach (var skin in Rend)
        {
            if (skin.Material != deathbody) skin.Material = deathbody; // again, if the end of a blow's flash has taken it off
            skin.SetNumber(FadeRate, FadeCurve.Evaluate(faded));
            skin.SetNumber(Threshold, MeltCurve.Evaluate(melted));
        }
    }
}
