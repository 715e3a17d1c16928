using System.Numerics;

namespace GameUI;

/// <summary>Paper lanterns that rise into the night, small ones far away and large ones near.</summary>
public sealed class SkyLanterns : Component
{
    const float Margin = 100;
    Node[] lanterns = [];
    float time;

    public int Count { get; set; } = 12;

    /// <summary>How fast the nearest ones rise, in units a second.</summary>
    public float Speed { get; set; } = 26;

    protected override void OnCreate()
    {
        lanterns = new Node[Count];
        for (int i = 0; i < Count; i++)
        {
            lanterns[i] = new("Lantern", Node);
            lanterns[i].Add<UiRect>(r => r.SizeDelta = new(Size(i)));
            lanterns[i].Add<Picture>(p =>
            {
                p.Path = "scenes/night/lantern";
                p.Touchable = false;
            });
        }
        OnFrame();
    }

    protected override void OnFrame()
    {
        time += Time.RealDelta;
        var room = Node.Rect!.Size + new Vector2(0, 2 * Margin);
        for (int i = 0; i < lanterns.Length; i++)
        {
            float near = Nearness(i), height = (Part(i, 0.618f) * room.Y + time * Speed * (0.35f + 0.65f * near)) % room.Y;
            float sway = MathF.Sin(time * 0.5f + i * 2.1f);
            lanterns[i].Position = new((Part(i, 0.414f) - 0.5f) * room.X + sway * 14 * near, height - room.Y / 2, 0);
            lanterns[i].Angles = new(0, 0, sway * 4);
        }
    }

    /// <summary>From 0 for the farthest, which is drawn first, to 1.</summary>
    float Nearness(int i) => Count < 2 ? 1 : (float)i / (Count - 1);

    float Size(int i) => 46 + 150 * MathF.Pow(Nearness(i), 2.5f);

    /// <summary>Spreads numbers evenly over 0 to 1.</summary>
    static float Part(int i, float step) => (i * step + 0.13f) % 1;
}
