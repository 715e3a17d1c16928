namespace Game;

/// <summary>Its user comes back from death with a percentage of its life and a flat amount, and can't be hurt for a while.</summary>
public sealed class SkillRespawnPassive : SkillBaseAssist
{
    public SkillArg Pct = new(), value = new();

    /// <summary>The user's skill that it casts then, and that has to be ready; -1 for none.</summary>
    public int skillAnimationIndex = 2;

    public Template? subEffect;
    public bool canOnlyUseOnce = true;
    public float immunityTime = 4;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        var health = User.characterHealth;
        health.doPreDeath += Respawn;
        skillBase.WhenCastEnds(() => health.doPreDeath -= Respawn);
    };

    bool Respawn()
    {
        var user = User;
        var health = User.characterHealth;
        var skills = User.characterSkill;
        if (skillAnimationIndex >= 0 && !skills.skillSlots[skillAnimationIndex].Useable) return false;
        if (skillBase.Tally(this) > 0 && canOnlyUseOnce) return false;
        BuffImmunityMagic.ImmunityMagic(user, immunityTime, 100, 0, "", 0);
        BuffImmunityPhysics.ImmunityPhysics(user, immunityTime, 100, 0, "", 0);
        health.SetHPSafe(Math.Clamp(health.HPMax * Pct.Share(skillBase) + value.Value(skillBase), 1, health.HPMax));
        skills.InteruptSkill();
        if (skillAnimationIndex >= 0) skills.UseSkill(skillAnimationIndex, user.Position + user.Node.Forward);
        if (subEffect is not null) Pool.SpawnEffect(subEffect, user.characterRenderer.Seen(user.Position));
        return true;
    }
}
