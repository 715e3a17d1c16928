/*
 * Takes a skill that the heroes 1 and 2 share from finding it to raising it with soul stones. The
 * level is bounded by the ratings of both heroes, so the tests own and rate them before they
 * expect any progress. Choosing stones only changes a preview; the skill itself, the gold and the
 * stones change once the request that SentRequests holds has been granted.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class ComboSkillTests : IDisposable
{
    const int Gold = 100, Own = 401, Other = 403;

    readonly HeroWorld world = new();
    readonly SentRequests sent = new();

    public void Dispose()
    {
        sent.Dispose();
        world.Dispose();
    }

    static ComboSkillInfo Combo() => new(1, 1, 0);

    [Fact]
    public void OnlyItsOwnHeroesHaveIt()
    {
        Assert.Equal(1, Client.Skill.GetComboSkill([2, 1])?.ID);
        // The set of heroes has to match exactly, in any order: one too few, one too many or a gap
        // finds nothing.
        Assert.Null(Client.Skill.GetComboSkill([1]));
        Assert.Null(Client.Skill.GetComboSkill([1, 2, 3]));
        Assert.Null(Client.Skill.GetComboSkill([Client.Hero[1], null]));
    }

    [Fact]
    public void ItsHeroesLimitItsLevel()
    {
        var level = Combo().Level;
        // With none of its heroes owned the limit is 1, not 0, and the next level is still shown.
        Assert.Equal((1, "2级"), (level.MaxLevel, level.DisplayNextLevel));
        HeroWorld.Own(1);
        HeroWorld.Own(2);
        Assert.Equal(1, level.MaxLevel);
        foreach (var hero in Client.Me.GetHeroEnumerator()) hero.Rating.SetRating(2);
        Assert.Equal(2, level.MaxLevel);
        level.SetExp(150);
        Assert.Equal((2, "满级", true), (level.Level, level.DisplayNextLevel, level.IsFinalMaxLevel));
    }

    [Fact]
    public void SoulStonesRaiseIt()
    {
        HeroWorld.Hold(Own, 2);
        HeroWorld.Hold(Other, 9);
        // Too little for two stones, so that the lack of gold shows up below; with 25 the same
        // choice can be paid.
        HeroWorld.Hold(Gold, 15);
        var combo = Combo();
        // Without the heroes the stones are there but can't be chosen.
        Assert.Equal(ComboSkillIntensifyState.Locked, combo.GetIntensifier().MatList[0].Add());
        HeroWorld.Own(1).Rating.SetRating(2);
        HeroWorld.Own(2).Rating.SetRating(2);

        var choice = combo.GetIntensifier();
        var (own, other) = (choice.MatList[0], choice.MatList[1]);
        Assert.Equal([(Own, 60), (Other, 20)], choice.MatList.Select(stone => (stone.Data.ID, stone.AddExp)));
        // Having chosen nothing and taking back what wasn't chosen give the same answer.
        Assert.Equal((ComboSkillIntensifyState.MatNotUsed, ComboSkillIntensifyState.MatNotUsed),
            (choice.GetIntensifyState(), other.Remove()));
        Assert.Equal(ComboSkillIntensifyState.OK, other.Add());
        Assert.Equal(ComboSkillIntensifyState.OK, other.Remove());
        Assert.Equal((0, 0), (choice.UsedMatCount, choice.TotalGold));
        own.Add();
        own.Add();
        // Two stones of 60 make 120 and reach level 2, the limit at this rating, so a stone of the
        // other kind is refused though there are 9.
        Assert.Equal((2, 120, ComboSkillIntensifyState.AlreadyMaxLevel),
            (choice.NowInfo.Level.Level, choice.NowInfo.Level.Exp, other.Add()));
        Assert.Equal(ComboSkillIntensifyState.NoGold, choice.GetIntensifyState());

        HeroWorld.Hold(Gold, 25);
        choice.Intensify(null);
        // The request names the skill and the stones with their amounts. The answer brings 120
        // experience and what is left: 5 gold and no stone of the first kind.
        Assert.Equal("Hero.UpgradeComboSkill [1,[[401,2]]]", sent.Grant(120, 5, new JArray { new JArray { Own, 0 } }));
        Assert.Equal((2, 2, 5), (combo.Level.Level, combo.Skill.Level, Client.Me.Gold.Amount));
        // A stone of which none is left drops out of the same choice's list.
        Assert.Equal([Other], choice.MatList.Select(stone => stone.Data.ID));
    }
}
