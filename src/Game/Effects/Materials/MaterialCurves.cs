namespace GameClient;

/// <summary>Fades its node along a curve.</summary>
public sealed class FadeByCurve : OverTime
{
    public Curve Curve = Curve.Falling;
    public float TotalTime;
    public bool DisableRendererAftarFade;

    IHasOpacity fading = null!;

    protected override float Seconds => TotalTime;

    protected override void Show(float progress) =>
        fading.Opacity = progress >= 1 && DisableRendererAftarFade ? 0 : Curve.Evaluate(progress);

    protected override void OnEnable()
    {
        base.OnEnable();
        fading = Get<IHasOpacity>() ?? Skin.Of(Node);
        Show(0);
    }
}

/// <summary>Lets one number of a skin's material follow a curve; the skin of its own node if none is given.</summary>
public sealed class RimAniCurve : OverTime
{
    public string AlphaParaName = "_AllPower";
    public Skin Renderer = null!;
    public Curve RimCurve = Curve.Falling;
    public float TotalTime;

    protected override float Seconds => TotalTime;

    public void StartFade(float time) => TotalTime = time;

    protected override void Show(float progress) => Renderer.SetNumber(AlphaParaName, RimCurve.Evaluate(progress));

    protected override void OnEnable()
    {
        base.OnEnable();
        Renderer ??= Skin.Of(Node);
        Show(0);
    }
}

/// <summary>Multiplies one number of a skin's material by a curve, and puts it back when it is switched off.</summary>
public sealed class MatFloatScaleByCurve : Component
{
    /// <summary>The skin of its own node if none is given.</summary>
    public Skin Rend = null!;

    public string PropertyName = "opacity";
    public Curve Curve = Curve.Falling;
    public float TotalTime;

    /// <summary>Whether all that wear the material change with it.</summary>
    public bool UseSharedMat;

    float oriValue, usedTime;

    protected override void OnEnable()
    {
        Rend ??= Skin.Of(Node);
        oriValue = Rend.GetNumber(PropertyName);
        usedTime = 0;
        Scale(Curve.Evaluate(0));
    }

    protected override void OnFrame()
    {
        usedTime += Time.Delta;
        Scale(Curve.Evaluate(usedTime >= TotalTime ? 1 : usedTime / TotalTime));
    }

    protected override void OnDisable() => Scale(1);

    void Scale(float factor)
    {
        if (UseSharedMat && Rend.Material is { } shared) shared.Set(PropertyName, oriValue * factor);
        else Rend.SetNumber(PropertyName, oriValue * factor);
    }
}

/// <summary>Lets the light of a material follow a curve, on everything that wears it.</summary>
public sealed class PulseMatAnim : Component
{
    public Material mat = null!;
    public Curve _LightPowerCurve = Curve.Full;

    float t;

    protected override void OnFrame()
    {
        t += Time.Delta;
        mat.Set("_LightPower", _LightPowerCurve.Evaluate(t));
    }
}

/// <summary>Gives a skin one of several pictures and colors, by chance, each time that it is switched on.</summary>
public sealed class RandomTexOnEnable : Component
{
    /// <param name="RandRate">How often it is chosen beside the others.</param>
    [TemplateRecord]
    public record struct TexInfo(ImagePath Tex, Color Color, int RandRate)
    {
        public TexInfo() : this(default, Color.White, 1) { }
    }

    public TexInfo[] Texs = [];

    /// <summary>The skin of its own node if none is given.</summary>
    public Skin renderer = null!;

    public string TexNameID = Skin.MainTexture, ColorNameID = Skin.MainColor;

    protected override void OnEnable()
    {
        renderer ??= Skin.Of(Node);
        if (Texs.Length == 0) return;
        var (picture, color, _) = Random.Shared.Draw(Texs, static entry => entry.RandRate);
        if (!picture.IsNone && Image.Load(picture) is { } image) renderer.SetTexture(TexNameID, SpriteShape.TextureOf(image));
        renderer.SetColor(ColorNameID, color);
    }
}
