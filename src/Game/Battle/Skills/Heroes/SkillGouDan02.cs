namespace Game;

/// <summary>Each time that its user dodges, its channel fires and the first skill grows.</summary>
public sealed class SkillGouDan02() : SkillStacking(0, 25)
{
    public SkillAffectIndex AffectIndex;
    public SkillArg Pct = new();

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        var health = User.characterHealth;
        health.DoDodge += OnDodge;
        skillBase.WhenCastEnds(() => health.DoDodge -= OnDodge);
    };

    void OnDodge()
    {
        skillBase.Affect(AffectIndex, User);
        User.characterHealth.hud.ShowBuff("人剑合一");
        Stack(Pct);
    }
}
