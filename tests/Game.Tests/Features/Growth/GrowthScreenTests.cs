/*
 * Drives the growth pages of a hero into refusals, shortages and finished states, and checks the
 * texts shown and what was really spent. Each test first shapes the hero or the purse by direct
 * calls, then opens the page, since a page already open need not notice such changes. Open and
 * Page work together: Open brings up the board and lets it run for a second, and Page finds the
 * component in it. The hero lives in the static Client, so the stage is disposed after each test.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>Meridians, mantras and badges when something is missing.</summary>
public sealed class GrowthScreenTests : IDisposable
{
    const int Meridians = 3, Spirit = 5, Badge = 6;

    readonly SignedInStage stage = new();

    static HeroInfo Hero => Client.Me.GetMyHero(8001)!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void CommonStonesAreAskedForOnceUntilThePageIsLeft()
    {
        const string question = "相关英雄精魄不足，是否使用本源精魄？";
        int common = Client.Me.CommonSoulStone.Amount;
        Hero.Data.SoulStone!.SetAmount(0);
        Open(Meridians);
        // A refusal is not remembered, so the second round is asked again; after the consent the
        // next press spends a stone without asking.
        foreach (string answer in new[] { "取消", "确定" })
        {
            stage.Press("升 级", hold: 1);
            Assert.Contains(question, stage.Texts());
            stage.Press(answer);
        }
        stage.Press("升 级");
        Assert.DoesNotContain(question, stage.Texts());
        // One stone went with the consent and one with the press after it, which makes 2.
        Assert.Equal((2, common - 2), (Hero.Meridian!.StoneUse, Client.Me.CommonSoulStone.Amount));
        // Leaving for another hero ends the count along with the consent.
        stage.Press("Before");
        Assert.Equal(0, Hero.Meridian.StoneUse);
    }

    [Fact]
    public void StonesThatTheRealmRefusesLeaveTheChartAgain()
    {
        Open(Meridians);
        // The text has the form of stones placed, a slash and stones needed. The second number
        // fills the chart in the realm while the page still shows it empty.
        string empty = Page<MeridianPage>().labTotal.Text;
        Client.DataPack.Ask("Hero", "PutStone", [8001, int.Parse(empty.Split('/')[1])], Assert.True); // as from another device
        stage.Press("升 级");
        Assert.NotEqual(empty, Page<MeridianPage>().labTotal.Text);
        // The press has changed just the client's chart; Commit sends it, and the refusal brings
        // the old text back.
        CharacterBoard.instance!.Commit();
        stage.Run();
        Assert.Equal(empty, Page<MeridianPage>().labTotal.Text);
    }

    [Fact]
    public void TheLastRatingTakesNoStonesEvenWhereAHeroOnceHadPlacesForThem()
    {
        // A saved hero of the last rating may still carry a list of places, which has to be
        // ignored on reading.
        var old = new HeroInfo("""{"ID":8001,"Rank":7,"Rating":16,"Level":100,"Spirit":[true,false,false,false,false,false]}""");
        Assert.Empty(old.SpiritStones);
        Hero.Rating.SetRating(Hero.Rating.MaxRating);
        Open(Spirit);
        stage.Press("一键镶嵌");
        Assert.Contains("英雄已满阶", stage.Texts());
        Assert.False(Page<PrimordialPage>().goCanEquip.Active);
    }

    [Fact]
    public void WhatServesOnlyTheOtherAttackIsMarkedAndAskedAboutBeforeItIsPaidFor()
    {
        const string fury = "怒目", question = "鹿鸣用的是法术攻击，“怒目”帮不上忙，是否继续？";
        var hero = Client.Me.GetMyHero(8027)!;
        var mantra = hero.Mantras[3];
        mantra.Level.SetLevel(2);
        MantraDialog.Show(hero);
        stage.Run(1);
        stage.Press("明王言");
        Assert.Contains(fury + HeroData.IdleNote, stage.Texts());
        stage.Press("First");
        foreach (string answer in new[] { "取消", "确定" })
        {
            // Checked at the start of both rounds: in the second it proves that the cancelled
            // press cost nothing and raised nothing.
            Assert.Equal(0, mantra.Buffs[610201].BuffInfo.Level);
            stage.Press("升级属性");
            Assert.Contains(question, stage.Texts());
            stage.Press(answer);
        }
        Assert.DoesNotContain(question, stage.Texts());
    }

    [Fact]
    public void NoTalentIsDrawnThatServesOnlyTheOtherAttack()
    {
        // Talents are drawn by chance, so a single draw would prove little.
        for (int draw = 0; draw < 30; draw++)
        {
            Hero.ResetTalent([], Assert.True);
            stage.Run();
            Assert.DoesNotContain(Hero.Talents, static talent => talent.IsIdle);
        }
        Assert.Equal("法术攻击：+4%" + HeroData.IdleNote, WithTalent(5));
        Assert.Equal("对战减伤：+6", WithTalent(16));

        static string WithTalent(int talent)
        {
            // Built by hand, since the draws above never yield a talent with the idle note.
            var drawn = new TalentInfo(Hero, talent, 1, 0);
            drawn.SetLevel(1);
            return drawn.GetDetail("");
        }
    }

    [Fact]
    public void TheLastRankShowsItsFinishedMeridiansAndPagesBackToTheFirst()
    {
        Hero.Rank.SetRank(Hero.Rank.MaxRank);
        Open(Meridians);
        var page = Page<MeridianPage>();
        Assert.Equal(("六星经脉", "满级", false), (page.labRank.Text, page.labTotal.Text, page.goRight.Active));
        stage.Press("升 级");
        Assert.Contains("经脉已注满", stage.Texts());
        // Five steps back from the sixth rank end at the first, where there is no further way to
        // the left.
        for (int back = 0; back < 5; back++) stage.Press("Earlier");
        Assert.Equal(("一星经脉", false, true), (page.labRank.Text, page.goLeft.Active, page.goRight.Active));
        // Opening and closing the rules must not throw the page back to the hero's current rank.
        MeridianRuleDialog.Show();
        stage.Run(1);
        stage.Escape();
        stage.Run(1);
        Assert.Equal("一星经脉", page.labRank.Text);
    }

    [Fact]
    public void OnlyALitPointGivesWayUnderAPress()
    {
        Open(Meridians);
        stage.Press("升 级", hold: 1);
        var points = Studio.Find<MeridianPointItem>(Page<MeridianPage>().Node);
        var lit = points.First(static point => point.goActive.Active);
        var unlit = points.Last(static point => !point.goActive.Active);
        // Exact values are compared, so the press has to be held until the shrinking is over.
        Assert.Equal((0.7f, 1), (SizeWhileHeld(lit), SizeWhileHeld(unlit)));
        Assert.Equal(1, lit.Node.Scale.X, 0.01f);
    }

    float SizeWhileHeld(MeridianPointItem point)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(point.Node.Rect!.OnScreen.Center);
        // The pointer rests on the point before the button goes down. The size is read while it is
        // held, and the last run lets the point spring back before the next measurement.
        stage.Run(0.3f);
        input.Feed(PointerButton.Left, true);
        stage.Run(0.5f);
        float size = point.Node.Scale.X;
        input.Feed(PointerButton.Left, false);
        stage.Run(0.5f);
        return size;
    }

    [Fact]
    public void AMantrasSkillTellsWhenCommonStonesDoNotReachEither()
    {
        Hero.Mantras[1].Level.SetLevel(2);
        Hero.Mantras[1].Buffs.GetAt(0).Value.BuffInfo.Level = 1;
        Hero.Data.SoulStone!.SetAmount(0);
        // One common stone is left on purpose: the message must come when they fall short, not
        // just when there are none.
        Client.Me.CommonSoulStone.SetAmount(1);
        MantraDialog.Show(Hero);
        stage.Run(1);
        foreach (string press in new[] { "First", "升级属性" }) stage.Press(press);
        Assert.Contains("英雄精魄或本源精魄不足", stage.Texts());
    }

    [Fact]
    public void ABadgeLeadsToTheMaterialThatIsMissing()
    {
        // Two of the three needed, so the page shows 2/3 and the press leads to the places to get
        // more.
        Hero.SoulBadge!.GetLevelUpMaterialList()![0].Data.SetAmount(2);
        Open(Badge);
        Assert.Contains("（2/3）", stage.Texts());
        stage.Press("解锁");
        Assert.IsType<GetPlaceDialog>(UI.Dialog.CurrentScreen);
        Assert.Equal(0, Hero.SoulBadge.Level);
    }

    [Fact]
    public void ABadgeSparesOrAddsAFewPercentOfTheDamage()
    {
        for (int level = 0; level < 12; level++) Hero.SoulBadge!.Upgrade(null);
        // The upgrades are answered later, so the level is awaited before the page is opened.
        stage.Until(() => Hero.SoulBadge!.Level == 12, "the badge's level");
        Open(Badge);
        Assert.Contains(stage.Texts(), static text => text.Contains("额外增伤：+2%"));
        HeroAttrDetailDialog.Show(Hero);
        stage.Run(1);
        Assert.Contains("2%", stage.Texts());
        // A badge may add and spare at most 10% of the damage in total, and neither sum may fall
        // below 0.
        Assert.All(Client.SoulBadge.SoulBadgeDatas.Values.SelectMany(static levels => levels.Values), static badge =>
            Assert.InRange(badge.SpecialBaseBuff.ExtraDamage + badge.SpecialBaseBuff.ExtraDeDamage, 0, 0.1));
    }

    /// <summary>
    /// Single fails when the page is missing or there twice, so a wrong page number shows up here.
    /// </summary>
    static T Page<T>() where T : Component => Studio.Find<T>(UI.Dialog.Node).Single();

    void Open(int page)
    {
        CharacterBoard.Show(Hero, page);
        stage.Run(1);
    }
}
