namespace Game;

/// <summary>Fires a number of skills from its node, evenly over some seconds; the first at once.</summary>
public sealed class SubSkillShooter : SkillBaseAssist
{
    public Template SubSkill = null!;
    public SkillArg Amount = new();
    public float TotalTime;

    /// <summary>Whether the shots tilt like its node, or else by so many degrees.</summary>
    public bool UseShooterRotX;
    public float SelfRotX;

    /// <summary>Whether all shots together touch each body once.</summary>
    public bool EnableShareRigidboy = true;

    float usedTime;
    int amountCount;

    public override Template? Spawns => SubSkill;

    protected override void OnEnable()
    {
        usedTime = 0;
        amountCount = 0;
    }

    protected override void OnFrame()
    {
        usedTime += Time.Delta;
        int amount = (int)Amount.Value(skillBase);
        for (; skillBase.effective && amountCount < amount && usedTime >= TotalTime / amount * amountCount; amountCount++) Shoot();
    }

    void Shoot()
    {
        var rotation = UseShooterRotX ? Node.WorldRotation : Turn.FromAngles(Turn.ToAngles(Node.WorldRotation) with { X = SelfRotX });
        var shot = SpawnSub(SubSkill, skillBase.skillInfo with { position = Node.WorldPosition, rotation = rotation });
        if (EnableShareRigidboy && shot.effective) shot.shareRigidBody = skillBase;
    }
}
