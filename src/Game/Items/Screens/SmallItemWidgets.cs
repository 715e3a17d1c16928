using System.Numerics;

namespace GameUI;

/// <summary>Describes the item of an icon while it is held down.</summary>
public sealed class ShowItemInfoTipButton : Component
{
    public CommonItemIcon icon = null!;

    /// <summary>Where the tip stands.</summary>
    public Node? showPos;

    protected override void OnCreate() =>
        Node.GetOrAdd<HeldTip>().Show = () => icon.data is { } item ? ItemInfoTipDialog.Show(item, showPos ?? Node) : null;
}

/// <summary>Spreads stars on an arc below its middle, the first on the left.</summary>
public sealed class RuneButton : Component
{
    public Node[] stars = [];
    public float radius = -39, angle = 30;

    public void SetStarLayout(int starCount)
    {
        for (int i = 0; i < stars.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(((starCount - 1) / 2f - i) * angle));
            stars[i].Active = i < starCount;
            stars[i].Position = new Vector3(sin, cos, 0) * radius;
        }
    }
}
