using System.Numerics;

namespace Game;

/// <summary>Keeps the bars over a crowd apart: where two would touch, one hangs above the other.</summary>
sealed class BarStacks
{
    /// <summary>What stays free between two of them, and how far one may hang above its own head.</summary>
    const float Gap = 2, Highest = 60;

    readonly List<HUDCharacterProgress> shown = [];
    readonly List<Bounds> taken = [];

    public void KeepApart(Dictionary<DisplayHUD, HUDCharacterProgress>.ValueCollection bars)
    {
        shown.Clear();
        taken.Clear();
        foreach (var bar in bars)
            if (bar.Node.Active) shown.Add(bar);
        shown.Sort(static (one, other) => Order(one).CompareTo(Order(other)));
        foreach (var bar in shown) bar.LiftTo(FindRoom(bar.Room, bar.Lift));
    }

    // Who hangs higher already stays above, or bars would change places as their fighters sway.
    static float Order(HUDCharacterProgress bar) => bar.Node.Position.Y + bar.Lift / 2;

    float FindRoom(Bounds room, float lift)
    {
        room = Raised(room, -lift);
        float height = 0;
        for (int i = 0; i < taken.Count && height <= Highest; i++)
        {
            if (!taken[i].Touches(Raised(room, height))) continue;
            height = taken[i].Max.Y + Gap - room.Min.Y;
            i = -1; // higher up it may touch others
        }
        if (height > Highest) height = 0; // it would no longer seem to be his
        taken.Add(Raised(room, height));
        return height;
    }

    static Bounds Raised(Bounds room, float height) => new(room.Min + new Vector2(0, height), room.Max + new Vector2(0, height));
}
