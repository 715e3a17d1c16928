using Raylib_cs;

namespace Engine;

/// <summary>A picture in the graphics memory, its first row on top. It is sent there when it is first drawn.</summary>
public class Texture
{
    const int SpareSlot = 15;

    static Texture? white;
    byte[]? pixels;
    readonly bool smooth, repeat;
    uint id;

    /// <summary>Makes one of red, green, blue and opacity bytes.</summary>
    public Texture(int width, int height, byte[] pixels, bool smooth = true, bool repeat = false)
        : this(width, height)
    {
        this.pixels = pixels;
        this.smooth = smooth;
        this.repeat = repeat;
    }

    private protected Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    ~Texture() => Free();

    /// <summary>One white pixel, for whatever has no picture.</summary>
    public static Texture White => white ??= new(1, 1, [255, 255, 255, 255]);

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    /// <summary>Its number in the graphics memory; only for the thread that draws.</summary>
    public uint Id
    {
        get
        {
            if (id != 0) return id;
            Rlgl.ActiveTextureSlot(SpareSlot); // what is being set up in the others must stay
            id = Create();
            Rlgl.ActiveTextureSlot(0);
            return id;
        }
    }

    private protected bool IsSent => id != 0;

    private protected virtual void Free()
    {
        GraphicsMemory.ReleaseTexture(id);
        id = 0;
    }

    private protected virtual unsafe uint Create()
    {
        uint made;
        fixed (byte* data = pixels) made = TextureMemory.Load(data, Width, Height);
        SetUp(made, smooth, repeat);
        pixels = null; // they live in the graphics memory now
        return made;
    }

    private protected static void SetUp(uint texture, bool smooth, bool repeat)
    {
        int filter = smooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        int wrap = repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, wrap);
    }
}
