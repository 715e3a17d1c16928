using System.Numerics;

namespace Game;

/// <summary>
/// Warns on the ground of an enemy's skill: one mark shows where it will fall, and when the other has filled that, it does.
/// </summary>
public sealed class RunePreWarnBase : Component
{
    public Node red = null!, white = null!;

    CharacterSkill? caster;
    float time, timer;

    /// <summary>Null for a skill that gives no warning.</summary>
    public static RunePreWarnBase? Show(CharacterSkill user, SkillUseInfo info)
    {
        var slot = user.skillSlots[info.skillIndex];
        if (slot.skillObject is not { runeInfo: { ShowPreWarn: true } rune } skill
            || TemplateOf(rune.runeType) is not { } mark) return null;
        var place = rune.runeType == SkillRuneType.Circle ? MiddleOf(skill, slot.skillInfo) with { Y = user.Position.Y } : user.Position;
        var warning = Pool.SpawnEffect(mark, place, user.Node.WorldRotation).Get<RunePreWarnBase>()!;
        warning.Show(user, slot.TriggerTime + rune.strikeDelay, rune.reachRadius);
        return warning;
    }

    /// <summary>Whether the skill is still to come.</summary>
    public bool IsWarning => !IsDestroyed && caster != null;

    /// <summary>Whether a place lies in the circle.</summary>
    public bool Covers(Vector3 place) => ((place - Node.WorldPosition) with { Y = 0 }).Length() <= red.Scale.X / 2;

    /// <summary>Takes it away, unless the pool has given it to somebody else meanwhile.</summary>
    public void Hide(CharacterSkill user)
    {
        if (!IsDestroyed && user.Is(caster)) Pool.DespawnEffect(Node);
    }

    protected override void OnFrame()
    {
        if (caster == null) return;
        timer += Time.Delta;
        if (timer >= time) Pool.DespawnEffect(Node);
        else white.Scale = (red.Scale * (timer / time)) with { Y = 1 };
    }

    protected override void OnDisable() => caster = null;

    void Show(CharacterSkill user, float seconds, float size)
    {
        caster = user;
        time = seconds;
        timer = 0;
        red.Scale = new(size, 1, size);
        white.Scale = Vector3.Zero;
    }

    // A skill that appears at its user strikes at its reach; all others know their place.
    static Vector3 MiddleOf(SkillBase skill, in SkillInfo cast) => skill.GetSpawnPos(cast)
        + (skill.skillSpawnInfo.pos is SkillSpawnType.User or SkillSpawnType.MountPoint
            ? cast.user!.Node.Forward * skill.useDistance
            : default);

    static Template? TemplateOf(SkillRuneType shape) => shape switch
    {
        SkillRuneType.Circle or SkillRuneType.Fixed => SceneObjectManager.Ins?.runePreWarnCircleRes,
        SkillRuneType.Sector => SceneObjectManager.Ins?.runePreWarnSectorRes,
        SkillRuneType.Line => SceneObjectManager.Ins?.runePreWarnLineRes,
        _ => null,
    };
}
