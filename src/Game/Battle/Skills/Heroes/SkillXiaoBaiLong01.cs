namespace Game;

/// <summary>With each pass over an area that hits, the third skill grows.</summary>
public sealed class SkillXiaoBaiLong01() : SkillStacking(2, 20)
{
    public SkillAffectIndex AfecIndex;
    public SkillArg Percent = new();

    protected override void OnCreate() => Listen(AfecIndex, _ =>
    {
        if (skillBase.IsFirstSkillAffect) Stack(Percent);
        skillBase.IsFirstSkillAffect = false;
    });
}
