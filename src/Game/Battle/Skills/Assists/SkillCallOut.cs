namespace Game;

/// <summary>Lets its user call the skill's name, as a cast does, whenever its channel fires: for passive skills that come and go.</summary>
public sealed class SkillCallOut : SkillListener
{
    /// <summary>For how long its user can be caught at it then.</summary>
    public SkillArg seconds = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        User.characterSkill.BeginTrick(seconds.Value(skillBase));
        if (skillBase.skillInfo.ClientInfo is { } skill) User.characterHealth.hud.ShowSkillName(FloatingText.BossSkill, skill.Data.Name);
    }
}
