using System.Numerics;

namespace GameClient;

/// <summary>
/// Changes the picture of the camera on its node with a shader from content/shaders/screen, for as long as it is switched on.
/// One whose shader is missing switches itself off.
/// </summary>
public abstract class ImageEff(string usualShader) : ScreenPass
{
    /// <summary>Its path below content/shaders.</summary>
    public string shader = $"screen/{usualShader}";

    Material? m_Material;

    protected virtual bool CanRun => Shader.Named(shader) is not null;

    /// <summary>Hands its values to the shader, for a picture of this size in pixels.</summary>
    protected abstract void Fill(Material material, Vector2 size);

    protected sealed override Material Prepare(Vector2 size)
    {
        Fill(m_Material ??= new(shader), size);
        return m_Material;
    }

    protected override void OnEnable()
    {
        if (!CanRun) Enabled = false;
    }

    protected override void OnDisable() => m_Material = null;
}

/// <summary>An effect that weak devices do without: it switches itself off there as soon as it is switched on.</summary>
public abstract class ScreenEffectBase(string usualShader) : ImageEff(usualShader)
{
    /// <summary>The least <see cref="DeviceLevel.Score"/> with which it runs.</summary>
    public int enableDeviceScore = 50;

    protected override bool CanRun => DeviceLevel.Score >= enableDeviceScore && base.CanRun;
}

/// <summary>An effect that skills and modes reach from anywhere; the one made last is in charge.</summary>
public abstract class SharedScreenEffect<T>(string usualShader) : ScreenEffectBase(usualShader) where T : SharedScreenEffect<T>
{
    /// <summary>The one in charge; null in a scene without one.</summary>
    public static T? instance { get => field.OrNull(); private set; }

    protected override void OnCreate() => instance = (T)this;

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }
}
