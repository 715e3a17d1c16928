using System.Numerics;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>Does something to the picture on its node.</summary>
[Needs(typeof(Picture))]
public abstract class PictureScript : Component
{
    protected Picture Picture => field ??= Node.GetOrAdd<Picture>();
}

/// <summary>Gives a picture that has none the one that game data would mean by these names.</summary>
public sealed class ImageSpriteReassign : PictureScript
{
    public string AtlasName = AtlasManager.UIAtlasName, SpriteName = "";

    protected override void OnCreate()
    {
        if (Picture.Image is null) Picture.Image = AtlasManager.GetSprite(AtlasName, SpriteName);
    }
}

/// <summary>Shows one of its pictures by chance, each time that it is switched on.</summary>
public sealed class ChooseBGRandom : PictureScript
{
    public ImagePath[] image = [];

    protected override void OnEnable()
    {
        if (image.Length > 0) Picture.Path = image[Random.Shared.Next(image.Length)];
    }
}

public sealed class UIEffect_CircleImage : PictureScript
{
    protected override void OnCreate() => Picture.Cut = PictureCut.Round;
}

/// <summary>Cuts the lower left and the upper right corner off a picture.</summary>
public sealed class ClipImageEffect : PictureScript
{
    protected override void OnCreate()
    {
        if (Picture.IsSimple()) Picture.Cut = PictureCut.Slanted;
    }
}

/// <summary>Moves the corners of a picture.</summary>
public sealed class ClipImageByMoveVert : PictureScript
{
    public Vector2 LT, LB, RT, RB;

    protected override void OnCreate()
    {
        if (Picture.IsSimple()) Picture.Skew = [LB, LT, RT, RB];
    }
}

/// <summary>Scrolls a picture within its rectangle again and again, in real time.</summary>
public sealed class UIEffect_RawImage_UVMove : PictureScript
{
    /// <summary>Rounds a second.</summary>
    public float speed = 1;

    /// <summary>What is seen at the start and at the end of a round: see <see cref="Engine.Picture.Excerpt"/>.</summary>
    public Vector4 from = Vector4.One, to = new(-1, -1, 1, 1);

    float time;

    protected override void OnFrame()
    {
        time += Time.RealDelta * speed;
        time -= MathF.Floor(time);
        Picture.Excerpt = Vector4.Lerp(from, to, time);
    }
}

/// <summary>A picture that remembers the size at which it was drawn.</summary>
public sealed class RawImagePot : PictureScript
{
    public Vector2 OriginSize = new(100);

    public void SetOriginSize()
    {
        var rect = Node.Rect!;
        rect.AnchorMax = rect.AnchorMin;
        rect.SizeDelta = OriginSize;
    }
}

/// <summary>Takes the color out of the picture or text on its node.</summary>
public sealed class Gray : Component
{
    protected override void OnCreate() => Get<Visual>()?.Grey = true;
}

/// <summary>Gives the text on its node a font by name.</summary>
[Needs(typeof(Label))]
public sealed class TextFontReassign : Component
{
    public string FontName = "sans";

    protected override void OnCreate() => Get<Label>()!.Face = FontName;
}

file static class SimplePictures
{
    public static bool IsSimple(this Picture picture)
    {
        if (picture.Image is not { Slice.IsNone: false }) return true;
        Log.Error("这个组件只能用在simple的image上");
        return false;
    }
}
