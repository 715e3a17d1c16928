namespace Game;

/// <summary>Ends its skill after some seconds.</summary>
public class SkillAutoDespawn : SkillEnder
{
    public SkillArg time = new(1);

    protected override void OnFrame()
    {
        if (timer.Once(Time.Delta, time.Value(skillBase))) DoDespawn();
    }
}

/// <summary>The same, for templates whose seconds are one of the row's effects.</summary>
public sealed class SkillAutoDespawnBySkillArgsTime : SkillAutoDespawn;

/// <summary>The same, counted from the first whom a channel brings.</summary>
public sealed class SkillAutoDespawnAfterAffect : SkillAutoDespawn
{
    public SkillAffectIndex affectIndex;

    bool startTimer;

    protected override void OnCreate() => Listen(affectIndex, _ => startTimer = true);
    protected override void OnDisable() => startTimer = false;

    protected override void OnFrame()
    {
        if (startTimer) base.OnFrame();
    }
}
