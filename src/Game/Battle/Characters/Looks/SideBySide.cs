using System.Numerics;

namespace Game;

/// <summary>
/// Draws fighters a little apart who would hide each other from the camera, and with them what is seen of their skills.
/// A boss stays where he is, and who stands before him moves a small step aside. Before the next frame all are back where they are, so that
/// the fight goes on as if nobody had looked.
/// </summary>
sealed class SideBySide : WorldService
{
    const float Breadth = 1.5f; // how far apart they are drawn, as a share of their bodies
    const float Depth = 4.5f; // so far behind somebody one is seen whole

    readonly List<CharacterCom> fighters = [];
    Body[] bodies = [];
    bool isSeen;

    /// <summary>The skills at work of which something is seen.</summary>
    public HashSet<SkillBase> Skills { get; } = [];

    public override int Order => 900; // after all have moved

    protected override void BeforeFrame()
    {
        if (!isSeen) return;
        foreach (var skill in Skills) skill.StepBack();
        foreach (var fighter in fighters) if (!fighter.IsDestroyed) fighter.characterRenderer.StepBack();
    }

    protected override void Frame()
    {
        isSeen = World.Get<Drawing>().MainCamera != null;
        if (!isSeen) return;
        foreach (var fighter in fighters) if (!fighter.IsDestroyed && !fighter.IsAlive) fighter.characterRenderer.StayAside();
        fighters.Clear();
        foreach (var members in CharacterManager.allCharacters.Values) fighters.AddRange(members);
        var right = Vector3.Normalize(World.Get<Drawing>().MainCamera!.Node.Right with { Y = 0 });
        if (bodies.Length < fighters.Count) bodies = new Body[fighters.Count * 2];
        for (int i = 0; i < fighters.Count; i++) bodies[i] = new(fighters[i], right);
        var present = bodies.AsSpan(0, fighters.Count);
        for (int i = 1; i < present.Length; i++)
            for (int k = 0; k < i; k++) MakeRoom(ref present[k], ref present[i]);
        for (int i = 0; i < fighters.Count; i++) fighters[i].characterRenderer.StepAside(right, bodies[i].Left + bodies[i].Right);
        foreach (var skill in Skills) skill.StepAside();
    }

    static void MakeRoom(ref Body one, ref Body other)
    {
        float apart = one.Across - other.Across, deep = MathF.Abs(one.Deep - other.Deep),
            hidden = Breadth * (one.Radius + other.Radius) * (1 - deep / Depth) - MathF.Abs(apart);
        if (hidden <= 0) return;
        if (apart >= 0) Part(ref other, ref one, hidden);
        else Part(ref one, ref other, hidden);
    }

    static void Part(ref Body left, ref Body right, float room)
    {
        float share = left.IsBoss == right.IsBoss ? 0.5f : left.IsBoss ? 0 : 1;
        left.Left = MathF.Min(left.Left, -room * share);
        right.Right = MathF.Max(right.Right, room * (1 - share));
    }

    /// <summary>Where somebody stands for the camera, and how far the one who asks for most on each side wants them to move.</summary>
    struct Body(CharacterCom fighter, Vector3 right)
    {
        public readonly float Across = Vector3.Dot(fighter.Position, right),
            Deep = fighter.Position.X * right.Z - fighter.Position.Z * right.X, Radius = fighter.characterHealth.skinRadius;
        public readonly bool IsBoss = fighter.characterControl.IsBoss;
        public float Left, Right;
    }
}
