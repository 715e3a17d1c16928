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
    public void CopyValue(MeridianAttr attr)
    {
        BaseAttr = attr.BaseAttr;
        PercentAttr = attr.PercentAttr;
        BaseBuff = attr.BaseBuff;
        PercentBuff = attr.PercentBuff;
        ExtraAttr = attr.ExtraAttr;
        PercentExtraAttr = attr.PercentExtraAttr;
        attrDesc = attr.Detail;
    }

    public void AddAttr(MeridianAttrInfo other)
    {
        BaseAttr += other.BaseAttr;
        PercentAttr += other.PercentAttr;
        BaseBuff += other.BaseBuff;
        PercentBuff += other.PercentBuff;
        ExtraAttr += other.ExtraAttr;
        PercentExtraAttr += other.PercentExtraAttr;
    }

    /// <summary>What one level of a rank adds.</summary>
    public static MeridianAttrInfo CalcRankLevelAdded(int meridianAttrID, int rank, int meridianLevel)
    {
        var info = new MeridianAttrInfo();
        if (Client.Meridian.GetMeridianAttr(meridianAttrID, meridianLevel) is not { } attr) return info;
        info.CopyValue(attr);
        attr.DataGrowth.CalcGrowth(rank - 1, ref info.BaseAttr, ref info.BaseBuff);
        attr.DataGrowth.CalcGrowth(rank - 1, ref info.PercentAttr, ref info.PercentBuff);
        return info;
    }

    /// <summary>What all levels of the hero's rank add; null for nothing.</summary>
    public static MeridianAttrInfo? CalcRankLevelAdded(HeroInfo? heroInfo)
    {
        MeridianAttrInfo? sum = null;
        if (heroInfo is not null) AddLevels(ref sum, heroInfo, heroInfo.Rank, Client.Meridian.LastLevelMeridian(heroInfo.Rank));
        return sum;
    }

    /// <summary>What the ranks before the hero's add; null for nothing.</summary>
    public static MeridianAttrInfo? CalcTotalAttrAdded(HeroInfo heroInfo)
    {
        MeridianAttrInfo? sum = null;
        for (int rank = 1; rank < heroInfo.Rank; rank++) AddLevels(ref sum, heroInfo, rank, Client.Meridian.LastLevelMeridian(rank));
        return sum;
    }

    /// <summary>The same with the first levels of the hero's rank.</summary>
    public static MeridianAttrInfo? CalcTotalAttrAdded(HeroInfo heroInfo, int level)
    {
        var sum = CalcTotalAttrAdded(heroInfo);
        if (!heroInfo.Rank.IsMaxRank) AddLevels(ref sum, heroInfo, heroInfo.Rank, level);
        else if (level != 0) Log.Error($"经脉等级错误, rank = {heroInfo.Rank}level = {level}");
        return sum;
    }

    static void AddLevels(ref MeridianAttrInfo? sum, HeroInfo hero, int rank, int levels)
    {
        for (int level = 1; level <= levels; level++)
        {
            var added = CalcRankLevelAdded(hero.Data.MeridianID, rank, level);
            if (sum is null) sum = added;
            else sum.AddAttr(added);
        }
    }
}
