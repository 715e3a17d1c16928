namespace Game;

/// <summary>Holds a character's mind and says what that may do by itself.</summary>
public sealed class CharacterAI : CharacterCom
{
    /// <summary>Whether it seeks enemies however far they are. Switching it off makes the character stand where it is.</summary>
    [NotASetting]
    public bool AutoFindPath
    {
        get;
        set
        {
            field = value;
            if (value) return;
            characterAttack.StopAttack();
            characterState.ProcessEvent(CharacterFSM.Event.Reach_position);
        }
    }

    /// <summary>Whether it also casts the skills that are the player's.</summary>
    [NotASetting]
    public bool AutoUseSkill
    {
        get;
        set
        {
            field = value;
            AI?.UpdateUseableSkill();
        }
    }

    /// <summary>Whether it steps out of the enemies' skills.</summary>
    [NotASetting] public bool AutoAvoidSkill { get; set; }

    /// <summary>Null once the character is dead.</summary>
    public AIBase? AI { get; private set; }

    /// <summary>Gives it a mind in place of the one before.</summary>
    public void InitAI(AIBase? mind)
    {
        AI?.Dispose();
        AI = mind;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterState.doIdleEnd += () =>
        {
            if (GameManager.ins != null) AI?.OnIdleEnd();
        };
        characterHealth.doHurt += (_, damage, murderer, _, _, _) => AI?.OnHurt(damage, murderer);
        characterAttack.doFindTarget += target => AI?.OnFindTarget(target);
        characterHealth.doDeath += _ => InitAI(null);
    }

    protected override void OnFrame() => AI?.Update();
    protected override void OnDestroy() => InitAI(null);
}
