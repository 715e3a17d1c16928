using System.Numerics;

namespace Engine;

/// <summary>Gathers what lights a camera's picture and hands it to the shaders.</summary>
sealed class SceneLight
{
    // The last place is always free for a passing lamp, or another would go out with each blow.
    const int MostLamps = 6, Places = MostLamps + 1;

    // Edges, in units of the world, up to which nothing is lost between the corners: of any lamp's light, and of the mist.
    const float ShortEdge = 4, LongEdge = 12;

    // The share of its weight within which a lamp fades before one that was left out, as heavy by then, takes its place.
    const float Fading = 0.25f;

    readonly Vector4[] lampPlaces = new Vector4[Places];
    readonly Vector3[] lampColors = new Vector3[Places];
    readonly float[] lampWeights = new float[Places];
    int lampCount;
    float weightLeftOut;

    public Sun? Sun { get; private set; }
    public Sky? Sky { get; private set; }
    public ShadowFocus? ShadowFocus { get; private set; }
    Mist? mist;

    public void Gather(Drawing drawing, Camera camera, in CameraView view)
    {
        Sun = null;
        Sky = null;
        ShadowFocus = null;
        mist = null;
        lampCount = 0;
        weightLeftOut = 0;
        var seen = new Frustum(view.ToClip);
        Array.Clear(lampColors); // shaders always reckon with all of them, which is cheaper than counting
        foreach (var item in drawing.Scenery)
        {
            if ((camera.LayerMask & 1 << item.Node.Layer) == 0) continue;
            if (item is Lamp { Passing: false } lamp) Add(lamp, view, seen, 0, MostLamps);
            else if (item is Sun newSun) Sun = newSun;
            else if (item is Sky newSky) Sky = newSky;
            else if (item is ShadowFocus focus) ShadowFocus = focus;
            else if (item is Mist newMist && camera.Mist) mist = newMist;
        }
        FadeLamps();
        int free = lampCount;
        foreach (var item in drawing.Scenery)
            if (item is Lamp { Passing: true } brief && (camera.LayerMask & 1 << item.Node.Layer) != 0)
                Add(brief, view, seen, free, Places);
    }

    /// <summary>How much the mist hides at a height and a distance, from 0 to 1.</summary>
    public float MistAt(float height, float distance) => mist is not { } air || distance <= air.Start ? 0
        : MathF.Min(air.Most, (1 - MathF.Exp((air.Start - distance) * air.Density)) * Math.Clamp(1.15f - height / air.Height, 0, 1));

    /// <summary>Whether the light within a ball changes so slowly that it will do to reckon it at the ends of edges so long.</summary>
    public bool IsEvenOver(float edge, Vector3 center, float radius)
    {
        if (edge < ShortEdge) return true;
        foreach (var lamp in lampPlaces.AsSpan(0, lampCount))
        {
            float reach = 1 / lamp.W;
            if (edge > reach / 2 && Vector3.Distance(lamp.AsVector3(), center) < reach + radius) return false;
        }
        return edge < LongEdge;
    }

    // Keeps, in some of the places, the lamps whose light is largest as seen from the camera, the largest first. What lies outside the
    // picture doesn't count.
    void Add(Lamp lamp, in CameraView view, in Frustum seen, int first, int end)
    {
        var place = lamp.Node.WorldPosition;
        float reachInside = MathF.Min(lamp.Reach, lamp.Reach + seen.MarginAt(place));
        float weight = reachInside * lamp.Strength / MathF.Max(1, Vector3.Distance(place, view.Eye));
        if (weight <= 0) return;
        int at = lampCount;
        while (at > first && lampWeights[at - 1] < weight) at--;
        if (lampCount == end) weightLeftOut = MathF.Max(weightLeftOut, at == end ? weight : lampWeights[end - 1]);
        if (at == end) return;
        lampCount = Math.Min(end, lampCount + 1);
        for (int i = lampCount - 1; i > at; i--)
        {
            lampPlaces[i] = lampPlaces[i - 1];
            lampColors[i] = lampColors[i - 1];
            lampWeights[i] = lampWeights[i - 1];
        }
        lampPlaces[at] = new(place, 1 / MathF.Max(0.01f, lamp.Reach));
        lampColors[at] = Parts(lamp.Color) * lamp.StrengthNow;
        lampWeights[at] = weight;
    }

    // Or whole squares would light up or go dark in one frame, as lamps change places.
    void FadeLamps()
    {
        for (int i = 0; i < lampCount; i++)
            lampColors[i] *= MathF.Min(1, (1 - weightLeftOut / lampWeights[i]) / Fading);
    }

    public void Apply(Shader shader, in CameraView view, ShadowMap? shadow, Quality quality)
    {
        shader.Set("eye", view.Eye);
        shader.Set("sunWay", Sun is { } s ? s.Node.Forward : -Vector3.UnitY);
        shader.Set("sunColor", Sun is { } key ? Parts(key.Color) * key.Strength : Vector3.Zero);
        shader.Set("shadeLow", Sun is { } low ? Parts(low.ShadeLow) : Vector3.One);
        shader.Set("shadeHigh", Sun is { } high ? Parts(high.ShadeHigh) : Vector3.One);
        shader.Set("rimColor", Sun is { } rim ? Parts(rim.Rim) : Vector3.Zero);
        Vector4 shadowNumbers = shadow is null ? default : new(quality.ShadowSize, quality.ShadowTaps, shadow.TexelSize, Sun!.Shadow);
        shader.Set("shadowNumbers", shadowNumbers);
        if (shadow is not null) shader.Set("shadowView", shadow.ToClip);
        shader.Set("shadowMap", shadow?.Texture ?? Texture.White.Id, 1);
        shader.Set("lampPlace", lampPlaces);
        shader.Set("lampColor", lampColors);
        shader.Set("mistColor", mist is { } m ? Parts(m.Color) : Vector3.Zero);
        shader.Set("mistNumbers", mist is { } air ? new(air.Start, air.Density, 1 / MathF.Max(0.01f, air.Height), air.Most) : Vector4.Zero);
    }

    public static Vector3 Parts(Color color) => new(color.R, color.G, color.B);
}
