using Game;

namespace GameUI;

/// <summary>Lets the battle run at the speed that was chosen last.</summary>
public class SpeedUpButton : BattleSwitch
{
    protected override bool IsRemembered => Client.Game.IsBoostFight;
    protected override SystemFunc? func => Client.Game.GetBoostFightFunc();
    protected override string LevelRefusal => "当前不可以加速战斗！";

    protected override bool IsAllowedIn(MapInfo level) => level.CanBoostFight;

    protected override void Apply(bool state)
    {
        Client.Game.IsBoostFight = state;
        UIInterface.ToggleBoostGame(state);
    }

    protected override void Restore()
    {
        base.Restore();
        OnceBattleBegins(() => UIInterface.ToggleBoostGame(IsRemembered));
    }
}

/// <summary>One of several speeds, on a toggle of a group, which shows the one that the battle has. The single one is no boost.</summary>
[Needs(typeof(Toggle))]
public sealed class BoostFightButton : SpeedUpButton
{
    const float FastestForAll = 2, TurnsOnAfter = 0.5f;
    const int VipForFaster = 7;

    public float TimeScale = 2;

    protected override string LevelRefusal => "当前不可以加速！";

    protected override string? Refusal =>
        TimeScale > FastestForAll && Client.Me.VIPLevel < VipForFaster ? "3倍速需要VIP等级7及以上" : base.Refusal;

    Toggle Toggle => Get<Toggle>()!;
    bool IsInUse => HasSpeed(IsRemembered ? Client.Game.BoostTimeScale : 1);

    IEnumerable<BoostFightButton> All => Toggle.Group!.Node.AllBelow<BoostFightButton>();

    public override void SetState(bool state)
    {
        if (!state) SetHintState(false); // another one of the group has been chosen, and says so itself
        else if (Refusal is null) base.SetState(true);
        else
        {
            TextTip.Show(Refusal);
            if (All.FirstOrDefault(static other => other is { IsInUse: true, Refusal: null }) is { } inUse) inUse.SetToggleOn();
            else Toggle.On = false;
        }
    }

    public override void OnClick(Pointer pointer) { } // its toggle says what changed

    public void SetToggleOn() => Toggle.On = true;

    public void SetOtherToggleOn()
    {
        foreach (var other in All.Where(other => !HasSpeed(other.TimeScale))) other.SetToggleOn();
    }

    protected override void OnCreate() => Toggle.Changed.Add(SetState);

    // The single speed isn't remembered: other boards' buttons boost to the one that was chosen last.
    protected override void Apply(bool state)
    {
        if (TimeScale > 1) Client.Game.BoostTimeScale = TimeScale;
        base.Apply(TimeScale > 1);
    }

    protected override void Restore()
    {
        if (!IsInUse) return;
        base.Restore();
        After(TurnsOnAfter, () => { if (IsInUse) SetToggleOn(); });
    }

    bool HasSpeed(float speed) => MathF.Abs(TimeScale - speed) <= 0.1f;
}
