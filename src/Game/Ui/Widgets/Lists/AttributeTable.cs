/*
 * Lists attributes with their values and what comes on top, leaving out those that have neither. A
 * table of kinds says for each attribute its label, its icon, how to read it and its unit. Show
 * joins the primaries, which a derived class can replace, with the ratings, drops the empty ones
 * and deals the rest out to the lines below the node. Each line then writes its own texts.
 */
using System.Globalization;

namespace GameUI;

/// <summary>All attributes that somebody or something has, a line each: the lines right below its node, as far as they go.</summary>
public class AttributeTable : Component
{
    /// <summary>
    /// The order here is the order on screen. These read only the first argument, the ratings below
    /// only the second, so that one delegate type serves both.
    /// </summary>
    static readonly Kind[] primaries =
    [
        new("基础生命", "life", static (attr, _) => attr.Life),
        new("物理护甲", "physical-armor", static (attr, _) => attr.PArmor),
        new("法术护甲", "magic-armor", static (attr, _) => attr.MArmor),
        new("物理攻击", "physical-attack", static (attr, _) => attr.PAttack),
        new("法术攻击", "magic-attack", static (attr, _) => attr.MAttack),
        new("移动速度", "move-speed", static (attr, _) => attr.MoveSpeed),
        new("基础攻速", "attack-rate", static (attr, _) => attr.AttackRate),
    ];
    /// <summary>
    /// The last two are kept as fractions and multiplied for display: 0.05 becomes 5 and reads
    /// "5%". The other percentages are shown as they are stored.
    /// </summary>
    static readonly Kind[] ratings =
    [
        new("物理暴击", "physical-critical", static (_, buff) => buff.PCritical),
        new("法术暴击", "magic-critical", static (_, buff) => buff.MCritical),
        new("暴击等级", "critical-level", static (_, buff) => buff.CriticalLv),
        new("物理免爆", "physical-critical-resistance", static (_, buff) => buff.PDeCritical),
        new("法术免爆", "magic-critical-resistance", static (_, buff) => buff.MDeCritical),
        new("物理吸血", "physical-vampirism", static (_, buff) => buff.PVampirism),
        new("法术吸血", "magic-vampirism", static (_, buff) => buff.MVampirism),
        new("物理穿透", "physical-penetration", static (_, buff) => buff.PDeArmor),
        new("法术穿透", "magic-penetration", static (_, buff) => buff.MDeArmor),
        new("命中等级", "hit", static (_, buff) => buff.Hit),
        new("闪避等级", "dodge", static (_, buff) => buff.Dodge),
        new("韧性等级", "toughness", static (_, buff) => buff.Tough),
        new("无双等级", "peerless", static (_, buff) => buff.God),
        new("识破等级", "insight", static (_, buff) => buff.See),
        new("减伤等级", "damage-reduction", static (_, buff) => buff.DeDamage),
        new("加成攻速", "attack-rate-bonus", static (_, buff) => buff.AttackRate, "%"),
        new("冷却加速", "cooldown", static (_, buff) => buff.SkillBoost, "%"),
        new("额外增伤", "extra-damage", static (_, buff) => buff.ExtraDamage * 100, "%"),
        new("额外减伤", "extra-damage-reduction", static (_, buff) => buff.ExtraDeDamage * 100, "%"),
    ];

    /// <summary>The attributes above the ratings, in their order and by their names here.</summary>
    private protected virtual Kind[] Primaries => primaries;

    /// <summary>What comes on top of each stands behind it in green.</summary>
    public void Show(PrimaryAttr attr, ExtraBuff buff, PrimaryAttr plusAttr, ExtraBuff plusBuff)
    {
        // Every child right below the node needs an ExclusiveBasicInfo; the exclamation mark
        // checks nothing, and a null would fail in ShowEach.
        var lines = Node.Children.Select(static line => line.Get<ExclusiveBasicInfo>()!).ToList();
        Kind[] kinds = [.. Primaries, .. ratings];
        // Filtering comes before dealing out, so no gaps remain: of 26 kinds with 4 above zero,
        // the first 4 lines are used and the others hidden. An attribute with 0 of its own and 3
        // on top stays. Kinds beyond the last line are not shown.
        lines.ShowEach(Array.FindAll(kinds, kind => kind.Of(attr, buff) > 0 || kind.Of(plusAttr, plusBuff) > 0), (line, kind) =>
            line.SetData(kind.Label, kind.Icon, kind.Of(attr, buff), kind.Of(plusAttr, plusBuff), kind.Unit));
    }

    /// <summary>
    /// Of is called twice per attribute, once with the own values and once with those on top.
    /// </summary>
    private protected sealed record Kind(string Label, string Icon, Func<PrimaryAttr, ExtraBuff, float> Of, string Unit = "");
}

public sealed class ExclusiveBasicInfo : Component
{
    public Picture imgIcon = null!;
    public Label txtName = null!, txtValue = null!, txtPlus = null!;

    /// <summary>
    /// With 12.5, 3 and "%" the texts are "12.5%" and "+3%". Without anything on top the label is
    /// emptied, as the line may have shown another attribute before.
    /// </summary>
    public void SetData(string label, string icon, float value, float plus, string unit)
    {
        txtName.Text = label;
        imgIcon.Path = $"icons/stat/{icon}";
        txtValue.Text = value.ToString("0.##", CultureInfo.InvariantCulture) + unit;
        txtPlus.Text = plus > 0 ? string.Create(CultureInfo.InvariantCulture, $"+{plus:0.##}{unit}") : "";
    }
}
