namespace Game;

/// <summary>Turns its user to whom the channel brings, and draws a line there.</summary>
public sealed class SkillYangJian03 : SkillListener
{
    public LineRendererCtrl LineRenderer = null!;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        User.Face(character.Position);
        LineRenderer.Target = character.characterSkill.mountPointsDic[MountPointType.Body];
    }

    protected override void OnDisable() => LineRenderer.Target = null;
}
