using System.Numerics;
using Engine;

namespace OrvPlugin;

/// <summary>Darkens the screen but for one rectangle, to which it draws the player's eye. It lies over the whole screen.</summary>
[Needs(typeof(UiRect))]
public sealed class QuadMask : Component
{
    readonly UiRect[] sides = new UiRect[4]; // left, right, below, above

    public Color Color { get; set; } = new(0, 0, 0, 0.7f);

    /// <summary>The camera that sees the places for <see cref="SetByWorld"/>; by default the one that films to the screen.</summary>
    [NotASetting] public Camera? Camera { get; set; }

    /// <summary>Leaves a part of the screen free, given in pixels from its lower left corner.</summary>
    public void Set(Bounds screenRect)
    {
        var own = Node.Rect!;
        var (all, from, to) = (own.Bounds, own.FromScreen(screenRect.Min), own.FromScreen(screenRect.Max));
        from = Vector2.Clamp(from, all.Min, all.Max);
        to = Vector2.Clamp(to, from, all.Max);
        Place(0, all.Min, new(from.X, all.Max.Y));
        Place(1, new(to.X, all.Min.Y), all.Max);
        Place(2, new(from.X, all.Min.Y), new(to.X, from.Y));
        Place(3, new(from.X, to.Y), new(to.X, all.Max.Y));
    }

    /// <summary>Leaves the surroundings of a place in the world free; the size is in pixels.</summary>
    public void SetByWorld(Vector3 position, Vector2 size)
    {
        var camera = Camera != null ? Camera : World.Get<Drawing>().MainCamera;
        if (camera == null)
        {
            Log.Error("camera not found");
            return;
        }
        var seen = camera.ToScreen(position);
        var middle = new Vector2(seen.X, seen.Y);
        Set(new(middle - size / 2, middle + size / 2));
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < sides.Length; i++)
        {
            var side = new Node("Side", Node);
            sides[i] = side.Add<UiRect>();
            side.Add<Picture>(p => p.Color = Color);
        }
        var middle = Node.Rect!.OnScreen.Center;
        Set(new(middle, middle));
    }

    void Place(int side, Vector2 min, Vector2 max)
    {
        sides[side].Size = max - min;
        sides[side].Node.Position = new((min + max) / 2, 0);
    }
}
