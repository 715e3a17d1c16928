namespace Game;

/// <summary>The ring that closes on the enemy at whom the player has pointed the party.</summary>
public sealed class FocusFire : Component
{
    const float UsualRadius = 0.6f, ClosedTo = 0.7f;

    CharacterCom? target;
    float timer;

    public FollowWorld UiFollowTarget = null!;
    public Motion tweenScale = null!;

    /// <summary>For how many seconds it shows.</summary>
    public float time = 1.5f;

    public float ScaleFactor = 1;
    public bool SizeBaseOnTarget;

    public void Show(CharacterCom enemy)
    {
        target = enemy;
        timer = 0;
        Node.Active = true;
        UiFollowTarget.Target = enemy.characterSkill.mountPointsDic[MountPointType.Body];
        tweenScale.From = new((SizeBaseOnTarget ? enemy.characterHealth.skinRadius : UsualRadius) * ScaleFactor);
        tweenScale.To = tweenScale.From * ClosedTo;
        tweenScale.Restart();
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        Node.Active = timer < time && target is { IsAlive: true };
    }
}
