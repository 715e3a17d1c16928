namespace GameClient;

/// <summary>What meridians add to a hero, summed up.</summary>
public sealed partial class MeridianAttrInfo
{
    /// <summary>The colors of levels that are reached and of those to come.</summary>
    public const string attrColor1 = "9C342AFF", attrColor2 = "7F7F7FFF";

    public PrimaryAttr BaseAttr, PercentAttr;
    public ExtraBuff BaseBuff, PercentBuff;
    public MeridianExtraAttr ExtraAttr, PercentExtraAttr;

    /// <summary>The text of its level, with places for its values.</summary>
    public string attrDesc { get; private set; } = "";

    /// <summary>Takes the values of a level.</summary>
    public void CopyValue(MeridianAttr attr) => throw new NotImplementedException();
    public void AddAttr(MeridianAttrInfo other) => throw new NotImplementedException();

    /// <summary>What one level of a rank adds; all of the hero's rank; all of the ranks before; and all that the hero has.</summary>
    public static MeridianAttrInfo CalcRankLevelAdded(int meridianAttrID, int rank, int meridianLevel) => throw new NotImplementedException();
    public static MeridianAttrInfo? CalcRankLevelAdded(HeroInfo? heroInfo) => throw new NotImplementedException();
    public static MeridianAttrInfo? CalcTotalAttrAdded(HeroInfo heroInfo) => throw new NotImplementedException();
    public static MeridianAttrInfo? CalcTotalAttrAdded(HeroInfo heroInfo, int level) => throw new NotImplementedException();
}
