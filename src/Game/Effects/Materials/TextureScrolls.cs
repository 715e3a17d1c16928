using System.Numerics;

namespace GameClient;

/// <summary>Moves the picture of what is drawn on its node: a square, a ribbon, or else its skin.</summary>
public abstract class TextureScript : Component
{
    protected static readonly Vector4 Whole = new(1, 1, 0, 0);

    /// <summary>The value by which a shader knows the size and the offset of a picture.</summary>
    protected static string FrameOf(string texture) => texture + "_ST";

    protected void ShowFrame(string frameName, Vector2 offset, Vector2? size = null)
    {
        var shape = Get<SpriteShape>();
        var now = shape?.Frame ?? Skin.Of(Node).Current.GetVector(frameName, Whole);
        var frame = new Vector4(size ?? now.AsVector2(), offset.X, offset.Y);
        if (shape == null) Skin.Of(Node).SetVector(frameName, frame);
        else shape.Frame = frame;
    }
}

/// <summary>Shows the frames of a picture in turn, row by row from the top.</summary>
public sealed class SpriteSheetAnime : TextureScript
{
    static readonly string MainFrame = FrameOf(Skin.MainTexture);

    /// <summary>Columns and rows.</summary>
    public int uvX = 4, uvY = 2;
    public float fps = 24;

    float usedTime;

    protected override void OnEnable()
    {
        usedTime = 0;
        Show();
    }

    protected override void OnFrame()
    {
        Show();
        usedTime += Time.Delta;
    }

    void Show()
    {
        var (row, column) = Math.DivRem((int)(usedTime * fps) % (uvX * uvY), uvX);
        var size = new Vector2(1f / uvX, 1f / uvY);
        ShowFrame(MainFrame, new Vector2(column, uvY - 1 - row) * size, size);
    }
}

/// <summary>Scrolls a picture, by so much of it a second.</summary>
public class UVMove : TextureScript
{
    public float speedX = 0.5f, speedY;
    public string TexName = Skin.MainTexture;

    string frameName = "";
    Vector2 timeWent;

    protected override void OnCreate() => frameName = FrameOf(TexName);

    protected override void OnFrame()
    {
        timeWent += new Vector2(speedX, speedY) * Time.Delta;
        ShowFrame(frameName, timeWent);
    }
}

/// <summary>Scrolls a picture along its height only.</summary>
public sealed class AnimationScrollTexture : UVMove
{
    public AnimationScrollTexture()
    {
        speedX = 0;
        Speed = 0.25f;
    }

    public float Speed { get => -speedY; set => speedY = -value; }
}

/// <summary>Scrolls a picture of the material that its node wears, on everything that wears it.</summary>
public sealed class ScrollingTexture : TextureScript
{
    public Vector2 uvAnimationRate = new(1, 0);
    public string textureName = "_Distort";

    string frameName = "";
    Vector2 uvOffset;

    protected override void OnCreate() => frameName = FrameOf(textureName);

    protected override void OnLateFrame()
    {
        uvOffset += uvAnimationRate * Time.Delta;
        if ((Get<Skin>()?.Material ?? Get<MeshDrawer>()?.Material) is { } shared)
            shared.Set(frameName, shared.GetVector(frameName, Whole) with { Z = uvOffset.X, W = uvOffset.Y });
    }
}
