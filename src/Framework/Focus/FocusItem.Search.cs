using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

// Where the focus goes from here.
public partial class FocusItem
{
    const float Narrowest = 0.45f, AlmostStraight = 0.9f, Straight = 0.99f, SiblingBonus = 1500;

    /// <summary>
    /// Neighbors that a screen names; without them the best one in that way is found. In layouts "left" and "right" are places.
    /// </summary>
    [NotASetting] public FocusItem? Left { get; set; }
    [NotASetting] public FocusItem? Right { get; set; }
    [NotASetting] public FocusItem? Up { get; set; }
    [NotASetting] public FocusItem? Down { get; set; }

    /// <summary>Keeps the focus from leaving in that way.</summary>
    public bool DisableLeft { get; set; }
    public bool DisableRight { get; set; }
    public bool DisableUp { get; set; }
    public bool DisableDown { get; set; }

    /// <summary>The item to which the focus moves from here; itself when there is no other.</summary>
    public virtual FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        var (isBlocked, named, way) = dir switch
        {
            FocusDirType.Left => (DisableLeft, Left, -Vector2.UnitX),
            FocusDirType.Right => (DisableRight, Right, Vector2.UnitX),
            FocusDirType.Up => (DisableUp, Up, Vector2.UnitY),
            _ => (DisableDown, Down, -Vector2.UnitY),
        };
        if (isBlocked) return this;
        if (named != null && named!.IsActive) return named;
        return Search(way, list) ?? this;
    }

    /// <summary>The best one in a direction: straight ahead on the same row or list, else in about that direction and near.</summary>
    public virtual FocusItem? Search(Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        var (origin, view) = (GetScreenPos(), View);
        var across = (Vector2.One - Vector2.Abs(dir)) * Marked.OnScreen.Size / 2;
        float unit = World.Get<UiSystem>().WindowSize.Y / 2, bestScore = 0;
        FocusItem? best = null;
        for (int i = 0; i < list.Count; i++)
        {
            var candidate = list[i];
            if (ReferenceEquals(candidate, this)) continue;
            var way = candidate.GetScreenPos() - origin;
            // From where a wide control is nearest to it, else small ones below are never met.
            way = (way - Vector2.Clamp(way, -across, across)) / unit;
            float length = way.Length(), dot = Vector2.Dot(dir, way) / length;
            if (!(dot > Narrowest)) continue; // also when both stand at the same place
            bool isSibling = candidate.Node.Parent == Node.Parent || candidate.Node.Parent == Node
                || view is not null && candidate.View == view;
            float score = 10 / length + WeightByDot(dot) + (dot > Straight && isSibling ? SiblingBonus : 0);
            if (score <= bestScore || candidate.View != view && candidate.IsScrolledOut || !candidate.IsActive) continue;
            (best, bestScore) = (candidate, score);
        }
        return best;
    }

    /// <summary>What the angle counts: the same for all that are almost straight ahead.</summary>
    public float WeightByDot(float dot) => dot > AlmostStraight ? 1000 : dot * 1000;
}
