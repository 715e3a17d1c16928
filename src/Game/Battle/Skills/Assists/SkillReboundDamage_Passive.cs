namespace Game;

/// <summary>Whoever hurts its user gets a percentage of that and a flat amount back.</summary>
public sealed class SkillReboundDamage_Passive : SkillBaseAssist
{
    public SkillArg reboundDamage = new(), Pct = new();

    protected override void OnCreate() => skillBase.doSkillSpawned += () => WhenHurt(User, Rebound);

    void Rebound(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        float power = Pct.Share(skillBase) * damage + reboundDamage.Value(skillBase);
        BuffReboundDamage.StrikeBack(suffer, murderer, args, power, skillBase.Critial);
    }
}
