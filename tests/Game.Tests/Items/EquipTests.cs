/*
 * Tests how the client handles pieces of equipment: level bonuses, careers, wearing and swapping,
 * making, breaking up, red dots and loading. Each test gets its own ItemWorld, which xUnit
 * disposes afterwards. An answer must be queued before the call that sends the request, because
 * the reply arrives within that call, and without one the request is refused. Asked and Heard then
 * show what was sent and announced.
 */
namespace Game.Tests.Items;

public sealed class EquipTests : IDisposable
{
    readonly ItemWorld world = new();

    public void Dispose() => world.Dispose();

    // 0.05 for each of 3 levels.
    [Fact]
    public void IntensifiedLevelsAddTheirShareRoundedUpToTenths()
    {
        // Three levels give a share of 3 * 0.05 = 0.15. Of the gear score 250 that is 37.5, which
        // counts as 37, so the total is 287.
        var piece = ItemWorld.Own(1000, level: 3);
        Assert.Equal((37, 287), (piece.IntensifyGearScore, piece.TotalGearScore)); // 37.5
        var (attr, buff) = (piece.IntensifyAttr, piece.IntensifyBuff);
        // 37.02; 3, which is no exact multiple of 0.1; speeds aren't rounded.
        Assert.Equal((37.1f, 3.1f, 0.15f), (attr.Life, attr.PAttack, attr.MoveSpeed), Near);
        // PCritical 1 gives 0.15 and goes up to 0.2, while PDeArmor keeps its 0.15 and a missing
        // attribute stays 0.
        Assert.Equal((0.2f, 0.15f, 0f), (buff.PCritical, buff.PDeArmor, buff.Dodge), Near);
        Assert.Equal(0, ItemWorld.Own(1000).IntensifyAttr.Life);
    }

    static bool Near((float, float, float) one, (float, float, float) other) =>
        MathF.Abs(one.Item1 - other.Item1) + MathF.Abs(one.Item2 - other.Item2) + MathF.Abs(one.Item3 - other.Item3) < 0.001f;

    [Fact]
    public void CareersAreOneOrTwoOrAll()
    {
        // Career adds up the career IDs 1, 2 and 4 as bits: 3 is 1 + 2 and 5 is 1 + 4. Equipment
        // 1000 has no Career in its row and suits all three.
        Assert.Equal("武者,术士,护卫 武者,术士 武者,护卫", string.Join(" ", Client.Equip.GetDataList().Select(equip => equip.GetCareerName())));
        Assert.Equal([1, 4], Client.Equip[1002]!.GetCareerID());
    }

    [Fact]
    public void WhatAHeroWoreComesBackAndNothingIsLost()
    {
        Client.Me.AddHero(8);
        Client.Me.AddHero(9);
        var (hero, other) = (Client.Me.GetMyHero(8)!, Client.Me.GetMyHero(9)!);
        var (first, second) = (ItemWorld.Own(1000), ItemWorld.Own(1000));
        for (int i = 0; i < 4; i++) world.Answers.Enqueue("[1]");
        first.Set(hero, null);
        var third = ItemWorld.Own(1000); // takes the index that has become free
        // This piece leaves index 2 in the bag, and the first one, pushed off the hero, moves into
        // it because index 1 is taken again.
        second.Set(hero, null);
        Assert.Equal((second, 1, 2), (hero.Equips[0], third.Index, first.Index));
        Assert.Equal([third, first], Client.Equip.GetInfo(1000));
        Assert.Equal("Hero_WearEquipment 8 2", world.Heard[^2]);

        first.Set(other, null);
        // Moves the piece straight from hero 8 to hero 9, whose own piece goes back to the bag.
        // The count of 3 covers the two in the bag and the worn one.
        second.Rob(other, null);
        Assert.Equal((null, second, other, 3), (hero.Equips[0], other.Equips[0], second.Hero, Client.Equip.GetEquipCountById(1000)));
        world.Answers.Enqueue("[9]");
        second.Unset(null);
        Assert.Equal((false, 9, second), (second.IsBind, second.Index, Client.Equip.GetInfo(1000, 9)));
        Assert.Equal(["SetEquip [8,1000,1]", "SetEquip [8,1000,2]", "SetEquip [9,1000,2]", "RobEquip [9,8,0]", "UnsetEquip [9,0]"],
            world.Asked.Select(asked => asked[5..]));
    }

    [Fact]
    public void MakingTakesMaterialsStonesAndGold()
    {
        var equip = Client.Equip[1000]!;
        var stone = ItemWorld.Item(309);
        Assert.Equal((EquipFuseState.CanNotFuse, EquipFuseState.NeedSubItem),
            (Client.Equip[1001]!.GetFuseState(null), equip.GetFuseState(null)));
        ItemWorld.Hold((1, 2));
        // Neither the stone nor the gold is there, so NeedRatingStone shows that a chosen stone is
        // checked before the gold.
        Assert.Equal((EquipFuseState.NoGold, EquipFuseState.NeedRatingStone), (equip.GetFuseState(null), equip.GetFuseState(stone)));
        ItemWorld.Hold((100, 500));
        bool? isMade = null;
        equip.Fuse(null, (isDone, _) => isMade = isDone);
        Assert.False(isMade); // the server refused
        // Quality 2 and index 5 of the new piece, then at the end what is left of item 1 and of
        // the gold.
        world.Answers.Enqueue("[2, 5, 0, [[1, 0], [100, 0]]]");
        equip.Fuse(null, (isDone, piece) => isMade = isDone && piece!.Index == 5);
        Assert.True(isMade);
        Assert.Equal((2, 0, 0), (Client.Equip.GetInfo(1000, 5)!.Rating, ItemWorld.Item(1).NowAmount, Client.Me.Gold.Amount));
        Assert.Equal("Equip.Fuse [1000,null]", world.Asked[^1]);
    }

    [Fact]
    public void BrokenUpPiecesAreGoneOnlyWhenItWorked()
    {
        Client.FuncMgr.InitInfo(new());
        List<EquipInfo> pieces = [ItemWorld.Own(1000), ItemWorld.Own(1001)];
        Client.Equip.Defuse(pieces, (isDone, rewards) => Assert.False(isDone || rewards is not null));
        Assert.Equal(2, Client.Equip.GetInfo().Count);
        Assert.DoesNotContain(world.Heard, heard => heard.StartsWith("Task_BreakupEquip"));
        world.Answers.Enqueue("[[[1, 2]], [[1, 2]]]");
        Client.Equip.Defuse(pieces, (isDone, rewards) => Assert.Equal(2, rewards!.Single().Amount));
        Assert.Empty(Client.Equip.GetInfo());
        // Indexes are counted separately for each equipment, so both pieces have index 1.
        Assert.Equal("Equip.Defuse [[[1000,1],[1001,1]]]", world.Asked[^1]);
    }

    [Fact]
    public void ARedDotShowsWhatCanBeMade()
    {
        Client.FuncMgr.InitInfo(new());
        Client.Equip.InitInfo(new());
        Assert.Equal((3, false), (Client.Equip.notifyMarks.Count, (bool)Client.Equip.notifyMark)); // levels to 20, to 40 and to 60
        ItemWorld.Hold((1, 2), (100, 500));
        Client.Equip.CheckNotify();
        Assert.False(Client.Equip.notifyMark); // nobody is there to wear it
        Client.Me.AddHero(8);
        Client.Equip.CheckNotify();
        Assert.True(Client.Equip[1000]!.NotifyMark! && Client.Equip.typeNotifyMarks[0][11] && Client.Equip.notifyMarks[0]
            && Client.Equip.notifyMark);
        Assert.False(Client.Equip.typeNotifyMarks[0][12] || Client.Equip.notifyMarks[1]);
        var piece = ItemWorld.Own(1000);
        Client.Equip.CheckNotify();
        Assert.False(Client.Equip.notifyMark); // one lies in the bag
        world.Answers.Enqueue("[1]");
        piece.Set(Client.Me.GetMyHero(8)!, null);
        Client.Equip.CheckNotify();
        Assert.False(Client.Equip.notifyMark); // another would be no better than what is worn
        // Empties the slot without putting the piece in the bag, where it would keep the mark off
        // as it did before.
        Client.Me.GetMyHero(8)!.UnsetEquip(0);
        Client.Equip.CheckNotify();
        Assert.True(Client.Equip.notifyMark);
        ItemWorld.Hold((100, 499));
        Client.Equip.CheckNotify();
        Assert.False(Client.Equip.notifyMark);

        ItemWorld.Hold((100, 500));
        Client.Equip.CheckNotify();
        Client.Equip.ResetInfo();
        Client.Equip.ResetData();
        Assert.Equal((0, false), (Client.Equip.notifyMarks.Count, (bool)Client.Equip.notifyMark));
    }

    [Fact]
    public void TheDocumentHoldsUnwornPieces()
    {
        Client.Equip.InitInfo(
            JObject.Parse("""{"Equip": {"1000": {"3": {"ID": 1000, "Rating": 1, "Level": 1, "Exp": 250}}, "1001": {}}}""")!);
        // Key 3 becomes the index and the document's Level becomes EnhantLevel. Level.Level
        // follows from the experience instead: 250 is past 100 but short of 300, so level 1 with
        // 150 of 200. The empty entry of 1001 adds no piece.
        var piece = Client.Equip.GetInfo().Single();
        Assert.Equal((3, 1, 1, 250, 150, 200),
            (piece.Index, piece.EnhantLevel, piece.Level.Level, piece.Level.Exp, piece.Level.NowLevelExp, piece.Level.NowLevelMaxExp));
    }
}
