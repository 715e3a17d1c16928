using Game;

namespace GameUI;

/// <summary>Lets the battle run at the speed that was chosen last.</summary>
public class SpeedUpButton : BattleSwitch
{
    protected override bool IsRemembered => Client.Game.IsBoostFight;
    protected override SystemFunc? func => Client.Game.GetBoostFightFunc();
    protected override string LevelRefusal => "当前不可以加速战斗！";

    protected override bool IsAllowedIn(MapInfo level) => level.CanBoostFight;
    protected override void Apply(bool state) => UIInterface.ToggleBoostGame(Client.Game.IsBoostFight = state);

    protected override void Restore()
    {
        base.Restore();
        OnceBattleBegins(() => UIInterface.ToggleBoostGame(IsRemembered));
    }
}

/// <summary>One of several speeds, on a toggle of a group; the one that was chosen last turns itself on.</summary>
[Needs(typeof(Toggle))]
public sealed class BoostFightButton : SpeedUpButton
{
    const float FastestForAll = 2, TurnsOnAfter = 0.5f;
    const int VipForFaster = 7;

    public float TimeScale = 2;

    protected override string LevelRefusal => "当前不可以加速！";

    Toggle Toggle => Get<Toggle>()!;

    public override void SetState(bool state)
    {
        if (state && TimeScale > FastestForAll && Client.Me.VIPLevel < VipForFaster) TextTip.Show("3倍速需要VIP等级7及以上");
        else base.SetState(state);
    }

    public override void OnClick(Pointer pointer) { } // its toggle says what changed

    public void SetToggleOn() => Toggle.On = true;

    public void SetOtherToggleOn()
    {
        foreach (var other in Toggle.Group!.Node.AllBelow<BoostFightButton>().Where(other => !HasSpeed(other.TimeScale)))
            other.SetToggleOn();
    }

    protected override void OnCreate() => Toggle.Changed.Add(SetState);

    protected override void Apply(bool state)
    {
        if (state) Client.Game.BoostTimeScale = TimeScale;
        base.Apply(state);
    }

    protected override void Restore()
    {
        if (!HasSpeed(Client.Game.BoostTimeScale)) return;
        base.Restore();
        After(TurnsOnAfter, SetToggleOn);
    }

    bool HasSpeed(float speed) => MathF.Abs(TimeScale - speed) <= 0.1f;
}
