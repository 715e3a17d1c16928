/*
 * Plays through the page that raises skills, on a signed-in stage with real game data. Open shows
 * the page for a hero, and Hero and Board from HeroPages then stand for that hero and the board.
 * Tests press buttons by their text or call the page's methods, and read the answers from the
 * texts on the stage. Levels raised on the page count there at once but are sent later, by Commit
 * or when something covers the page, and several tests depend on that gap.
 */
using OrvPlugin.Tests;

namespace Game.Tests.Hero;

using static HeroPages;

/// <summary>The page on which a hero's skills rise.</summary>
public sealed class SkillPageTests
{
    [Fact]
    public void EverySkillOfAHeroHasItsPlaceOnThePage()
    {
        using var stage = Open(Account.Tester, LuMing, page: 1);
        Assert.Equal(5, Hero.Skills.Count);
        // The first argument is the larger set: each skill's name has to be among the texts shown.
        Assert.Subset(stage.Texts().ToHashSet(), Hero.Skills.Select(static skill => skill.Data.Name).ToHashSet());
        int places = Board.Node.GetBelow<SkillPage>()!.skill.Length;
        // A hero with more skills than the page has places would have some that can't be shown.
        Assert.All(Client.Hero.GetAllHeros(0, true), hero => Assert.InRange(hero.Skills.Count, 1, places));
    }

    [Fact]
    public void AGreyMainSkillButtonSaysWhy()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        stage.Press("设为主技能");
        Assert.Contains("该技能已是主技能", stage.Texts());
        // The main skill is selected when the page opens; a passive one has to be chosen to get
        // the other reason.
        stage.Press(Hero.Skills.Find(static skill => !skill.Data.Initiative)!.Data.Name);
        stage.Press("设为主技能");
        Assert.Contains("被动技能自行生效，不能设为主技能", stage.Texts());
    }

    [Theory]
    [InlineData(68, "该技能等级已达上限，请先升级英雄到<color=red>69</color>级")]
    [InlineData(100, "该技能已达最大等级")]
    public void ASkillThatHasCaughtUpWithItsHeroSaysWhetherItCanEverRise(int level, string answer)
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        Client.Me.Level.SetLevel(level);
        Hero.Level.SetLevel(level);
        // The skill stands level with its hero in both cases. At 68 the hero can still rise, so
        // the text names 69; at 100 there is nothing left to rise to.
        Hero.Skills[0].Level = level;
        Board.Node.GetBelow<SkillPage>()!.Raise(0);
        Assert.Contains(answer, stage.Texts());
    }

    [Theory]
    [InlineData(0, 1, "剩余技能点过多，请多消耗一些技能点")]
    [InlineData(4, 1, "是否使用悟道茶，增加4点技能点？")]
    [InlineData(4, 0, "剩余技能点过多，请多消耗一些技能点")]
    public void SkillPointsAreOfferedAsFarAsThereIsRoom(int spent, int potions, string answer)
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        Client.Item.FindItemByType(ItemType.SkillPotion)!.SetAmount(potions);
        // With 4 points spent, a potion that brings 4 just fits. Without a potion, the same gap
        // gets the answer that too many points are left.
        Client.Hero.SkillPoint!.ChangeValue(-spent);
        Board.Node.GetBelow<SkillPage>()!.BuySkillPoint();
        Assert.Contains(answer, stage.Texts());
    }

    [Fact]
    public void WhoHasUsedAllPointsAndCantBuyAnyReadsWhenTheNextOneComes()
    {
        using var stage = Open(Account.New, LingXiao, page: 1);
        Client.Item.FindItemByType(ItemType.SkillPotion)!.SetAmount(0);
        // Brings the points to exactly 0, whatever the account began with.
        Client.Hero.SkillPoint!.ChangeValue(-Client.Hero.SkillPoint.NowValue);
        Board.Node.GetBelow<SkillPage>()!.BuySkillPoint();
        Assert.Contains(stage.Texts(), static text => text.StartsWith("技能点已用完，") && text.Contains("后恢复1点\n购买技能点："));
    }

    [Fact]
    public void TheRedDotComesBackWithTheFirstPointThatDoes()
    {
        // The test moves this clock by hand, so that a point comes back without waiting.
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        // Chosen while the skill can still be raised, so its dot goes out for want of points and
        // for no other reason.
        var dot = Client.Me.GetHeroEnumerator().SelectMany(static hero => hero.Skills).First(static skill => skill.CanUpgrade).NotifyMark!;
        var points = Client.Hero.SkillPoint!;
        points.ChangeValue(-points.NowValue);
        stage.Run();
        Assert.False(dot);
        // RestoreTime is the number of seconds for one point, and one is enough to light the dot
        // again.
        clock.Time += TimeSpan.FromSeconds(points.RestoreTime);
        stage.Run(1);
        Assert.True(dot);
    }

    [Fact]
    public void RaisingAllCostsAndBringsWhatItSaysAndNothingBefore()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        Hero.Level.SetLevel(40);
        var (gold, power, levels) = State();
        Board.Node.GetBelow<SkillPage>()!.RaiseAll();
        stage.Run(1);
        // RaiseAll only makes the offer; nothing may be spent until it is confirmed.
        Assert.Equal((gold, power, levels), State());
        string offer = stage.Texts().Last(static text => text.StartsWith("战力+", StringComparison.Ordinal));
        stage.Press("确定");
        var now = State();
        Assert.True(now.Levels > levels);
        // The offer was written before anything was spent, so it is held against the real
        // differences in power, levels and gold. Each level takes one point, which is why the gain
        // in levels stands for the points.
        Assert.StartsWith($"战力+{now.Power - power:#,0}，", offer);
        Assert.EndsWith($"技能点x{now.Levels - levels}、金币x{gold - now.Gold:#,0}", offer);

        static (int Gold, int Power, int Levels) State() =>
            (Client.Me.Gold.Amount, Hero.BattlePoint, Hero.Skills.Sum(static skill => skill.Level));
    }

    [Fact]
    public void ARefusedLevelNoLongerCountsOnTheBoard()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        Hero.Level.SetLevel(100);
        CharacterBoard.Refresh();
        // Kept as shown before the raise, as the refusal has to bring back this very text.
        string power = $"战力 {Hero.BattlePoint:N0}";
        _ = new Refusals(static pack => pack.A == "UpgradeSkill");
        Board.Node.GetBelow<SkillPage>()!.Raise(0);
        stage.Run(1);
        // The raised level counts on the board before the server has heard of it.
        Assert.DoesNotContain(power, stage.Texts());
        stage.Press("Ring"); // what covers the page has its levels sent
        Assert.Contains(power, stage.Texts());
    }

    [Fact]
    public void SpentPointsAndGoldStaySpentWhileTheServerHearsOfEachLevel()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 1);
        var (page, points) = (Board.Node.GetBelow<SkillPage>()!, Client.Hero.SkillPoint!);
        // The potions raise the hero first, so that there are many levels for RaiseAll to buy.
        Client.Item.GetItems(ItemType.ExpPotion)[^1].OnUse(50, [Hero], null);
        Client.DataPack.AddAllWait();
        stage.Run();
        page.RaiseAll();
        stage.Run(1);
        stage.Press("确定");
        var left = (points.NowValue, Client.Me.Gold.Amount);
        // At least 10 points have to be gone, or too few answers would come to show a number
        // jumping back.
        Assert.InRange(left.NowValue, 0, points.MaxValue - 10);
        page.Commit();
        bool isAnswered = false;
        // Added after Commit, so that it is called behind the answers to the levels.
        Client.DataPack.AddCallBack(_ => isAnswered = true);
        World.Current.StepUntil(() =>
        {
            // Checked at each step and not just at the end, since a wrong number might show only
            // between two answers.
            Assert.Equal(left, (points.NowValue, Client.Me.Gold.Amount));
            return isAnswered;
        }, static () => "not all levels are answered", 0);
        stage.Run(1);
        Assert.Equal(left.NowValue, (int)page.labSkillPoint.Value);
    }
}
