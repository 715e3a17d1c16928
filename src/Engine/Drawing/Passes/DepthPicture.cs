using Raylib_cs;

namespace Engine;

/// <summary>A square picture of nothing but depths, which is drawn into and read from.</summary>
sealed class DepthPicture
{
    uint target;
    int size;

    ~DepthPicture() => GraphicsMemory.ReleaseTarget(target);

    public uint Texture { get; private set; }

    public void Fit(int side)
    {
        if (side == size) return;
        GraphicsMemory.ReleaseTarget(target); // takes the texture along
        size = side;
        target = Rlgl.LoadFramebuffer();
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        if (!GraphicsCard.IsThere)
        {
            Rlgl.EnableTexture(Texture);
            GraphicsDriver.CoarsenDepths(size);
            Rlgl.DisableTexture();
        }
        Rlgl.FramebufferAttach(target, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    /// <summary>Empties it and makes it what is drawn into.</summary>
    public void Clear()
    {
        Rlgl.EnableFramebuffer(target);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Takes over another of its size and makes itself what is drawn into.</summary>
    public void CopyFrom(DepthPicture other)
    {
        PixelCopy.Depths(other.target, target, size);
        Rlgl.EnableFramebuffer(target);
    }
}
