namespace Game;

/// <summary>A component that does something to each character whom its channel brings.</summary>
public abstract class SkillListener : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;

    protected abstract void HandleOnSkillAffect(CharacterCom character);

    protected override void OnCreate() => Listen(affectIndex, HandleOnSkillAffect);
}
