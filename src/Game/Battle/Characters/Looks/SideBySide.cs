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
        for (int i = 0; i < fighters.Count; i++)
        {
            float left = 0, right = 0; // among many, whoever asks for most on each side
            for (int k = 0; k < fighters.Count; k++)
            {
                if (k == i) continue;
                float room = RoomBetween(fighters[i], fighters[k], isFirst: i < k);
                (left, right) = (MathF.Min(left, room), MathF.Max(right, room));
            }
            fighters[i].characterRenderer.StepAside(left + right);
        }
    }

    /// <summary>How far the first has to make room for the second, along X.</summary>
    static float RoomBetween(CharacterCom one, CharacterCom other, bool isFirst)
    {
        var apart = one.Position - other.Position;
        float bodies = one.characterHealth.skinRadius + other.characterHealth.skinRadius,
            hidden = Breadth * bodies * (1 - MathF.Abs(apart.Z) / Depth) - MathF.Abs(apart.X);
        if (hidden <= 0) return 0;
        return apart.X > 0 || apart.X == 0 && isFirst ? hidden / 2 : -hidden / 2;
    }
}
