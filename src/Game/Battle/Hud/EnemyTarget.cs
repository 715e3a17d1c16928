namespace Game;

/// <summary>Lies over an enemy for players without a pointer: with a press the whole party attacks them.</summary>
public sealed class EnemyTarget : Component
{
    CharacterCom? enemy;

    public void Follow(CharacterCom character)
    {
        enemy = character;
        Get<FollowWorld>()!.Target = character.characterSkill.mountPointsDic[MountPointType.Body];
    }

    public void Attack() => PlayerController.Ins!.Attack(enemy!);

    protected override void OnFrame()
    {
        if (enemy == null) Pool.DespawnHUD(Node);
        else Get<TouchArea>()!.Enabled = enemy!.IsAlive && PlayerController.Ins is { TakesOrders: true };
    }
}
