using System.Numerics;

namespace Game;

/// <summary>
/// Draws fighters a little apart who would hide each other from the cameras, which all look towards -Z.
/// Before the next frame their figures are back where they stand, so that the fight goes on as if nobody had looked.
/// </summary>
sealed class SideBySide : WorldService
{
    const float Breadth = 1.5f; // how far apart they are drawn, as a share of their bodies
    const float Depth = 4.5f; // so far behind somebody one is seen whole

    readonly List<CharacterCom> fighters = [];
    Body[] bodies = [];

    public override int Order => 900; // after all have moved

    protected override void BeforeFrame()
    {
        foreach (var fighter in fighters) if (!fighter.IsDestroyed) fighter.characterRenderer.StepBack();
    }

    protected override void Frame()
    {
        foreach (var fighter in fighters) if (!fighter.IsDestroyed && !fighter.IsAlive) fighter.characterRenderer.StayAside();
        fighters.Clear();
        foreach (var members in CharacterManager.allCharacters.Values) fighters.AddRange(members);
        if (World.Get<Drawing>().MainCamera == null) return; // nobody is looking
        if (bodies.Length < fighters.Count) bodies = new Body[fighters.Count * 2];
        for (int i = 0; i < fighters.Count; i++) bodies[i] = new(fighters[i]);
        var present = bodies.AsSpan(0, fighters.Count);
        for (int i = 1; i < present.Length; i++)
            for (int k = 0; k < i; k++) MakeRoom(ref present[k], ref present[i]);
        for (int i = 0; i < fighters.Count; i++) fighters[i].characterRenderer.StepAside(bodies[i].Left + bodies[i].Right);
    }

    static void MakeRoom(ref Body one, ref Body other)
    {
        float apart = one.X - other.X, deep = MathF.Abs(one.Z - other.Z),
            hidden = Breadth * (one.Radius + other.Radius) * (1 - deep / Depth) - MathF.Abs(apart);
        if (hidden <= 0) return;
        if (apart >= 0) Part(ref other, ref one, hidden / 2);
        else Part(ref one, ref other, hidden / 2);
    }

    static void Part(ref Body left, ref Body right, float room)
    {
        left.Left = MathF.Min(left.Left, -room);
        right.Right = MathF.Max(right.Right, room);
    }

    /// <summary>Where somebody stands, and how far the one who asks for most on each side wants them to move.</summary>
    struct Body(CharacterCom fighter)
    {
        public readonly float X = fighter.Position.X, Z = fighter.Position.Z, Radius = fighter.characterHealth.skinRadius;
        public float Left, Right;
    }
}
