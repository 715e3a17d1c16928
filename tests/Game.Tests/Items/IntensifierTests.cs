/*
 * Tests how a piece of equipment gains experience from items and other pieces, breaks through to
 * its next level and rises in quality. GetIntensifier gives an object that holds the choice of
 * materials; Add and Remove change that choice and its preview, and Intensify sends it. Two levels
 * are kept apart: Level.Level follows from the experience, EnhantLevel counts the breakthroughs
 * made.
 */
namespace Game.Tests.Items;

// A piece of quality 1 completes its levels at 100, 300 and 600 and has three.
public sealed class IntensifierTests : IDisposable
{
    readonly ItemWorld world = new();

    public void Dispose() => world.Dispose();

    static IIntensifierMat Material(EquipIntensifier intensifier, int item) =>
        intensifier.MatList.Find(material => material is IntensifierMat { Data: var data } && data.ID == item)!;

    [Theory]
    [InlineData(150, 1, 50, 200)]
    [InlineData(600, 3, 300, 300)] // the bar stays full
    [InlineData(9999, 3, 300, 300)]
    public void ExperienceReachesALevel(int exp, int level, int shown, int ofAll)
    {
        // 150 is past 100, so level 1 with 50 of the 200 up to 300. Beyond 600 the last stretch of
        // 300 is shown as full.
        var model = ItemWorld.Own(1000, exp: exp).Level;
        Assert.Equal((level, shown, ofAll), (model.Level, model.NowLevelExp, model.NowLevelMaxExp));
    }

    [Fact]
    public void MaterialsAreTakenUntilALevelIsFull()
    {
        ItemWorld.Hold((303, 5), (304, 1), (100, 10000));
        var intensifier = ItemWorld.Own(1000, exp: 250, level: 1).GetIntensifier();
        var (sand, dust) = (Material(intensifier, 303), Material(intensifier, 304));
        Assert.Equal(EquipIntensifyState.MatNotUsed, intensifier.GetIntensifyState());
        // Item 304 gives 37 experience and 303 gives 100, at 100 gold a point. One of 304 makes
        // 287 for 3700 gold; one of 303 on top makes 387 for 13700, more than the 10000 held.
        Assert.Equal(EquipIntensifyState.OK, dust.Add());
        Assert.Equal((EquipIntensifyState.MatUsedOut, 3700), (dust.Add(), intensifier.TotalGold));
        Assert.Equal(EquipIntensifyState.OK, sand.Add()); // 387 passes 300
        Assert.Equal((EquipIntensifyState.AlreadyNextLevel, 2), (sand.Add(), intensifier.NowInfo.Level.Level));
        Assert.Equal(EquipIntensifyState.NoGold, intensifier.GetIntensifyState());
        Assert.Equal((EquipIntensifyState.OK, EquipIntensifyState.MatNotUsed), (sand.Remove(), sand.Remove()));
        Assert.Equal((287, 1), (intensifier.NowInfo.Level.Exp, intensifier.NowInfo.Level.Level));
        Assert.Equal(EquipIntensifyState.OK, intensifier.GetIntensifyState());
    }

    [Fact]
    public void WhatAHeroCouldWearIsOnlyUsedUpWhereNothingElseIsThere()
    {
        ItemWorld.Hold((100, 99999));
        Client.Me.AddHero(8);
        Client.Me.GetMyHero(8)!.Level.Level = 10;
        var needed = ItemWorld.Own(1000);
        var target = ItemWorld.Own(1002); // from level 60
        Assert.Same(needed, Offered());
        // The hero of level 10 could wear a 1000 but not a 1002, so the new 1002 is offered first.
        // Offered asks for a new intensifier on each call and so sees it.
        Assert.Same(ItemWorld.Own(1002), Offered());

        EquipInfo Offered() => ((IntensifierEquipMat)target.GetIntensifier().Affordable!).info;
    }

    [Fact]
    public void APieceGivesExperienceByItsKindQualityAndPast()
    {
        var target = ItemWorld.Own(1000);
        ItemWorld.Own(1000, exp: 90);
        ItemWorld.Hold((100, 99999));
        var intensifier = target.GetIntensifier();
        var fed = (IntensifierEquipMat)intensifier.MatList.Single(); // not itself
        // 1.5 and 1 are the Defuse values of type 11 and quality 1, 0.8 and 0.5 come from the Misc
        // rows, and 90 is the experience already in the piece.
        Assert.Equal(48, fed.AddExp()); // ((1.5 + 1) * 10 + 0.8 * 90) * 0.5 = 48.5, to the even number
        Assert.Equal((EquipIntensifyState.OK, EquipIntensifyState.MatUsedOut), (fed.Add(), fed.Add()));

        // The new experience and the gold left are taken from the answer: 120 and 7, whatever the
        // preview said.
        world.Answers.Enqueue("[120, 7, []]");
        intensifier.Intensify(null);
        Assert.Equal("Equip.Intensify [1000,1,[],[[1000,2]]]", world.Asked.Single());
        Assert.Equal((1, 120, 7, 0), (Client.Equip.GetInfo().Count, target.Level.Exp, Client.Me.Gold.Amount, intensifier.UsedEquipCount));
        Assert.Equal("Hero_IntensifyEquipment 1000 1 0 1", world.Heard[^1]);
    }

    [Fact]
    public void ItemsGoInTheOrderInWhichTheyWereChosen()
    {
        ItemWorld.Hold((303, 3), (304, 2), (100, 99999));
        var piece = ItemWorld.Own(1000, exp: 300, level: 2);
        Client.Me.AddHero(8);
        world.Answers.Enqueue("[]");
        piece.Set(Client.Me.GetMyHero(8)!, null);
        var intensifier = piece.GetIntensifier();
        foreach (int item in new[] { 304, 304, 303, 303 }) Assert.Equal(EquipIntensifyState.OK, Material(intensifier, item).Add());
        // Takes back one of the two 304, and the next Add puts one at the end. Neighbours of the
        // same item are sent as one entry, so 304, 303, 303, 304 becomes three entries. A worn
        // piece is named by hero and slot.
        intensifier.RemoveMat(Material(intensifier, 304));
        Material(intensifier, 304).Add();
        intensifier.Intensify(isDone => Assert.False(isDone));
        Assert.Equal("Hero.IntensifyEquip [8,0,[[304,1],[303,2],[304,1]],[]]", world.Asked[^1]);
        Assert.Equal(4, intensifier.UsedMatCount); // refused, so the choice stays
    }

    [Theory]
    [InlineData(250, 0, 1, BreakState.CanBreak)]
    [InlineData(250, 0, 0, BreakState.NotItem)]
    [InlineData(250, 1, 9, BreakState.NotFullExp)]
    [InlineData(600, 3, 9, BreakState.AlreadyMaxLevel)]
    [InlineData(600, 3, 0, BreakState.NotItem)]
    public void BreakingTakesExperienceAndStones(int exp, int level, int stones, BreakState expected)
    {
        ItemWorld.Hold((602, stones));
        // Level 0 needs 100 experience and one stone, level 1 needs 300. Without stones the result
        // is NotItem even at the highest level, so they are checked first.
        Assert.Equal(expected, ItemWorld.Own(1000, exp: exp, level: level).GetBreakState());
    }

    [Fact]
    public void ABetterQualityHoldsWhatItCan()
    {
        ItemWorld.Hold((603, 2));
        var piece = ItemWorld.Own(1000, exp: 600, level: 2);
        Assert.Equal(UpgradeState.NotMaxLevel, piece.UpgradeState());
        piece.EnhantLevel = 3;
        Assert.Equal(UpgradeState.CanUpgrade, piece.UpgradeState());
        world.Answers.Enqueue("[2, [[603, 0]]]");
        // Quality 2 has one level to fill, complete at 500, so the 600 experience is cut to 500
        // and Level.Level is 1, while EnhantLevel stays 3.
        piece.GetIntensifier().Upgrade(null);
        Assert.Equal("Equip.Upgrade [1000,1,[[603,2]]]", world.Asked.Single());
        Assert.Equal((2, 3, 1, 500, 0),
            (piece.Rating, piece.EnhantLevel, piece.Level.Level, piece.Level.Exp, ItemWorld.Item(603).NowAmount));
    }
}
