/*
 * Plays the whole game by clicking through the smithy and the hero's screens. In the first session
 * a ring is made, worn, intensified and raised in quality, and the hero's own weapon is forged and
 * raised. Each step needs the result of the one before. Describe then sums up the state as text,
 * and a second session on the same computer must give the same text, which shows that the growth
 * was saved.
 */
using Engine.Tests;

namespace Game.Tests.Items;

/// <summary>Equipment is taken through its growth by pressing, in the whole game.</summary>
public sealed class SmithyPlayTests
{
    const int Ring = 100111; // 竹露戒, for mages from level 10; green can become blue

    static HeroInfo Hero => CharacterBoard.ShowHeroInfo;

    [Fact]
    public void APieceAndAWeaponGrowInEveryWayAndAreTheSameAfterSigningInAgain() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        int id;
        string grown;
        using (var game = computer.Play())
        {
            NewComputer.Register(game, "tester");
            game.Click("进入游戏");
            Make(game);
            game.ClickOn("HeroListName");
            game.ClickOn("Heroes/8027");
            id = Hero.Data.ID;
            // The ring can be worn from level 10, so the hero is given experience first.
            Client.Item.GetItems(ItemType.ExpPotion)[^1].MyInfo!.Use(1000, [Hero], CharacterBoard.Refresh);
            Client.DataPack.AddAllWait();
            Wear(game);
            Raise(game);
            RaiseWeapon(game);
            grown = Describe(id);
        }
        using (var game = computer.Play())
        {
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited);
            Assert.Equal(grown, Describe(id));
        }
        return true;
    });

    static void Make(PlayedGame game)
    {
        game.ClickOn("EnchantName");
        game.Read("铁匠铺");
        // Counted before the making, as the player may already own some; exactly one ring more and
        // one stone less must follow.
        int before = Client.Equip.GetCount(Ring), stones = Purse.Of(30902);
        game.Click("1-20级");
        game.Click("竹露戒");
        game.Click("使用天工");
        game.Click("开炉打造"); // asks for the stone first
        game.Read("选择天工");
        game.Press(Key.Escape);
        game.ClickOn("StonePlace");
        game.Click("天工图·神兵");
        // The first stone is beyond the ring's highest quality, so another one is chosen.
        game.Read("当前天工超出装备的最高品质");
        game.Click("天工图·精工");
        game.Click("开炉打造");
        game.Click("确定");
        Assert.Equal((before + 1, stones - 1), (Client.Equip.GetCount(Ring), Purse.Of(30902)));
        game.Press(Key.Escape);
    }

    static void Wear(PlayedGame game)
    {
        game.ClickOn("Worn/Ring");
        var green = Client.Equip.GetInfo(Ring).Last(static piece => piece.Rating == 2);
        var list = UI.Dialog.Node.GetBelow<ShowEquipDialog>()!.content;
        game.Until(() => list.IsReady);
        // Brings the new ring's entry into view, which the click on its gear score needs. The list
        // has to be ready before its index is set.
        list.Index = Hero.GetOwnEquips(0).IndexOf(green);
        game.Click($"评分 {green.GearScore}");
        game.Click("装 备");
        game.Until(static () => Hero.Equips[0] is { Data.ID: Ring, Rating: 2 });
    }

    static void Raise(PlayedGame game)
    {
        // The same object is kept through all the steps, so its fields show the progress: quality
        // goes from 2 to 3.
        var piece = Hero.Equips[0]!;
        game.ClickOn("Worn/Ring");
        game.Click("强 化");
        game.ClickOn("Materials/30301");
        game.Click("灌 注");
        game.Click("突 破");
        game.Until(() => piece.EnhantLevel == 1);
        game.Click("一键强化"); // all further levels
        game.Click("强化");
        game.Click("升 品");
        game.Click("确定");
        game.Read("名匠·竹露戒");
        game.Press(Key.Escape);
        game.Read($"战力 {Hero.BattlePoint:N0}");
        Assert.Equal((3, 10), (piece.Rating, piece.EnhantLevel));
    }

    static void RaiseWeapon(PlayedGame game)
    {
        game.Click("专属");
        game.Click("锻 造");
        game.Click("开炉锻造");
        game.Click("强 化");
        for (int stones = 0; stones < 7; stones++) game.ClickOn("Stones/48027");
        game.Read("+2");
        game.Click("注入精魄");
        game.Read("等级：2");
        game.Press(Key.Escape);
        game.Click("突 破");
        game.Click("确定突破");
        game.Read("LV上限30");
        // Counted after the first breakthrough, so the difference of 40 is the price of the second
        // alone.
        int gems = Client.Me.Gem.Amount;
        game.Click("突 破");
        game.Click("确定突破");
        game.Read("LV上限40");
        Assert.Equal(gems - 40, Client.Me.Gem.Amount);
    }

    static string Describe(int id)
    {
        var hero = Client.Me.GetMyHero(id)!;
        var (piece, weapon) = (hero.Equips[0]!, hero.ExclusiveEquipInfo!);
        // The stacks are sorted as text, so a different order in the bag after signing in doesn't
        // count as a change.
        return $"{piece.Data.ID} {piece.Rating} +{piece.EnhantLevel} {piece.Level.Exp}; {weapon.Level.Exp} {weapon.Time}; "
            + string.Join(' ', Client.Bag.GetItems(ItemClass.All).Select(static stack => $"{stack.Data.ID}:{stack.Amount}").Order())
            + $" {hero.BattlePoint} {Client.Me.Gold.Amount} {Client.Equip.GetInfo().Count}";
    }
}
