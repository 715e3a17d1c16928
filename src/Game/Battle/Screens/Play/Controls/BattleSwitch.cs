using Game;

namespace GameUI;

/// <summary>
/// A switch of the play boards. It works where the level allows it and its feature is open; <see cref="ModGame"/> remembers it.
/// </summary>
public abstract class BattleSwitch : Component, IClickable
{
    /// <summary>Shown while it is on.</summary>
    public Node[] Selected = [];

    /// <summary>Shown while it would be refused.</summary>
    public Node? goLocked;

    protected abstract bool IsRemembered { get; }
    protected abstract SystemFunc? func { get; }
    protected abstract string LevelRefusal { get; }

    /// <summary>Why it can't be used now; null when it can.</summary>
    protected virtual string? Refusal => Client.Game.MapInfo is not { } level || !IsAllowedIn(level) ? LevelRefusal
        : func?.WhyLocked;

    /// <summary>Turns it on or off, or tells why not.</summary>
    public virtual void SetState(bool state)
    {
        if (Refusal is { } why) TextTip.Show(why);
        else
        {
            Apply(state);
            SetHintState(state);
        }
    }

    public virtual void OnClick(Pointer pointer)
    {
        SetState(!IsRemembered);
        World.Get<UiSystem>().ForgetPress(); // the second press of two would turn it back
    }

    public void SetHintState(bool state)
    {
        foreach (var mark in Selected) mark.Active = state;
    }

    protected abstract bool IsAllowedIn(MapInfo level);
    protected abstract void Apply(bool state);

    /// <summary>Brings what was remembered into a new battle.</summary>
    protected virtual void Restore() => SetHintState(IsRemembered);

    protected override void OnEnable()
    {
        this.SetLocked(Refusal is not null, goLocked);
        if (Refusal is null) Restore();
    }

    /// <summary>The board opens before its battle's scene stands.</summary>
    protected void OnceBattleBegins(Action action) => Run(Waiting(action));

    static IEnumerator<Wait> Waiting(Action action)
    {
        yield return Wait.Until(static () => !LoadingBar.IsShowing && GameManager.ins is { gameStarted: true });
        action();
    }
}

/// <summary>Lets the heroes cast and walk by themselves.</summary>
public sealed class AutoButton : BattleSwitch
{
    protected override bool IsRemembered => Client.Game.IsAutoFight;
    protected override SystemFunc? func => Client.Game.GetAutoFightFunc();
    protected override string LevelRefusal => "当前不可以自动战斗！";

    protected override bool IsAllowedIn(MapInfo level) => level.CanAutoFight;

    protected override void Apply(bool state)
    {
        Client.Game.IsAutoFight = state;
        UIInterface.ToggleAutoAttack(state);
    }
}

/// <summary>Ends a match of several bouts as soon as it is decided.</summary>
public sealed class AutoSettlementButton : BattleSwitch
{
    protected override bool IsRemembered => Client.Game.IsAutoSettlement;
    protected override SystemFunc? func => Client.Game.GetAutoSettlement();
    protected override string LevelRefusal => "当前不可以自动结算！";

    protected override bool IsAllowedIn(MapInfo level) => level.CanAutoSettlement;
    protected override void Apply(bool state) => Client.Game.IsAutoSettlement = state;
}
