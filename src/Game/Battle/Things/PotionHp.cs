using System.Numerics;

namespace Game;

/// <summary>A potion that hops out of a beaten enemy, lies for a moment, and flies to the hero whom it heals.</summary>
public sealed class PotionHp : Component
{
    /// <summary>How high it is in the course of its hop.</summary>
    public Curve DropCurve = new(new CurveKey(0, 1), new CurveKey(0.4f, 2.2f), new CurveKey(1, 0));

    public float DropTime = 0.8f, StayTime = 0.4f, CollectTime = 0.5f, MoveSpeed = 1;
    public Template? CollectEffect;

    Vector3 origin;
    float timer, strength;

    public CharacterCom? Target { get; private set; }

    /// <param name="strength">How much of the life that they have left it gives the hero.</param>
    public static PotionHp Spawn(CharacterCom dropper, CharacterCom target, float strength = 1)
    {
        var turn = Turn.About(Vector3.UnitY, BattleRandom.Range(0f, 360f));
        var potion = Pool.SpawnEffect(SceneObjectManager.Ins!.PotionHpRes!, dropper.Position, turn).Get<PotionHp>()!;
        potion.Target = target;
        potion.strength = strength;
        return potion;
    }

    /// <summary>Heals at once, if it is still on its way.</summary>
    public void Hurry()
    {
        if (IsWorking && Target != null) Collect();
    }

    public void RecoverHealth() => Target!.characterHealth.CauseRecover(strength);

    protected override void OnEnable()
    {
        origin = Node.WorldPosition;
        timer = 0;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        float hop = MathF.Min(timer / DropTime, 1), flight = (timer - DropTime - StayTime) / CollectTime;
        var place = origin + Node.Forward * (MoveSpeed * DropTime * hop) + Vector3.UnitY * DropCurve.Evaluate(hop);
        if (flight <= 0) Node.WorldPosition = place;
        else if (Target == null) Pool.DespawnEffect(Node);
        else if (flight < 1) Node.WorldPosition = Exact.Lerp(place, Target.Node.HigherPosition(), flight);
        else Collect();
    }

    void Collect()
    {
        if (CollectEffect is not null) Pool.SpawnEffect(CollectEffect, Target!.characterRenderer.Seen(Target.Position));
        RecoverHealth();
        Pool.DespawnEffect(Node);
    }
}
