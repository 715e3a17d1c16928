using System.Numerics;

namespace Game;

/// <summary>
/// A component of a skill, on its node or below. It serves many casts of many users: it listens to its skill once, in
/// <c>OnCreate</c>, begins anew in <c>OnEnable</c>, and knows its cast only from <see cref="SkillBase.doSkillSpawned"/> on.
/// </summary>
public abstract class SkillBaseAssist : Component
{
    /// <summary>A switch that one component sets by chance and others ask.</summary>
    public bool Enable;

    public SkillBase skillBase =>
        field ??= Node.GetAbove<SkillBase>() ?? throw new InvalidOperationException($"{this} belongs to no skill");

    /// <summary>What it takes from a pool, so that some can be made before the battle.</summary>
    public virtual Template? Spawns => null;

    /// <summary>Who has cast it, for components that make no sense without.</summary>
    protected CharacterCom User => skillBase.skillInfo.user!;

    protected void Listen(SkillAffectIndex index, Action<CharacterCom> handler) => skillBase.doSkillAffectDic[index] += handler;

    protected Node? ShowHitEffect(Vector3 position) => skillBase.hitEffect is { } effect ? Pool.SpawnHit(effect, position) : null;
    protected Node? ShowHitEffect(CharacterCom hit, Vector3 position) => ShowHitEffect(hit.characterRenderer.Seen(position));

    protected static SkillBase SpawnSub(Template skill, in SkillInfo cast) => SkillBase.SpawnSkill(SkillBase.Of(skill), cast, true);

    protected static Vector3 PointOf(CharacterCom character, MountPointType point) =>
        character.characterSkill.mountPointsDic[point].WorldPosition;

    /// <summary>Hurts somebody in the user's name, as critically and with the sort of damage that the cast has.</summary>
    protected void Hurt(CharacterCom character, float amount, bool direct = false, HitArgs? args = null, bool isIgnoreImmunity = false) =>
        character.characterHealth.Damage(skillBase.Critial, amount, skillBase.skillInfo.isMagicDamage, false, skillBase.skillInfo.user,
            direct, args ?? skillBase.HitArgs, isIgnoreImmunity);

    /// <summary>Hears of somebody's wounds until the cast is over.</summary>
    protected void WhenHurt(CharacterCom character, OnHurt handler)
    {
        character.characterHealth.doHurt += handler;
        skillBase.WhenCastEnds(() => character.characterHealth.doHurt -= handler);
    }

    protected void BeforeUserIsHurt(OnHurtBefore handler)
    {
        var health = User.characterHealth;
        health.onBeforeHurt += handler;
        skillBase.WhenCastEnds(() => health.onBeforeHurt -= handler);
    }

    protected void WhenUserDies(Action<CharacterCom?> handler)
    {
        var health = User.characterHealth;
        health.doDeath += handler;
        skillBase.WhenCastEnds(() => health.doDeath -= handler);
    }

    protected void WhenSomebodyComes(Action<Type, CharacterCom> handler)
    {
        if (GameEvent.Ins is not { } events) return;
        events.OnCharacterSpawn += handler;
        skillBase.WhenCastEnds(() => events.OnCharacterSpawn -= handler);
    }
}

/// <summary>Takes over the end of the skill on its node, and calls <see cref="SkillBase.DespawnImmediately"/> when all has faded.</summary>
public interface ISkillFadeOut
{
    void FadeOut();
}

/// <summary>Keeps the passive skill on its node at work for a while after its user's death.</summary>
public interface IOutlivesUser;

/// <summary>Does something when a cast is prepared. It is asked on the sample, before there is any skill, and may keep nothing.</summary>
public abstract class SkillPreWarmBase : Component
{
    public abstract void OnSkillPrepare(SkillInfo info, SkillBase skillBase);
}

/// <summary>Shows a mark where the skill will appear; the mark takes itself away.</summary>
public sealed class SkillPreWarmShowRune : SkillPreWarmBase
{
    public Template? rune;

    public override void OnSkillPrepare(SkillInfo info, SkillBase skillBase) =>
        rune?.Build(setup: made => made.WorldPosition = skillBase.GetSpawnPos(info));
}

/// <summary>Ends a skill when the next teams take the field.</summary>
public sealed class DespawnWhenDead : Component
{
    public void InitData(SkillBase skillBase)
    {
        var mode = GameManager.ins!.gameModeBase;
        mode.OnSpawnNextWave += skillBase.DespawnImmediately;
        skillBase.WhenCastEnds(() => mode.OnSpawnNextWave -= skillBase.DespawnImmediately);
    }
}
