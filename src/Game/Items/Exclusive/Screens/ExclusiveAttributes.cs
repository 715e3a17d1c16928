namespace GameUI;

/// <summary>What an exclusive piece adds.</summary>
public sealed class ExclusiveAttributes : AttributeTable
{
    static readonly Kind[] primaries =
    [
        new("生命值", "life", static (attr, _) => attr.Life),
        new("物理攻击", "physical-attack", static (attr, _) => attr.PAttack),
        new("物理防御", "physical-armor", static (attr, _) => attr.PArmor),
        new("魔法攻击", "magic-attack", static (attr, _) => attr.MAttack),
        new("魔法防御", "magic-armor", static (attr, _) => attr.MArmor),
        new("攻击速度", "attack-rate", static (attr, _) => attr.AttackRate),
        new("移动速度", "move-speed", static (attr, _) => attr.MoveSpeed),
    ];

    private protected override Kind[] Primaries => primaries;

    /// <summary>Shows a piece at a level, and in green what so many more levels would bring.</summary>
    public void Show(ExclusiveEquipData piece, int level, int moreLevels) =>
        Show(piece.Attr + piece.SubAttr * level, piece.Buff + piece.SubBuff * level,
            piece.SubAttr * moreLevels, piece.SubBuff * moreLevels);
}
