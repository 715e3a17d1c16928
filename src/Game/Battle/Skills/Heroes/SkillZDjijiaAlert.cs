namespace Game;

/// <summary>Keeps another skill at work, and the mark of one of its user's slots lit, while the user's life is low.</summary>
public sealed class SkillZDjijiaAlert : SkillBaseAssist
{
    /// <summary>In percent.</summary>
    public SkillArg hpLessThan = new();

    public Template effectSubSkill = null!;
    public int skillSlot;

    SkillBase? spawnedSubSkill;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        Calm();
        skillBase.WhenCastEnds(Calm);
    };

    protected override void OnFrame()
    {
        float life = User.characterHealth.LifeFraction;
        float mark = hpLessThan.Value(skillBase) / 100;
        if (spawnedSubSkill != null && life > mark) Calm();
        else if (spawnedSubSkill == null && life < mark)
        {
            User.characterSkill.skillSlots[skillSlot].isActive = true;
            spawnedSubSkill = SpawnSub(effectSubSkill, skillBase.skillInfo);
            spawnedSubSkill.WhenCastEnds(() => spawnedSubSkill = null);
        }
    }

    void Calm()
    {
        User.characterSkill.skillSlots[skillSlot].isActive = false;
        if (spawnedSubSkill != null) spawnedSubSkill.Despawn();
        spawnedSubSkill = null;
    }
}
