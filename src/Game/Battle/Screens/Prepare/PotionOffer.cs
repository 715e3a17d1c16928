namespace GameUI;

/// <summary>Leads whoever prepares a team to the potions in the bag. Gone when these can't raise any of its heroes.</summary>
public sealed class PotionOffer : Component
{
    public void Refresh(TeamInfo team)
    {
        long experience = Client.Item.GetItems(ItemType.ExpPotion).Sum(static potion => (long)potion.NowAmount * potion.ItemParam);
        Node.Active = team.Heros.OfType<HeroInfo>().Where(IsFed).Select(static hero => hero.Level)
            .Any(level => !level.IsMaxLevel && level.NextLevelExp - level.Exp <= experience);
    }

    public void Feed() => HeroLvUpDialog.Show();

    // Who was only lent isn't, and pets eat something else.
    static bool IsFed(HeroInfo hero) => !hero.IsPet && Client.Me.GetMyHero(hero.Data.ID) == hero;
}
