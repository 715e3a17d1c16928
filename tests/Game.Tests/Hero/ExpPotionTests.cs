/*
 * Checks that drinking experience potions shows on the hero and in the bag at once, before the
 * server has answered. Drink goes through the bag like a player would, while SentRequests holds
 * back what was asked until a test grants or refuses it. A new HeroWorld with 20 potions is set up
 * for each test and thrown away afterwards.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class ExpPotionTests : IDisposable
{
    const int Potion = 304;

    readonly HeroWorld world = new();
    readonly SentRequests sent = new();
    readonly HeroLevel level = HeroWorld.Own(1).Level;

    public ExpPotionTests() => HeroWorld.Hold(Potion, 20);

    public void Dispose()
    {
        sent.Dispose();
        world.Dispose();
    }

    static int Held => Client.Item[Potion]!.NowAmount;

    static void Drink(int amount, int hero = 1) => Client.Bag[Potion]!.Use(amount, [Client.Me.GetMyHero(hero)!], null);

    [Fact]
    public void SeveralForOneHeroGoInOneRequest()
    {
        HeroWorld.Own(2);
        for (int i = 0; i < 3; i++) Drink(1);
        Drink(2, hero: 2);
        // One potion gives 80 here, so three make 240, which is level 3. The bag shows 20 - 3 - 2
        // = 15 although nothing is answered yet, and the two heroes make two requests.
        Assert.Equal((3, 240, 15, 2), (level.Level, level.Exp, Held, sent.Count));
        Assert.Equal("Bag.UseExpPotion [304,1,3]", sent.Grant(250, 16, 3));
        Assert.Equal((250, 14), (level.Exp, Held)); // those for the other hero aren't in the server's amount
    }

    [Fact]
    public void NoneIsWasted()
    {
        level.SetValue(10, 950); // complete at 1000
        Drink(5);
        // From 950 only one of the five is drunk: 80 more would pass 1000, so the rest stay in the
        // bag and the second try sends nothing.
        Assert.Equal((1000, 19), (level.Exp, Held));
        Drink(5);
        Assert.Equal((19, 1), (Held, sent.Count));
    }

    [Fact]
    public void WhatTheServerRefusesIsTakenBack()
    {
        Drink(2);
        Drink(2);
        Assert.Equal((4, 320, 16), (level.Level, level.Exp, Held));
        sent.Refuse();
        Assert.Equal((1, 0, 20), (level.Level, level.Exp, Held));
    }
}
