namespace Game;

/// <summary>What a character is doing. Nobody sets a state: events are fed, and those that don't fit are ignored.</summary>
public sealed class CharacterFSM
{
    public enum State { Attack, Death, Faint, Idle, Repel, Run, Skill, Stun }

    public enum Event
    {
        Death, Enemy_miss, Faint, Faint_over, Find_enemy, Reach_attack_range, Reach_position, Repel, Repel_over, Run_to_position,
        Skill_end, Stun, Stun_over, Use_skill,
    }

    State current = State.Idle, last = State.Idle, back;

    /// <summary>Sent with the event's payload when the new state holds already; handlers may feed further events.</summary>
    public event Action<object?>? OnAttackEnter, OnDeathEnter, OnFaintEnter, OnIdleEnter, OnRepelEnter, OnRunEnter,
        OnSkillEnter, OnStunEnter;

    /// <summary>Sent while the old state still holds.</summary>
    public event Action<object?>? OnAttackLeave, OnDeathLeave, OnFaintLeave, OnIdleLeave, OnRepelLeave, OnRunLeave,
        OnSkillLeave, OnStunLeave;

    /// <summary>Sent between the two when a run has come to its end.</summary>
    public event Action<object?>? OnReachPos;

    public State currentState() => current;
    public State lastState() => last;

    /// <summary>A state that scripts want to remember; the machine never looks at it.</summary>
    public State getBackState() => back;
    public State setBackState(State stat) => back = stat;

    public static string stateName(State state) => Enum.GetName(state) ?? "Unknown";

    public void processEvent(Event events, object? obj = null)
    {
        if (Next(current, events) is not { } next) return;
        Leaving(current)?.Invoke(obj);
        if (events == Event.Reach_position) OnReachPos?.Invoke(obj);
        if (current == State.Death) return; // a handler has killed it
        (last, current) = (current, next);
        Entering(next)?.Invoke(obj);
    }

    static State? Next(State from, Event happened) => (happened, from) switch
    {
        (Event.Death, not State.Death) => State.Death,
        (Event.Enemy_miss, State.Attack or State.Run) => State.Idle,
        (Event.Faint, State.Attack or State.Idle or State.Run or State.Skill) => State.Faint,
        (Event.Faint_over, State.Faint) => State.Idle,
        (Event.Find_enemy, State.Idle) => State.Attack,
        (Event.Reach_attack_range or Event.Reach_position, State.Run) => State.Idle,
        (Event.Repel, not (State.Death or State.Faint or State.Repel)) => State.Repel,
        (Event.Repel_over, State.Repel) => State.Idle,
        (Event.Run_to_position, State.Attack or State.Idle or State.Run) => State.Run,
        (Event.Skill_end, State.Skill) => State.Idle,
        (Event.Stun, not (State.Death or State.Faint)) => State.Stun,
        (Event.Stun_over, State.Stun) => State.Idle,
        (Event.Use_skill, State.Attack or State.Idle or State.Run) => State.Skill,
        _ => null,
    };

    Action<object?>? Entering(State state) => state switch
    {
        State.Attack => OnAttackEnter,
        State.Death => OnDeathEnter,
        State.Faint => OnFaintEnter,
        State.Idle => OnIdleEnter,
        State.Repel => OnRepelEnter,
        State.Run => OnRunEnter,
        State.Skill => OnSkillEnter,
        _ => OnStunEnter,
    };

    Action<object?>? Leaving(State state) => state switch
    {
        State.Attack => OnAttackLeave,
        State.Death => OnDeathLeave,
        State.Faint => OnFaintLeave,
        State.Idle => OnIdleLeave,
        State.Repel => OnRepelLeave,
        State.Run => OnRunLeave,
        State.Skill => OnSkillLeave,
        _ => OnStunLeave,
    };
}
