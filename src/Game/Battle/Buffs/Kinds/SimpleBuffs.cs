namespace Game;

/// <summary>A buff that is a component of its own on the character: any number can run side by side, and nothing dispels them.</summary>
public abstract class SimpleBuff : Component
{
    public string buffEffect = "";
    public int IconId;

    /// <summary>The seconds that are left.</summary>
    public float time;

    Node? effectObject;

    public CharacterCom owner => field ??= Get<CharacterBuff>()!;

    /// <summary>It begins with its first frame, not in the middle of the hit that has brought it.</summary>
    public bool IsInForce { get; private set; }

    /// <summary>What the owner's toughness multiplies its time with.</summary>
    protected virtual float Toughness => GameFormula.CalcTough(owner);

    protected abstract void Apply();
    protected virtual void Undo() { }

    protected bool AnotherIsInForce() =>
        Node.Components.Any(other => other is SimpleBuff { IsInForce: true } && other.GetType() == GetType());

    protected override void OnFrame()
    {
        if (owner.IsAlive && !IsInForce) Register();
        else if (!owner.IsAlive || !CharacterBuff.StandStill && (time -= Time.Delta) <= 0) Destroy();
    }

    protected override void OnDisable()
    {
        if (!IsInForce) return;
        IsInForce = false;
        owner.characterBuff.HideEffect(effectObject);
        Undo();
    }

    void Register()
    {
        IsInForce = true;
        Apply();
        time *= Toughness;
        effectObject = owner.characterBuff.ShowEffect(buffEffect, time);
        owner.characterBuff.ShowIcon(time, IconId);
    }
}

/// <summary>Nothing heals the character. Toughness shortens only what is seen of it.</summary>
public sealed class SimpleDisableCureBuff : SimpleBuff
{
    protected override void Apply() => owner.characterHealth.disableCureTimeStamp = Time.Now + time;
}

/// <summary>So many percent less of each healing arrive.</summary>
public sealed class SimpleDisableCureLevelBuff : SimpleBuff
{
    public int cureLevel;

    protected override void Apply() => owner.characterHealth.SetCureLevel(-cureLevel);
    protected override void Undo() => owner.characterHealth.SetCureLevel(cureLevel);
}

/// <summary>The character gets no new immunity.</summary>
public sealed class SimpleDisableImmunityBuff : SimpleBuff
{
    protected override void Apply() => owner.characterBuff.disableImmunity = true;
    protected override void Undo() => owner.characterBuff.disableImmunity = AnotherIsInForce();
}

/// <summary>The character can't cast, and what it was casting is broken off.</summary>
public sealed class SimpleSilenceBuff : SimpleBuff
{
    protected override float Toughness => GameFormula.CalcTough(owner, true);

    protected override void Apply()
    {
        owner.characterSkill.InteruptSkill();
        owner.characterSkill.silent = true;
    }

    protected override void Undo() => owner.characterSkill.silent = AnotherIsInForce();
}

/// <summary>The character throws a share of each hit back, and something on top.</summary>
public sealed class SimpleReboundBuff : SimpleBuff
{
    public float percent, reboundDamage;

    protected override float Toughness => 1;

    protected override void Apply() => owner.characterHealth.doHurt += OnCharacterHurt;
    protected override void Undo() => owner.characterHealth.doHurt -= OnCharacterHurt;

    void OnCharacterHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool magic, bool critical, HitArgs? args) =>
        BuffReboundDamage.StrikeBack(suffer, murderer, args, reboundDamage + percent / 100 * damage, critical);
}

/// <summary>The character deals so many percent more damage, until it has hit somebody.</summary>
public sealed class SimpleAmbushBuff : SimpleBuff
{
    public float percent;

    protected override float Toughness => 1;

    protected override void Apply()
    {
        owner.characterAttack.ExtraDamage += percent / 100;
        GameEvent.Ins!.onCharacterHurt += OnCharacterHurt;
    }

    protected override void Undo()
    {
        owner.characterAttack.ExtraDamage -= percent / 100;
        GameEvent.Ins?.onCharacterHurt -= OnCharacterHurt;
    }

    void OnCharacterHurt(
        CharacterCom? murderer, CharacterCom sufferer, float damage, bool critical, bool isMagic, bool direct, HitArgs? args)
    {
        if (owner.Is(murderer) && !direct) time = 0;
    }
}
