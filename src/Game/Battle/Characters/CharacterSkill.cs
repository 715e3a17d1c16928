namespace Game;

/// <summary>A character's skills: their slots, the points of its body that they leave from, and those that are at work.</summary>
public sealed partial class CharacterSkill : CharacterCom
{
    const float AfterDeathSeconds = 5;

    /// <summary>
    /// One for each of the hero's skills, in their order. Those that the template doesn't write are made from the hero's rows
    /// and cast with the skeleton's clip for their place.
    /// </summary>
    public List<CharacterSkillSlot> skillSlots = [];

    /// <summary>Whether it can't cast.</summary>
    [NotASetting] public bool silent;

    /// <summary>Sent by skills that show an icon on their user: the skill, the icon and for how many seconds.</summary>
    [NotASetting] public Action<SkillBase, int, float>? OnSkillIconChanged;
    [NotASetting] public Action<SkillBase, int>? OnSkillIconAdd;

    public event Action<SkillBase>? OnSkillSpawned;

    public Dictionary<MountPointType, Node> mountPointsDic =>
        field ??= MountPoint.FindAll(Node).ToDictionary(static its => its.type, static its => its.point);

    /// <summary>What it has cast and is still there, passive skills included.</summary>
    public List<SkillBase> currentSkills { get; } = [];

    /// <summary>Whom its skills are aimed at: whom it attacks, or else the nearest enemy.</summary>
    [NotASetting] public CharacterCom? skillTarget { get; set; }

    /// <summary>What its skills have counted in this battle; see <see cref="SkillBase.Tally"/>.</summary>
    internal Dictionary<SkillTallyKey, int> Tallies { get; } = [];

    // It stops attacking for the run, but mustn't cast at somebody else then.
    bool RunsToItsTarget => skillUseInfo.runToSkillPos && skillTarget is { IsAlive: true };

    /// <summary>The template of a hero's skill, or "" when the skill does nothing in battles or isn't open yet.</summary>
    public static string SkillObjectName(HeroInfo hero, int place, CharacterSkillSlot? written)
    {
        var skill = hero.Skills[place];
        if (!skill.Unlocked || !skill.Data.IsGameSkill) return "";
        if (hero.ExclusiveEquipInfo is { Data: not null, SkillData: { } own } && own.ID == skill.Data.ID) return own.Prefab;
        return written is { skillObjectName: not "" } ? written.skillObjectName : skill.Data.Prefab;
    }

    /// <summary>Ends what it has cast, and if wanted its passive skills too.</summary>
    public void DespawnAllSkill(bool includePassive)
    {
        foreach (var skill in currentSkills.ToArray())
        {
            if (skill == null || skill.skillInfo.isPassive && !includePassive) continue;
            if (skill.skillInfo.isPassive && skill.Get<IOutlivesUser>() is not null) skill.DespawnDelay(AfterDeathSeconds);
            else skill.Despawn();
        }
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff)
    {
        skillSlots = [.. Enumerable.Range(0, heroInfo.Skills.Count).Select(place => MakeSlot(heroInfo, place))];
        characterAi.AI?.UpdateUseableSkill();
    }

    public override void OnFinishApplyHeroInfo()
    {
        foreach (var slot in skillSlots) slot.Init();
    }

    /// <summary>Counts a skill among its own, unless that was over as soon as it began.</summary>
    internal void Keep(SkillBase skill)
    {
        if (skill.effective) currentSkills.Add(skill);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterState.doSkillEnd += OnSkillEndManual;
        characterHealth.doDeath += _ =>
        {
            ForgetWishes();
            DespawnAllSkill(true);
        };
        OnSkillPrepare += (use, slot) => GameEvent.Ins?.OnSkillPrepare?.Invoke(this, use, slot);
    }

    protected override void OnFrame()
    {
        if (GameManager.ins is { } battle)
        {
            float passed = Time.Delta * characterBuff.buffSpeedUpCd.finalValue;
            foreach (var slot in skillSlots) slot.UpdateCd(passed);
            if (!battle.NotInBattle && !RunsToItsTarget)
                skillTarget = characterAttack.attackTarget ?? CharacterManager.FindNearstEneny(this) ?? skillTarget;
        }
        if (skillUseInfo.runToSkillPos) CastOnArrival();
        GrantWishes();
    }

    CharacterSkillSlot MakeSlot(HeroInfo hero, int place)
    {
        var skill = hero.Skills[place];
        var written = skillSlots.ElementAtOrDefault(place);
        var slot = written ?? new() { animation = characterState.animator.ClipOf(ClipNames.Skill(place)) };
        if (slot.TriggerTime <= 0) slot.TriggerTime = ReleaseOf(slot.animation);
        slot.skillObjectName = SkillObjectName(hero, place, written);
        slot.isPassive |= !skill.Data.Initiative;
        slot.InitData(skill, place, this);
        slot.skillObject = slot.skillObjectName == "" ? null : CharacterManager.GetPreloadSkill(slot.skillObjectName);
        slot.unlocked &= slot.skillObject != null;
        return slot;
    }

    static float ReleaseOf(Clip? cast) => cast?.Events.FirstOrDefault(static its => its.Call == nameof(OnUseSkill)).Time ?? 0;
}
