using System.Globalization;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The soul stone of a hero.</summary>
public sealed class SoulStone(SqlReader row) : ItemData(row)
{
    /// <summary>Whose it is; set by the hero, null when none claims it.</summary>
    public HeroData? Hero { get; set; }
}

/// <summary>A stone that adds to a hero's attributes, and more with each level it is intensified.</summary>
public sealed class RuneStone : ItemData
{
    public RuneStone(SqlReader row) : base(row)
    {
        if (row.GetNullable<int>("RuneStoneID") is null) throw new InvalidDataException($"Item {ID} has no RuneStoneID !");
        HeroLevel = row.GetValue<int>("HeroLevel");
        (ExtraAttr, IntensifyAttr) = row.PrimaryAttrs(AttributeCells.Pair, 5);
        (ExtraBuff, IntensifyBuff) = row.ExtraBuffs(static (row, column) =>
            column is "PCritical" or "MCritical" or "PVampirism" or "MVampirism" or "Dodge" ? AttributeCells.Pair(row, column) : default);
    }

    public int HeroLevel { get; }
    public PrimaryAttr ExtraAttr { get; }
    public PrimaryAttr IntensifyAttr { get; }
    public ExtraBuff ExtraBuff { get; }
    public ExtraBuff IntensifyBuff { get; }
    public int MaxIntensifyLevel => Client.Equip.GetIntensifyData(Rating).Count - 1;

    public override string GetDescription() => GetDescription("");

    /// <summary>Its text with its numbers in a color.</summary>
    public string GetDescription(string baseColor)
    {
        string text = Description;
        foreach (var (name, value) in new[]
        {
            ("Life", ExtraAttr.Life), ("PAttack", ExtraAttr.PAttack), ("MAttack", ExtraAttr.MAttack), ("PArmor", ExtraAttr.PArmor),
            ("MArmor", ExtraAttr.MArmor), ("PCritical", ExtraBuff.PCritical), ("MCritical", ExtraBuff.MCritical),
            ("PVampirism", ExtraBuff.PVampirism), ("MVampirism", ExtraBuff.MVampirism), ("Dodge", ExtraBuff.Dodge),
        })
        {
            string number = "+" + value.ToString("0.#", CultureInfo.InvariantCulture);
            text = text.Replace($"#{name}#", baseColor.Length == 0 ? number : $"<color=#{baseColor}>{number}</color>");
        }
        return text;
    }
}
