using System.Numerics;

namespace Game;

/// <summary>One skill of a character, or of an artifact, with its cooldown.</summary>
[TemplateRecord]
public class CharacterSkillSlot
{
    /// <summary>The clip of its cast; without one it takes no time.</summary>
    public Clip? animation;

    /// <summary>Its template below skill/; a hero's skill without one has that of its row.</summary>
    public string skillObjectName = "";

    /// <summary>Whether it leaves from where its template says, or else from <see cref="mountPointType"/>.</summary>
    public bool useSkillBuildInMountPoint = true;
    public MountPointType mountPointType;

    /// <summary>For how many seconds the ground warns of it; if not written, until its clip lets it come off.</summary>
    public float TriggerTime;

    /// <summary>How fast its clip plays until then.</summary>
    [NotASetting] public float windupSpeed = 1;

    /// <summary>Whether it is there from the beginning and is never cast.</summary>
    public bool isPassive;

    /// <summary>Whether it waits for the player, unless the fight is automatic.</summary>
    public bool controlByPlayer;

    /// <summary>Whether it has been used as often as it may.</summary>
    [NotASetting] public bool NoMoreChance;

    /// <summary>Whether a passive skill is in force, as its button shows.</summary>
    [NotASetting] public bool isActive;

    [NotASetting] public bool unlocked = true, isMagicDamage;
    [NotASetting] public float CD, currentCD, magicEarning, physicsEarning;
    [NotASetting] public float?[] args = [];

    /// <summary>The sample of its template; null for a skill that is locked or does nothing in battles.</summary>
    [NotASetting] public SkillBase? skillObject;

    /// <summary>What the last cast was prepared with.</summary>
    [NotASetting] public SkillInfo skillInfo;

    /// <summary>What the player has asked for, until the cast begins or can't be meant now; it tells whether the cast goes on.</summary>
    [NotASetting] public Func<bool>? Wish;

    /// <summary>At whom that is to be cast, once somebody has been chosen.</summary>
    [NotASetting] public CharacterCom? WishTarget;

    /// <summary>Whether a press that had to wait has broken a trick. No other such press does until the next cast.</summary>
    [NotASetting] public bool HasBrokenAhead;

    Node? gatherEffect;
    Dictionary<string, Action<SkillBase>>? staging;

    public int index { get; protected set; }

    /// <summary>Whose it is; an artifact's belongs to a <see cref="Side"/> instead.</summary>
    public CharacterSkill? Owner { get; protected set; }
    public CharacterUnion Side { get; internal set; }

    /// <summary>The hero's skill; blows have none.</summary>
    public GameClient.SkillInfo? clientInfo { get; private set; }

    /// <summary>What scripts change in each of its casts. Skills are shared, so each change is taken back when its cast ends.</summary>
    internal Dictionary<string, Action<SkillBase>> Staging => staging ??= [];

    /// <summary>Who casts has to ask this: casting itself doesn't.</summary>
    public bool Useable => unlocked && currentCD <= 0;

    public bool IsPrepared => skillInfo.user != null;

    public void StartCd()
    {
        currentCD = CD;
        Wish = null;
        HasBrokenAhead = false;
    }

    public void StartHalfCd() => currentCD = CD * 0.5f;

    /// <summary>Lets it come off after so many seconds, if its clip doesn't take as long by itself.</summary>
    public void WindUp(float seconds)
    {
        float usual = TriggerTime * windupSpeed;
        TriggerTime = Math.Max(usual, seconds);
        windupSpeed = usual / TriggerTime;
    }

    /// <summary>Counts some seconds off the cooldown.</summary>
    public void UpdateCd(float seconds)
    {
        if (currentCD > 0 && unlocked && !isPassive) currentCD -= seconds;
    }

    public static float?[] ArgsOf(GameClient.SkillInfo skill) =>
        [.. Enumerable.Range(0, skill.Data.GetEffectParamCount()).Select(skill.GetEffectParam)];

    /// <summary>Takes a skill's numbers. Battles begin with half of its cooldown to go.</summary>
    public virtual void InitData(GameClient.SkillInfo skill, int index, CharacterCom? owner)
    {
        this.index = index;
        clientInfo = skill;
        Owner = owner?.characterSkill;
        unlocked = skill.Unlocked;
        if (skill.Data.IsNullSkill) return;
        CD = skill.CDTime * (GameManager.ins?.gameModeBase.SkillCdReduce ?? 1);
        if (unlocked && !isPassive) StartHalfCd();
        args = ArgsOf(skill);
        magicEarning = skill.MEarnings;
        physicsEarning = skill.PEarnings;
        isMagicDamage = skill.PEarnings == 0;
        if (magicEarning != 0 && physicsEarning != 0) Log.Error($"技能:{skill.Data.Name} 物理和魔法收益均不为0,！！！！！！请检查数值");
        controlByPlayer |= skill.IsMainSkill;
        isActive = unlocked && isPassive;
    }

    /// <summary>Gets ready for the battle; a passive skill begins to work.</summary>
    public virtual void Init()
    {
        if (!unlocked) return;
        InitGatherEffect();
        if (!isPassive) return;
        skillInfo = new(this, default, Quaternion.Identity, Owner!, null, Owner!.mountPointsDic[skillObject!.mpType], true);
        Owner.Keep(Spawn());
    }

    public virtual void InitGatherEffect()
    {
        if (!unlocked || skillObject?.gatherEffect is not { } template) return;
        gatherEffect = template.Build(Owner!.mountPointsDic[skillObject.gatherMPType]);
        gatherEffect.Active = false;
    }

    /// <summary>Begins a cast; the cooldown runs from here, whether the skill comes off or not.</summary>
    public virtual void Prepare(SkillUseInfo? useInfo)
    {
        StartCd();
        Aim(Owner!.skillTarget is { IsAlive: true } target ? target : null, useInfo!.skillPosition, Quaternion.Identity);
    }

    public virtual SkillBase Spawn()
    {
        HideGatherEffect();
        return SkillBase.SpawnSkill(skillObject!, skillInfo, true, staging?.Values);
    }

    internal void HideGatherEffect()
    {
        if (gatherEffect != null) gatherEffect.Active = false;
    }

    protected void Aim(CharacterCom? target, Vector3 position, Quaternion rotation)
    {
        if (skillObject == null) return;
        if (gatherEffect != null) gatherEffect.Active = true;
        var from = Owner!.mountPointsDic[useSkillBuildInMountPoint ? skillObject.mpType : mountPointType];
        skillInfo = new(this, position, rotation, Owner, target, from, isPassive);
        if (skillObject.PlayAudioWhenPrepare) Owner.characterVoice.Play(skillObject.skillAudio);
        skillObject.CallPreWarm(skillInfo);
    }
}
