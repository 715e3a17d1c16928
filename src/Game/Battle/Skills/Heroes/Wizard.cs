/*
 * Asks IsDue each frame whether to drop an Icicle at Height, taking X and Z from separate calls of
 * Within(AreaRadius).
 */
namespace Game;

/// <summary>Lets icicles appear above a square round it.</summary>
public sealed class Wizard : SkillRain
{
    public Template Icicle = null!;
    public float AreaRadius, Height, Interval;
    public SkillArg DropTime = new();

    public override Template? Spawns => Icicle;

    protected override void OnFrame()
    {
        if (IsDue(Interval, DropTime.Value(skillBase))) Drop(Icicle, new(Within(AreaRadius), Height, Within(AreaRadius)));
    }
}
