using System.Numerics;

namespace GameClient;

/// <summary>Sends one ring out over the picture, and switches itself off when that is over.</summary>
public sealed class MoxScreenExplore() : SharedScreenEffect<MoxScreenExplore>("explore")
{
    /// <summary>How far the ring moves the picture, in widths of the screen, and how narrow it is.</summary>
    public float amplitude, power = 10;

    /// <summary>The ring's radius over its time; both from 0 to 1.</summary>
    public Curve curve = Curve.Parse("linear 0,0 1,1");
    public float time = 1, rangeMulti = 1;
    public Vector2 center = new(0.5f);

    float timer;

    /// <summary>The ring's radius now, in widths of the screen.</summary>
    public float range => curve.Evaluate(time > 0 ? timer / time : 1) * rangeMulti;

    /// <summary>Plays the scene's ring, if it has one.</summary>
    public static void Explore(Curve curve, Vector2 center, float time, float rangeMulti) => instance?.Exp(curve, center, time, rangeMulti);

    public void Exp(Curve curve, Vector2 center, float time, float rangeMulti)
    {
        this.curve = curve;
        this.center = center;
        this.time = time;
        this.rangeMulti = rangeMulti;
        timer = 0;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= time)
        {
            timer = 0;
            Enabled = false;
        }
    }

    protected override void Fill(Material material, Vector2 size) =>
        material.Set("Power", power).Set("center", new Vector4(center, amplitude, range));
}

/// <summary>Draws the picture in towards a point.</summary>
public sealed class MoxScreenExploreIn() : SharedScreenEffect<MoxScreenExploreIn>("explore-in")
{
    public Vector2 center = new(0.5f);

    /// <summary>The radius that it seizes in widths of the screen, how strongly it pulls, and how many ripples it has.</summary>
    public float R, P, Q;

    protected override void Fill(Material material, Vector2 size) =>
        material.Set("_RPQ", new Vector4(R, P, Q, 0)).Set("_Center", new Vector4(center, 0, 0));
}

/// <summary>A ring of water on the picture. Its radius and width count in the screen's longer side.</summary>
public abstract class RingWave(string usualShader) : ImageEff(usualShader)
{
    public Vector2 Center = new(0.5f), ScreenRatio = new(16, 9);

    protected void FillRing(Material material, float radius, float width, float height, Color peak)
    {
        var ratio = ScreenRatio / MathF.Max(ScreenRatio.X, ScreenRatio.Y);
        material.Set("_Center", Center).Set("_Ratio", new Vector4(ratio, 0, 0));
        material.Set("_Radius", radius).Set("_Width", width).Set("_Height", -height).Set("_PeakColor", peak);
    }
}

/// <summary>A ring that stays as it is set.</summary>
public class ImageEff_Wave : RingWave
{
    public float Radius, Width = 0.1f, Height = 0.1f;
    public Color PeakColor = new(0.4f, 0.4f, 0.4f);

    /// <summary>Whether it takes its ratio from the camera.</summary>
    public bool GetCameraRatio;

    public ImageEff_Wave() : base("wave") { }

    protected ImageEff_Wave(string usualShader) : base(usualShader) { }

    protected override void Fill(Material material, Vector2 size)
    {
        if (GetCameraRatio) ScreenRatio = size;
        FillRing(material, Radius, Width, Height, PeakColor);
    }
}

/// <summary>A ring that also turns what lies under it by some degrees.</summary>
public sealed class ImageEff_Wave_Twirl() : ImageEff_Wave("twirl")
{
    public float Angle;

    protected override void Fill(Material material, Vector2 size)
    {
        base.Fill(material, size);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Angle));
        material.Set("_RotationMatrix", new Vector4(cos, sin, -sin, cos));
    }
}

/// <summary>A ring that runs out once each time that it is switched on, and then switches itself off.</summary>
public sealed class ImageEff_Wave_ByCurve() : RingWave("wave")
{
    public Curve Radius = Curve.Parse("0,0,0,0.83 1,0.5,0.15,0");
    public Curve Width = Curve.Parse("0,0.2,0,-0.36 1,0.025,0,0");
    public Curve Height = Curve.Parse("0,0.25,0,0 1,0,0,0");
    public Ramp PeakColor = new(new Color(0.4f, 0.4f, 0.4f));
    public float TotalTime = 0.75f;

    float timer, rate;

    protected override void OnFrame()
    {
        if (timer >= TotalTime)
        {
            Enabled = false;
            return;
        }
        timer += Time.Delta;
        rate = timer / TotalTime;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        timer = 0;
        rate = 0;
    }

    protected override void Fill(Material material, Vector2 size) =>
        FillRing(material, Radius.Evaluate(rate), Width.Evaluate(rate), Height.Evaluate(rate), PeakColor.At(rate));
}
