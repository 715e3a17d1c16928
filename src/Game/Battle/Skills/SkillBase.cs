using System.Numerics;

namespace Game;

/// <summary>Whose sides a skill works on, seen from its user.</summary>
public enum AffectUnionType { Self, Ally, Enemy, None = 100 }

/// <summary>
/// The hub of a skill's node, which comes from the pool for each cast. The components beside it do the work: some say whom and
/// when by calling <see cref="Affect"/>, the others listen for that.
/// </summary>
public sealed partial class SkillBase : Component
{
    /// <summary>How it is aimed, and how the ground warns of it.</summary>
    public SkillRuneInfo runeInfo = new();

    /// <summary>Whether one is made before the battle.</summary>
    public bool needPreload = true;

    /// <summary>The point of the body that it leaves from.</summary>
    public MountPointType mpType;

    public SkillSpawnInfo skillSpawnInfo;

    /// <summary>What is seen on those whom it hits, and on the user while the cast is prepared.</summary>
    public Template? hitEffect, gatherEffect;
    public MountPointType gatherMPType;

    public Sound? skillAudio;
    public bool PlayAudioWhenPrepare;

    /// <summary>From how far away it can be cast.</summary>
    public float useDistance = 30;

    public AffectUnionType affectUnionType = AffectUnionType.None;

    /// <summary>What this cast was given; it comes after the components were switched on.</summary>
    [NotASetting] public SkillInfo skillInfo;

    /// <summary>What its damage tells those whom it hurts, where no component says something of its own.</summary>
    [NotASetting] public HitArgs? HitArgs;

    Action? undoCast;
    bool isInUse;

    public event Action<SkillInfo>? doSkillPreSpawned;
    public event Action? doSkillSpawned, doSkillDespawn;

    /// <summary>What it was made of.</summary>
    public Template Template { get; private set; } = null!;

    /// <summary>Whether it still works; what fades out doesn't.</summary>
    public bool effective { get; private set; }

    /// <summary>The effects and skills that its casts take from the pools, several at a time.</summary>
    public IEnumerable<Template> Spawned =>
        Node.AllBelow<SkillBaseAssist>().Select(static assist => assist.Spawns).Append(hitEffect).OfType<Template>();

    /// <summary>The looks of the buffs that it and what it spawns bring.</summary>
    public IReadOnlySet<string> BuffLooks => field ??= FindLooks([], []);

    SkillPreWarmBase[] Prewarms => field ??= [.. Node.Components.OfType<SkillPreWarmBase>()];

    /// <summary>The sample of a template: it tells what the skill is like and is what others are spawned from, but never works.</summary>
    public static SkillBase Of(Template template)
    {
        var sample = template.Peek<SkillBase>() ?? throw new InvalidOperationException($"{template.Path} is no skill");
        sample.Template = template;
        return sample;
    }

    /// <param name="autoSetAffect">Whether the template decides on which sides it works, or else the caller.</param>
    public static SkillBase SpawnSkill(SkillBase skillObject, SkillInfo skillInfo, bool autoSetAffect,
        IEnumerable<Action<SkillBase>>? changes = null)
    {
        var skill = Pool.SpawnSkill(skillObject.Template, skillObject.GetSpawnPos(skillInfo)).Get<SkillBase>()!;
        skill.Template = skillObject.Template;
        if (changes is not null)
            foreach (var change in changes) change(skill);
        if (autoSetAffect) skillInfo.affectUnion = skill.SidesFor(skillInfo);
        skill.doSkillPreSpawned?.Invoke(skillInfo);
        skill.SetSkill(skillInfo);
        skill.doSkillSpawned?.Invoke();
        return skill;
    }

    /// <summary>Called on the sample when a cast is prepared.</summary>
    public void CallPreWarm(SkillInfo info)
    {
        foreach (var step in Prewarms) step.OnSkillPrepare(info, this);
    }

    /// <summary>Ends the cast, softly if it can fade. Only the first call counts.</summary>
    public void Despawn()
    {
        if (!effective) return;
        StopWorking();
        if (Get<ISkillFadeOut>() is { } fade) fade.FadeOut();
        else DespawnImmediately();
    }

    public void DespawnImmediately()
    {
        if (!isInUse) return;
        isInUse = false;
        StopWorking();
        doSkillDespawn?.Invoke();
        Pool.DespawnSkill(Node);
    }

    public void DespawnDelay(float delayTime) => After(delayTime, Despawn);

    /// <summary>Has something undone when this cast is over, such as a handler on the user.</summary>
    public void WhenCastEnds(Action undo) => undoCast += undo;

    protected override void OnCreate() => LayerManager.SetLayerRecursion(Node, GameLayer.skill);

    protected override void OnEnable()
    {
        effective = true;
        isInUse = true;
        skillInfo = default;
        HitArgs = null;
        ForgetTargets();
        if (Looks.Length > 0) World.Get<SideBySide>().Skills.Add(this);
    }

    // One that was built and not cast, as for a picture, is only there to be seen.
    protected override void OnStart()
    {
        if (Template is not null) return;
        effective = isInUse = false;
        foreach (var assist in Node.AllBelow<SkillBaseAssist>()) assist.Enabled = false;
    }

    protected override void OnDisable()
    {
        effective = false;
        World.Get<SideBySide>().Skills.Remove(this);
        StepBack();
        var undo = undoCast;
        undoCast = null;
        shareRigidBody = null;
        undo?.Invoke();
    }

    HashSet<string> FindLooks(HashSet<string> looks, HashSet<Template> seen)
    {
        looks.UnionWith(Node.AllBelow<SkillBuff>().Select(static buff => buff.buffEffect).Where(static look => look != ""));
        foreach (var spawned in Spawned.Where(seen.Add))
            if (spawned.Peek<SkillBase>() != null) Of(spawned).FindLooks(looks, seen);
        return looks;
    }

    CharacterUnion SidesFor(in SkillInfo info)
    {
        if (affectUnionType == AffectUnionType.None) Node.LogWarning("该技能不影响任何单位");
        return (affectUnionType, info.user) switch
        {
            (AffectUnionType.Self, { } user) => user.characterState.union,
            (AffectUnionType.Ally, { } user) => user.characterAttack.allyUnion,
            (AffectUnionType.Enemy, { } user) => user.characterAttack.enemyUnion,
            _ => info.affectUnion,
        };
    }

    void SetSkill(in SkillInfo info)
    {
        skillInfo = info;
        if (!PlayAudioWhenPrepare && info.user != null) info.user.characterVoice.Play(skillAudio);
        Vector3 position = GetSpawnPos(info);
        Node.WorldPosition = position;
        Node.WorldRotation = GetSpawnRot(info, position);
        if (info.target != null)
            Get<SkillSetTargetAtSpawn>()?.SetTargetPosition(info.target.characterSkill.mountPointsDic[MountPointType.Foot].WorldPosition);
        if (GameManager.ins is { GameMode: GameMode.PinnacleArena }) Node.GetOrAdd<DespawnWhenDead>().InitData(this);
    }

    void StopWorking()
    {
        effective = false;
        skillInfo.user?.characterSkill.currentSkills.Remove(this);
    }
}
