using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

/// <summary>Owns a character's state machine and lets the figure show what it says.</summary>
public sealed partial class CharacterState : CharacterCom
{
    /// <summary>Clips of its own in place of those that its skeleton brings.</summary>
    public Clip? deathClip, runClip, faintClip, StunClip, RepelClip, ShowClip, JumpClip;

    /// <summary>Is switched on at death, and the figure freezes in its pose.</summary>
    public Component? deathEffectController;

    /// <summary>Its own side: one bit. It is fixed before the first frame.</summary>
    [NotASetting] public CharacterUnion union;

    /// <summary>Called when the clip of being thrown back is over.</summary>
    [NotASetting] public Action? DoRepelEnd;

    /// <summary>Sent when a clip is all but over.</summary>
    public event Action? doSkillEnd, doIdleEnd, doAttackEnd, doDeathEnd;

    public CharacterFSM fsm { get; } = new();

    /// <summary>What moves the figure; a thing without clips gets one that does nothing.</summary>
    public Animator animator => field ??= Node.GetBelow<Animator>() ?? Node.Add<Animator>();

    public AnimatorCheckEnd animatorCheckEnd { get; private set; } = null!;
    public HeroInfo? heroInfo => c.heroInfo;

    /// <summary>Whether the battle keeps it still, as during a story or after the end.</summary>
    public bool isHoldState { get; private set; }

    /// <summary>What scripts note about it.</summary>
    public Dictionary<string, object?> CustomValue { get; } = [];

    public bool IsCurrentState(State state) => fsm.currentState() == state;

    public void ProcessEvent(Event eventInfo, object? otherInfo = null) => HandleServerEvent(eventInfo, otherInfo);
    public void HandleServerEvent(Event eventInfo, object? otherInfo) => fsm.processEvent(eventInfo, otherInfo);

    /// <summary>Sends it running, if it is free to. Who runs already keeps the pace, which the event alone would take.</summary>
    public void RunTo(Vector3 position)
    {
        if (IsCurrentState(State.Run) && !characterAttack.IsAlreadyReachAttackRange()) characterControl.MoveWithPathFind(position);
        else ProcessEvent(Event.Run_to_position, position);
    }

    /// <summary>Begins the cast that the skill component has been asked for.</summary>
    public void SendSkillEventToServer() => fsm.processEvent(Event.Use_skill);

    public void HandleServerSkillEvent(int index, Vector3 skillPos, bool runTo)
    {
        characterSkill.skillUseInfo = new() { skillIndex = index, skillPosition = skillPos, runToSkillPos = runTo };
        SendSkillEventToServer();
    }

    public void Hold()
    {
        isHoldState = true;
        ProcessEvent(Event.Faint);
    }

    /// <summary>Ends a hold; who has really fainted stays so.</summary>
    public void UnHold()
    {
        isHoldState = false;
        if (!characterBuff.buffFaint.isAffect) ProcessEvent(Event.Faint_over);
    }

    public void SetCustomValue(string key, object? value) => CustomValue[key] = value;
    public T GetCustomValue<T>(string key, T opt) => CustomValue.TryGetValue(key, out object? value) ? (T)value! : opt;

    protected override void OnCreate()
    {
        base.OnCreate();
        animatorCheckEnd = Node.Add<AnimatorCheckEnd>(check => check.animator = animator);
        animatorCheckEnd.OnAnimatorStateEnd += OnAnimatorStateEnd;
        UseOwnClips();
        ListenToMachine();
    }

    void UseOwnClips()
    {
        (string Name, Clip? Clip)[] own =
        [
            ("death", deathClip), ("run", runClip), ("faint", faintClip), ("stun", StunClip), ("repel", RepelClip), ("show", ShowClip),
            ("jump", JumpClip), ("idle", characterIdle.idleClip), ("stand", characterIdle.standClip), ("uishow", characterUiShow.show),
            .. characterAttack.AttackSlots.Select(static (slot, i) => (ClipNames.Attack(i), slot.animation)),
            .. characterSkill.skillSlots.Select(static (slot, i) => (ClipNames.Skill(i), slot.animation)),
        ];
        foreach (var (name, clip) in own)
            if (clip is not null) animator.Replace(name, clip);
    }

    void OnAnimatorStateEnd(Clip clip)
    {
        bool isAttack = clip.Name.StartsWith("attack", StringComparison.Ordinal);
        switch (fsm.currentState())
        {
            case State.Attack or State.Idle when isAttack: doAttackEnd?.Invoke(); break;
            case State.Idle: doIdleEnd?.Invoke(); break;
            case State.Death: doDeathEnd?.Invoke(); break;
            case State.Repel: DoRepelEnd?.Invoke(); break;
            case State.Skill when clip.Name.StartsWith("skill", StringComparison.Ordinal): doSkillEnd?.Invoke(); break;
        }
    }
}

/// <summary>The names of a figure's numbered states, which are also those of the values that lead there.</summary>
public static class ClipNames
{
    const int Casts = 5;

    static readonly string[] attacks = Numbered("attack"), skills = Numbered("skill");

    public static string Attack(int index) => attacks[index];

    /// <summary>Pets can have more skills than skeletons have casts; theirs begin from the first again.</summary>
    public static string Skill(int index) => skills[index % Casts];

    static string[] Numbered(string name) => [.. Enumerable.Range(0, 32).Select(number => name + number)];
}
