namespace ShootMerge;

/// <summary>Shows the descent of a challenge: the gate that presses the blocks down, the dead line, and its warning.</summary>
public sealed class MoveDown : Component
{
    const float Briskness = 12, SlowBlink = 0.3f, FastBlink = 0.1f;

    public GameManager game = null!;
    public Node gate = null!, line = null!, ObjTip = null!;

    /// <summary>Tells before the start what a challenge is.</summary>
    public Node rule = null!;

    Vector3 gateAtTop;
    float sunk;

    protected override void OnCreate() => gateAtTop = gate.Position;

    protected override void OnFrame()
    {
        gate.Active = line.Active = rule.Active = game.Map.Mode == GameMode.Challenge;
        if (!gate.Active) return;
        sunk = float.Lerp(game.Rules.Depth * GameManager.Offset, sunk, MathF.Exp(-Briskness * Time.Delta));
        game.Node.Position = new(0, -sunk, 0);
        gate.Position = gateAtTop + game.Node.Position;
        var danger = game.Rules.Danger;
        ObjTip.Active = danger != Danger.None && (long)(Time.Now / (danger == Danger.Below ? FastBlink : SlowBlink)) % 2 == 0;
    }
}
