namespace Game;

/// <summary>A character's buffs: one of each kind, and any number of those that hurt or heal over time.</summary>
public sealed class CharacterBuff : CharacterCom
{
    /// <summary>Whether new immunities are refused.</summary>
    [NotASetting] public bool disableImmunity;

    // The order of these lines is the one in which the kinds work.
    public CharacterBuff()
    {
        buffFaint = Have<BuffFaint>();
        buffRepel = Have<BuffRepel>();
        buffSprint = Have<BuffSprint>();
        buffAddDamage = Have<BuffAddDamage>();
        BuffReducePower = Have<BuffReducePower>();
        buffImmunityMagic = Have<BuffImmunityMagic>();
        buffImmunityPhysics = Have<BuffImmunityPhysics>();
        buffSarcasm = Have<BuffSarcasm>();
        buffSpeedUpCd = Have<BuffSpeedUpCD>();
        BuffImmunityControl = Have<BuffImmunityControl>();
    }

    /// <summary>Sent with the seconds for which an icon is to be shown, and the icon.</summary>
    public event Action<float, int>? OnBuffIconAdd;
    public event Action<int>? OnBuffIconRemove;

    /// <summary>Whether no buff's time passes, since the battle holds everybody.</summary>
    public static bool StandStill => GameManager.ins is { holdGame: true };

    public BuffFaint buffFaint { get; }
    public BuffRepel buffRepel { get; }
    public BuffSprint buffSprint { get; }
    public BuffAddDamage buffAddDamage { get; }
    public BuffReducePower BuffReducePower { get; }
    public BuffImmunityMagic buffImmunityMagic { get; }
    public BuffImmunityPhysics buffImmunityPhysics { get; }
    public BuffSarcasm buffSarcasm { get; }
    public BuffSpeedUpCD buffSpeedUpCd { get; }
    public BuffImmunityControl BuffImmunityControl { get; }

    /// <summary>All of the above.</summary>
    public List<BuffBase> buffs { get; } = [];

    /// <summary>What heals and what hurts over time; an entry is dropped once it is no longer in force.</summary>
    public List<BuffBase> buffHoldCures { get; } = [];
    public List<BuffBase> buffHoldDamages { get; } = [];

    bool Works => characterHealth.isAlive && !StandStill;

    public void RemoveDebuff() => ForAll(static buff => buff.OnRemoveDebuff());
    public void RemoveBuff() => ForAll(static buff => buff.OnRemoveBuff());

    /// <summary>Tells of an icon, unless it is none.</summary>
    public void ShowIcon(float time, int iconId)
    {
        if (iconId != 0) OnBuffIconAdd?.Invoke(time, iconId);
    }

    public void HideIcon(int iconId)
    {
        if (iconId != 0) OnBuffIconRemove?.Invoke(iconId);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterHealth.doDeath += _ => ForAll(static buff => buff.Stop());
    }

    protected override void OnFrame()
    {
        if (!Works) return;
        foreach (var buff in buffs) buff.Update();
        UpdateOverTime(buffHoldCures);
        UpdateOverTime(buffHoldDamages);
    }

    protected override void OnLateFrame()
    {
        if (!Works) return;
        foreach (var buff in buffs) buff.PostUpdate();
    }

    // By index, since a tick may start further entries.
    static void UpdateOverTime(List<BuffBase> entries)
    {
        for (int i = 0; i < entries.Count; i++) entries[i].Update();
        entries.RemoveAll(static entry => !entry.isAffect);
    }

    T Have<T>() where T : BuffBase, new()
    {
        var buff = new T { character = this };
        buffs.Add(buff);
        return buff;
    }

    void ForAll(Action<BuffBase> act)
    {
        foreach (var list in (ReadOnlySpan<List<BuffBase>>)[buffs, buffHoldCures, buffHoldDamages])
            for (int i = 0; i < list.Count; i++) act(list[i]);
    }
}
