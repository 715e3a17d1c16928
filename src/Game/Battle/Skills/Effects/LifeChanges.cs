namespace Game;

/// <summary>Writes somebody's life, past armor and all that changes damage.</summary>
public sealed class SkillChangeHP : SkillListener
{
    /// <summary>Whether the life is set, to the amount or by percent; otherwise both are added or taken away.</summary>
    public bool IsChange, ChangeByPct, Add;

    public SkillArg HP = new(), Pct = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        float life = character.characterHealth.HP;
        character.characterHealth.HP = IsChange ? ChangeByPct ? life * Pct.Share(skillBase) : HP.Value(skillBase)
            : life + (Add ? 1 : -1) * (HP.Value(skillBase) + life * Pct.Share(skillBase));
    }
}

/// <summary>A price or a gain in percent of somebody's life. A boss whose wounds last pays none, or it would do others' work.</summary>
public sealed class SkillChangeSelfHPBaseOnHP : SkillListener
{
    public CureByHpType CureType;
    public SkillArg percent = new();
    public bool add;

    /// <summary>The most that is gained, and the least that a loss leaves; 0 for no limit.</summary>
    public SkillArg maxHp = new(), minHp = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var health = character.characterHealth;
        float amount = CureType.Of(character) * percent.Share(skillBase);
        if (!add)
        {
            if (Client.Game.HasLastingBoss && character.characterControl.IsBoss) return;
            health.HP = MathF.Max(health.HP - amount, minHp.Value(skillBase));
            return;
        }
        float most = maxHp.Value(skillBase);
        health.HP += most > 0 ? MathF.Min(amount, most) : amount;
    }
}

/// <summary>Swaps somebody's life with an enemy's and passes it on. Where enemies have life beyond measure, it heals instead.</summary>
public sealed class SkillChangeHPWithTarget : SkillBaseAssist
{
    public SkillAffectIndex acceptAffectIndex, sendAffectIndex;

    /// <summary>From 1 on it takes the enemy with the most life, else any.</summary>
    public SkillArg IsMaxHp = new();

    protected override void OnCreate() => Listen(acceptAffectIndex, Swap);

    void Swap(CharacterCom c)
    {
        var enemy = IsMaxHp.Value(skillBase) >= 1 ? CharacterManager.FindHighestHealthEnemy(User) : CharacterManager.FindRandomEnemy(User);
        var own = c.characterHealth;
        if (enemy != null && Client.Game.HasGiants) own.HP = own.HPMax;
        else if (enemy != null) (own.HP, enemy.characterHealth.HP) = (enemy.characterHealth.HP, own.HP);
        skillBase.Affect(sendAffectIndex, c);
    }
}
