/*
 * Checks which piece of gear a hero is advised to wear, and what wearing it adds to its battle
 * power. The constructor lays out free pieces that the tests then move about: Wear takes a piece
 * from the free ones and puts it on a hero, and what is recommended next depends on what is worn
 * and what is still free. Slot 0 is the one looked at nearly throughout.
 */
namespace Game.Tests.Hero;

public sealed class EquipChoiceTests : IDisposable
{
    readonly HeroWorld world = new();
    /// <summary>
    /// Field initialisers run in the order they are written, so the world has to stand above the
    /// heroes that are put into it.
    /// </summary>
    readonly HeroInfo hero = HeroWorld.Own(1), other = HeroWorld.Own(2);

    public EquipChoiceTests()
    {
        hero.Level.Level = 6;
        // Kind 1 comes in two ratings, so that quality can decide where the kind is the same.
        foreach (var (id, rating) in new[] { (1, 1), (1, 2), (2, 1), (3, 1), (4, 1), (5, 1) })
            Client.Equip.AddInfo(new(Client.Equip[id]!, rating, 0, 0));
    }

    public void Dispose() => world.Dispose();

    static EquipInfo Piece(int id, int index = 1) => Client.Equip.GetInfo(id, index)!;

    static void Wear(HeroInfo hero, EquipInfo piece)
    {
        // A piece that stayed among the free ones would be recommended while somebody wears it.
        Client.Equip.RemoveInfo(piece);
        piece.Hero = hero;
        hero.SetEquip(piece);
    }

    [Fact]
    public void TheBestFreePieceThatFitsIsRecommended()
    {
        // Needs more than the others, though it is worth less.
        Assert.Equal((Piece(2), EquipState.CanEquip), (hero.GetRecommondEquip(0), hero.GetEquipState(0)));
        Wear(hero, Piece(1));
        // A free piece that beats the worn one changes the state from CanEquip to CanReplaced.
        Assert.Equal((2, EquipState.CanReplaced), (hero.GetRecommondEquip(0)!.Data.ID, hero.GetEquipState(0)));
        Wear(other, Piece(2));
        Assert.Equal(2, hero.GetRecommondEquip(0)!.Rating); // the same kind in a better quality
        // Takes away the better quality and adds a twin of the worn piece, which leaves nothing
        // free that would be an improvement.
        Client.Equip.RemoveInfo(Piece(1, 2));
        Client.Equip.AddInfo(new(Client.Equip[1]!, 1, 0, 0));
        Assert.Equal((null, EquipState.CanUpgrade), (hero.GetRecommondEquip(0), hero.GetEquipState(0))); // another of the same is no better
        Assert.Equal((true, false, false), (hero.HasEquipIndex(0), hero.HasEquipIndex(1), hero.HasEquipIndex(6)));
    }

    [Fact]
    public void ABetterPieceIsRecommendedOnceItHasCaughtUpWithWhatTheWornOneWasFed()
    {
        Wear(hero, Piece(1, 2));
        // A single level on the worn piece is enough to hold back piece 2, which has none; at 0
        // the recommendation returns.
        hero.Equips[0]!.EnhantLevel = 1;
        Assert.Equal((null, EquipState.NotHave), (hero.GetRecommondEquip(0), hero.GetEquipState(0)));
        hero.Equips[0]!.EnhantLevel = 0;
        Assert.Equal(Piece(2), hero.GetRecommondEquip(0));
    }

    [Fact]
    public void OfTwoPiecesThatAreAlikeTheOneThatWasFedMoreIsWorn()
    {
        // Piece 2 would win over both copies of kind 1 and hide the comparison between them.
        Client.Equip.RemoveInfo(Piece(2));
        var (fed, fedMore) = (Piece(1, 2), new EquipInfo(Client.Equip[1]!, 2, 0, 2));
        fed.EnhantLevel = 1;
        Client.Equip.AddInfo(fedMore);
        Assert.Equal(fedMore, hero.GetRecommondEquip(0));
        Wear(hero, fed);
        Assert.Equal(fedMore, hero.GetRecommondEquip(0));
        // The case the other way round: the piece that was fed less lies free, and the one that
        // was fed more is worn, so nothing is to be recommended.
        Client.Equip.AddInfo(fed);
        Wear(hero, fedMore);
        Assert.Null(hero.GetRecommondEquip(0));
    }

    [Fact]
    public void ListsHoldWhatSuitsTheHero()
    {
        Wear(other, Piece(2));
        // Piece 2 is listed though the other hero wears it, unlike in a recommendation, which
        // takes free pieces only.
        Assert.Equal(["1-2", "1-1", "2-1", "3-1"], hero.GetOwnEquips(0).Select(piece => $"{piece.Data.ID}-{piece.Rating}"));
        Assert.Equal([1, 2], hero.GetRecomEquipTypes(0).Select(equip => equip.ID));
        // Kind 3 can be worn without being among the recommended kinds; kind 4 can't be worn at
        // all.
        Assert.Equal([true, true, true, false], new[] { 1, 2, 3, 4 }.Select(id => hero.CanDressedEquip(Client.Equip[id]!)));
    }

    [Fact]
    public void WhatAHeroWearsMakesItStronger()
    {
        int before = hero.CalcBattlePoint();
        Wear(hero, Piece(1));
        // Of the 162 points 2 are for life, 16 * 0.125, and 160 for a gear score of 50 * 3.2.
        Assert.Equal(before + 162, hero.BattlePoint); // 16 life are 2, and the gear score counts 3.2 times
        // The stored value was brought up to date by wearing the piece, so a new calculation finds
        // the same.
        Assert.Equal(hero.BattlePoint, hero.CalcBattlePoint());
        hero.UnsetEquip(0);
        Assert.Equal(before, hero.BattlePoint);
        Assert.Equal(1,
            HeroWorld.Read(
                """{"ID":1,"Rank":2,"Rating":1,"Level":1,"Equip":[{"ID":1,"Rating":2,"Level":0,"Exp":0}]}""").Equips[0]!.Data.ID);
    }
}
