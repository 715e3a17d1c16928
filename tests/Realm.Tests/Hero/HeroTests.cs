/*
 * Covers how a player comes by heroes: the free choice of a lead, which also sets the name and can
 * be made once, and further heroes, which are paid for with items. The tests ask for the actions
 * and compare the refusals, the results and the document fetched afterwards.
 */
namespace Realm.Tests;

public sealed class HeroTests : IDisposable
{
    readonly TestRealm realm = new();

    public void Dispose() => realm.Dispose();

    [Fact]
    public async Task ANewPlayerChoosesOneOfTheLeadsAndAName()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Until the choice is made the document has no heroes at all.
        Assert.False(game.Document["Hero"].IsValid);
        Assert.NotEqual(0, (await game.Ask("Hero", "FirstUnlockHero", 9001, "云游客")).Code);
        // Refused are an empty name, one with a space and one of 13 characters. None of them uses
        // up the choice, which succeeds right after.
        foreach (string name in new[] { "", "云 游", "一二三四五六七八九十一二三" })
            Assert.NotEqual(0, (await game.Ask("Hero", "FirstUnlockHero", 8001, name)).Code);
        Assert.Equal(0, (await game.Ask("Hero", "FirstUnlockHero", 8001, "云游客")).Code);
        Assert.Equal("您已经选择过英雄了", (await game.Ask("Hero", "FirstUnlockHero", 8002, "云游客")).Info);

        await game.Enter();
        var profile = game.Document["Player"];
        Assert.Equal(("云游客", 8001, 8001), (profile["Nickname"].AsString(), profile["Role"].AsInt(), profile["AvatarID"].AsInt()));
        // Compares the whole text, so the order of the fields counts as well. The line breaks
        // serve reading only and are removed.
        Assert.Equal("""
            {"8001":{"ID":8001,"Rank":1,"Rating":1,"Level":1,"Exp":0,"Skill":[1,1,1,1],"Talent":[{"TalentID":1,"Rating":1,"Level":1},
            {"TalentID":2,"Rating":1,"Level":1},{"TalentID":0,"Rating":1,"Level":1}],"History":[false],"Spirit":[false,false]}}
            """.ReplaceLineEndings(""), game.Document["Hero"].ToString());
    }

    [Fact]
    public async Task FurtherHeroesCostSoulStonesAndGoldAndBringCommonStones()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal("没有这样的英雄", (await game.Ask("Hero", "UnlockHero", 9001)).Info);
        Assert.Equal("物品不足", (await game.Ask("Hero", "UnlockHero", 8002)).Info);
        // The request before failed for want of these stones. The gold a new player has covers the
        // rest of the price.
        await game.Ask("Probe", "Receive", 48002, 40);
        Assert.Equal("[10,400,[[48002,10],[101,400],[40200,3]]]", (await game.Ask("Hero", "UnlockHero", 8002)).Result.ToString());
        Assert.Equal("您已拥有该英雄", (await game.Ask("Hero", "UnlockHero", 8002)).Info);
    }
}
