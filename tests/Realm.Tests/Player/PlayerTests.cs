/*
 * Checks what a player's document looks like after a login, and the rules for names and battle
 * power. The tests bring the player into some state through requests or probe actions, enter again
 * and read the Document, which is a snapshot from the login and doesn't follow later requests.
 * Amounts, successors and limits come from TestRealm's tables.
 */
using OrvPlugin.Security;

namespace Realm.Tests;

public sealed class PlayerTests : IDisposable
{
    readonly TestRealm realm = new();

    [Fact]
    public async Task ANameCostsGemsExceptForTheFirst()
    {
        // The fourth name below contains this word.
        DFAUtil.Init("冒牌官方");
        using var game = await TestGame.Play(realm, "Wukong");
        // The order matters, since every answer depends on the gems left: 50 at the start, 50
        // after the free first name, 20 after a change for 30, and then too few for another. The
        // second name has 13 characters, one too many.
        foreach (var (name, answer) in new[]
        {
            ("", "请输入昵称"), ("一个长得谁也记不住的名字呀", "昵称不能超过12个字"), ("云 游客", "昵称中不能有空格"), ("我是冒牌官方", "您输入的昵称中包含敏感字符，请检查"),
            ("云游客", "[50]"), ("云游客", "昵称未更改!"), ("听风", "[20]"), ("观雨", "元宝不足"),
        })
        {
            var reply = await game.Ask("Player", "ChangeName", name);
            Assert.Equal(answer, reply.Code == 0 ? reply.Result.ToString() : reply.Info);
        }
        await game.Enter();
        Assert.Equal("听风", game.Document["Player"]["Nickname"].AsString());
    }

    [Fact]
    public async Task BattlePowerStaysWithinReason()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The request is accepted, but the huge number isn't kept: a player without heroes stays
        // at 0.
        Assert.Equal(0, (await game.Ask("Player", "SyncBattlePower", int.MaxValue)).Code); // without a hero
        await game.Enter();
        Assert.Equal(0, game.Document["Player"]["BattlePower"].OptInt(0));
    }

    [Fact]
    public async Task WhatCameBeforeALoginStandsBehindWhatComesAfterIt()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The second round looks at places that were given out by one login and then moved by
        // another.
        for (int login = 0; login < 2; login++)
        {
            // Max would throw on an empty bag; the gold and gems that everybody starts with
            // prevent that.
            long[] places = game.Document["Bag"].AsObject().Select(static stack => stack["Index"].OptLong(0)).ToArray();
            Assert.Equal(-1, places.Max()); // the game goes on from 0
            Assert.Equal(places.Length, places.Distinct().Count());
            await game.Enter();
        }
    }

    [Fact]
    public async Task WhatIsGoneFromTheGameDataIsExchangedAtTheNextLogin()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Misc names 48002 as the successor of 48003, so the 4 are added to the 3 one for one and
        // the old stack disappears.
        foreach (var (item, amount) in new[] { (48002, 3), (48003, 4) }) await game.Ask("Probe", "Receive", item, amount);
        await game.Enter();
        Assert.Equal((7, false), (game.Document["Bag"]["48002"]["Amount"].AsInt(), game.Document["Bag"]["48003"].IsValid));
    }

    [Fact]
    public async Task NobodyHasMoreThanTheGameDataAllowAfterALogin()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        await game.Ask("Probe", "Receive", 48002, 1);
        // Receive has to come first, so that there is a stack whose amount can be overwritten.
        // This sets it one above the table's MaxAmount of 100000.
        await game.Ask("Probe", "Hoard", 48002, 100001);
        await game.Enter();
        Assert.Equal(100000, game.Document["Bag"]["48002"]["Amount"].AsInt());
    }

    [Fact]
    public async Task WhatNewGameDataHaveAddedIsThereFromTheNextLoginOn()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        await game.Ask("Hero", "FirstUnlockHero", 8001, "云游客");
        await game.Enter();
        // Kept as text, so that a missing, extra or misplaced entry at any depth shows in the
        // comparison.
        string heroes = game.Document["Hero"].ToString()!;
        // Drops the last entry from each of the hero's four lists, which the next login has to put
        // back, and leaves the stamina one below its maximum.
        await game.Ask("Probe", "GoBackToOlderData", 8001);
        await game.Enter();
        Assert.Equal(heroes, game.Document["Hero"].ToString());
        Assert.NotEqual(0, game.Document["Stamina"]["RestoreStart"].AsLong()); // it was full once
    }

    public void Dispose() => realm.Dispose();
}
