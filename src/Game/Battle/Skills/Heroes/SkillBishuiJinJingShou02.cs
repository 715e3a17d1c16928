namespace Game;

/// <summary>Makes the change of a surface last as long as the cast says.</summary>
public sealed class SkillBishuiJinJingShou02 : SkillListener
{
    public SkillArg time = new();
    public MatFloatScaleByCurve Curve = null!;

    protected override void HandleOnSkillAffect(CharacterCom character) => Curve.TotalTime = time.Value(skillBase);
}
