namespace GameUI;

/// <summary>Players may choose what does nothing for a hero, as it strikes with the other attack. They are told before they pay.</summary>
public static class IdleGrowth
{
    /// <summary>Goes on at once, or asks first when it would be in vain.</summary>
    public static void Warn(HeroInfo hero, string name, bool isIdle, Action pay)
    {
        string attack = hero.Data.Useful.Attr.MAttack > 0 ? "法术攻击" : "物理攻击";
        if (isIdle) NoticeTip.Show(NoticeTipData.Price($"{hero.Data.Name}用的是{attack}，“{name}”帮不上忙，是否继续？", pay));
        else pay();
    }
}
