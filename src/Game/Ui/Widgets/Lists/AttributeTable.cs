using System.Globalization;

namespace GameUI;

/// <summary>All attributes that somebody or something has, a line each: the lines right below its node, as far as they go.</summary>
public class AttributeTable : Component
{
    /// <summary>In the order in which they are listed.</summary>
    static readonly (string Label, string Icon, Func<PrimaryAttr, ExtraBuff, float> Of)[] kinds =
    [
        ("生命值", "life", static (attr, _) => attr.Life),
        ("物理攻击", "physical-attack", static (attr, _) => attr.PAttack),
        ("物理防御", "physical-armor", static (attr, _) => attr.PArmor),
        ("魔法攻击", "magic-attack", static (attr, _) => attr.MAttack),
        ("魔法防御", "magic-armor", static (attr, _) => attr.MArmor),
        ("攻击速度", "attack-rate", static (attr, _) => attr.AttackRate),
        ("移动速度", "move-speed", static (attr, _) => attr.MoveSpeed),
        ("物理暴击", "physical-critical", static (_, buff) => buff.PCritical),
        ("法术暴击", "magic-critical", static (_, buff) => buff.MCritical),
        ("暴击等级", "critical-level", static (_, buff) => buff.CriticalLv),
        ("物理免爆", "physical-critical-resistance", static (_, buff) => buff.PDeCritical),
        ("法术免爆", "magic-critical-resistance", static (_, buff) => buff.MDeCritical),
        ("物理吸血", "physical-vampirism", static (_, buff) => buff.PVampirism),
        ("法术吸血", "magic-vampirism", static (_, buff) => buff.MVampirism),
        ("物理穿透", "physical-penetration", static (_, buff) => buff.PDeArmor),
        ("法术穿透", "magic-penetration", static (_, buff) => buff.MDeArmor),
        ("命中等级", "hit", static (_, buff) => buff.Hit),
        ("闪避等级", "dodge", static (_, buff) => buff.Dodge),
        ("韧性等级", "toughness", static (_, buff) => buff.Tough),
        ("无双等级", "peerless", static (_, buff) => buff.God),
        ("识破等级", "insight", static (_, buff) => buff.See),
        ("减伤等级", "damage-reduction", static (_, buff) => buff.DeDamage),
    ];

    /// <summary>What comes on top of each stands behind it in green.</summary>
    public void Show(PrimaryAttr attr, ExtraBuff buff, PrimaryAttr plusAttr, ExtraBuff plusBuff)
    {
        var lines = Node.Children.Select(static line => line.Get<ExclusiveBasicInfo>()!).ToList();
        lines.ShowEach(Array.FindAll(kinds, kind => kind.Of(attr, buff) > 0 || kind.Of(plusAttr, plusBuff) > 0), (line, kind) =>
            line.SetData(kind.Label, kind.Icon, kind.Of(attr, buff), kind.Of(plusAttr, plusBuff)));
    }
}

public sealed class ExclusiveBasicInfo : Component
{
    public Picture imgIcon = null!;
    public Label txtName = null!, txtValue = null!, txtPlus = null!;

    public void SetData(string label, string icon, float value, float plus)
    {
        txtName.Text = label;
        imgIcon.Path = $"icons/stat/{icon}";
        txtValue.Text = value.ToString("0.##", CultureInfo.InvariantCulture);
        txtPlus.Text = plus > 0 ? string.Create(CultureInfo.InvariantCulture, $"+{plus:0.##}") : "";
    }
}
