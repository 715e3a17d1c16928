using System.Numerics;

namespace Game;

// Where it is seen: at the figures of those whom it leaves and reaches, who may be drawn a side step aside.
public sealed partial class SkillBase
{
    Vector3 steppedAside;

    /// <summary>What is only there to be seen.</summary>
    Node[] Looks => field ??=
        [.. Node.Children.Where(static child => child.GetBelow<SkillBaseAssist>() == null && child.GetBelow<Collider>() == null)];

    /// <summary>Moves what is seen, and nothing that counts, until <see cref="StepBack"/>.</summary>
    public void StepAside()
    {
        var aside = WayAside();
        if (aside == default) return;
        steppedAside = Vector3.Transform(aside / Node.WorldScale, Quaternion.Conjugate(Node.WorldRotation));
        foreach (var look in Looks) look.Position += steppedAside;
    }

    public void StepBack()
    {
        if (steppedAside == default) return;
        foreach (var look in Looks) look.Position -= steppedAside;
        steppedAside = default;
    }

    Vector3 WayAside()
    {
        bool isMarked = skillSpawnInfo.pos == SkillSpawnType.BuildIn && runeInfo.runeType != SkillRuneType.None;
        if (isMarked || skillInfo.user is not { IsDestroyed: false } user) return default; // it strikes where the ground shows it
        var from = user.characterRenderer.Aside;
        if (skillInfo.target is not { IsDestroyed: false } target) return from;
        float left = Vector3.Distance(Node.WorldPosition, target.Position), done = Vector3.Distance(Node.WorldPosition, user.Position);
        return Vector3.Lerp(from, target.characterRenderer.Aside, done / MathF.Max(done + left, 0.01f));
    }
}
