using Game.Tests.Steady;

namespace Game.Tests.Features;

/// <summary>What a guest is given, or sold for a little gold, on the first evening.</summary>
public sealed class FirstGiftsTests
{
    /// <summary>Or the first chiefs would fall to whoever only watches.</summary>
    [Fact]
    public void WhoeverTakesAllOfThemAtOnceStillHasAHeroToRaise()
    {
        using var guest = new SteadyPlayer();
        guest.Do(guest.My<SteadyPresents>());
        foreach (var offer in Offers().Where(static offer => offer.Info.State == TaskState.Doing
            && offer.Info.Data.RewardList[0].Data.ItemType == ItemType.ExpPotion).ToList())
            while (offer.GetExchangeState() == ExchangeState.CanExchange)
            {
                offer.Exchange(null);
                SteadyPlayer.Settle();
            }
        var hero = Client.Me.GetMyHeros()[0];
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion).Where(static potion => potion.NowAmount > 0))
            potion.MyInfo!.Use(potion.NowAmount, [hero], null);
        SteadyPlayer.Settle();
        Assert.InRange(hero.Level.Level, 3, 9); // heroes don't grow beyond level 10 before their player
    }

    static IEnumerable<ExchangeChecker> Offers() => Client.Activity.All.Concat(Client.Carnival.Activity!.Entries)
        .SelectMany(static activity => activity.GetTaskList()).Select(static task => task.TaskChecker).OfType<ExchangeChecker>();
}
