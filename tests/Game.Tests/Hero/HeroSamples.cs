/*
 * Brings the screens of heroes into the states in which they are pictured. A sheet signs in, shows
 * the character board by itself or through Page, lets the studio run and then shoots, once or
 * several times. A sample only opens the screen that its attribute names and leaves the rest to
 * its caller. Both draw on the heroes of Client.Me, so a change to one of them has to come before
 * the Show that is to picture it.
 */
namespace Game.Tests.Hero;

/// <summary>The screens of heroes, and the pages of the character board.</summary>
static class HeroSamples
{
    static HeroInfo First => Client.Me.GetMyHeros()[0];

    /// <summary>One who hasn't grown yet.</summary>
    static HeroInfo Newcomer => Client.Me.GetMyHero(8027)!;

    /// <summary>A hero who has come far.</summary>
    static HeroInfo Veteran => new(8004, 6, 14, 90);

    /// <summary>
    /// With three dollar signs only triple braces are filled in, so the JSON keeps its own single
    /// and double ones. The message is exactly LongestText characters long.
    /// </summary>
    static HeroCommentInfo LongestComment => new(JObject.Parse($$$"""
        {"Player":{"ID":"7","Nickname":"西行路上提灯的<b>人</b>","Level":100},"HeroID":8001,"Time":1,"ReplyCount":50,"ZoneID":1,
         "Msg":"{{{new string('灯', HeroCommentRules.LongestText)}}}","Praise":{"Count":1234567}}
        """)!);

    [Sheet] static void SkillPage(Studio studio) => Page(studio, 1);
    [Sheet] static void TalentPage(Studio studio) => Page(studio, 2);
    [Sheet] static void HeroEquipList(Studio studio) => Page(studio, 0, static board => board.ShowEquipList(3));
    [Sheet] static void HeroDrinks(Studio studio) => Page(studio, 0, static board => board.ShowCharacterLvUp());
    [Sheet] static void HeroComments(Studio studio) => Page(studio, 0, static board => board.ShowHeroCommentDialog());

    [Sheet]
    static void WornPiece(Studio studio) => Page(studio, 0, static board =>
    {
        // Find gives null where nobody wears a piece in place 3, so the signed-in player has to
        // own a hero who does. The same place is opened below.
        board.SetInfo(Client.Me.GetMyHeros().Find(static hero => hero.Equips[3] is not null)!, false);
        board.ShowEqupInfo(3);
    });

    /// <summary>All read, and none for want of stones.</summary>
    [Sheet]
    static void HistoryPage(Studio studio)
    {
        // Page signs in and shoots the first hero; what follows adds a second picture in the same
        // session. The stones are set to 0 before Show, so the page is built without them.
        Page(studio, 4);
        Newcomer.Data.SoulStone!.SetAmount(0);
        CharacterBoard.Show(Newcomer, 4);
        studio.Run(1);
        studio.Shoot();
    }

    /// <summary>At the last rating, and before the first stone.</summary>
    [Sheet]
    static void PrimordialPage(Studio studio)
    {
        // This signs in as well, so the newcomer can be looked up only after it. The sheet gives
        // two pictures, the first hero's and then the newcomer's.
        Page(studio, 5);
        CharacterBoard.Show(Client.Me.GetMyHero(8027)!, 5);
        studio.Run(1);
        studio.Shoot();
    }

    [Sheet]
    static void HeroProduce(Studio studio) => Page(studio, 0, static board =>
    {
        // This hero is made from the general data of 8004 and not taken from the player's own
        // heroes.
        board.SetInfo(Client.Hero[8004]!.CreateHeroInfo(), false);
        board.ShowHeroSoulStoneDrop();
    });

    /// <summary>The six grounds, each under somebody who belongs there.</summary>
    [Sheet]
    static void Grounds(Studio studio)
    {
        studio.SignIn();
        foreach (int hero in new[] { 8001, 8009, 8018, 8028, 8029, 8017 })
        {
            CharacterBoard.Show(Client.Me.GetMyHero(hero)!);
            studio.Run(1.5f);
            studio.Shoot();
        }
    }

    /// <summary>What each hero can do, as the list shows it.</summary>
    [Sheet]
    static void SkillPages(Studio studio)
    {
        studio.SignIn();
        foreach (var hero in Client.Me.GetMyHeros())
        {
            // Place 0 asks for the most that Grow gives, level 88 and rating 14, whatever the
            // hero's place in the list.
            Grow(hero, 0);
            CharacterBoard.Show(hero, 1);
            studio.Run(0.6f);
            studio.Shoot();
        }
    }

    /// <summary>The list and all pages for a player whose heroes have come far.</summary>
    [Sheet]
    static void GrownHeroes(Studio studio)
    {
        studio.SignIn();
        // The place in the list decides how far a hero is grown, so the list shows strong heroes
        // first and weaker ones after them.
        foreach (var (i, hero) in Client.Me.GetMyHeros().Index()) Grow(hero, i);
        HeroListBoard.Show();
        studio.Run(2);
        studio.Shoot();
        // The number serves as page and as hero: page 3 is shown with the fourth hero. The player
        // therefore needs at least seven.
        for (int page = 0; page < 7; page++)
        {
            CharacterBoard.Show(Client.Me.GetMyHeros()[page], page);
            studio.Run(2);
            studio.Shoot();
        }
    }

    [SampleOf(typeof(CharacterBoard))] static void ShowBoard() => CharacterBoard.Show(First);
    [SampleOf(typeof(HeroAttrDetailDialog))] static void ShowAttributes() => HeroAttrDetailDialog.Show(Veteran);
    [SampleOf(typeof(HeroHistoryInfoDialog))] static void ShowHistory() => HeroHistoryInfoDialog.Show(First, new(First, true, 0));
    [SampleOf(typeof(SkillInfoTipDialog))] static void DescribeSkill() => SkillInfoTipDialog.Show(First.Skills[2], UI.Dialog.Node);
    [SampleOf(typeof(TalentInfoTipDialog))] static void DescribeTalent() => TalentInfoTipDialog.Show(First.Talents[0], UI.Dialog.Node);
    [SampleOf(typeof(SpiritEquiptDialog))] static void ShowStone() => SpiritEquiptDialog.Show(Veteran.SpiritStones[0]);
    [SampleOf(typeof(HeroDestinyDialog))] static void ShowCombos() => HeroDestinyDialog.Show(Client.Hero[8001]!);
    [SampleOf(typeof(ComboSkillLvUpDialog))] static void RaiseCombo() => ComboSkillLvUpDialog.Show(Client.Me.GetComboSkills(8001)[^1]);

    [SampleOf(typeof(ResetHeroTalentNoticeDialog))]
    static void Redraw()
    {
        // The board has to stand at page 2 first, because the press below goes to the TalentPage
        // that is on it.
        CharacterBoard.Show(Newcomer, 2);
        ScreenSamples.Press<TalentPage>(static page => page.ResetTalent());
    }

    [SampleOf(typeof(DiscardedTalentDialog))] static void ShowDiscarded() => DiscardedTalentDialog.Show(new TwoHeroes());
    [SampleOf(typeof(ExchangeTalentNoticeDialog))] static void Exchange() => ExchangeTalentNoticeDialog.Show(new TwoHeroes(), 0, 1);
    [SampleOf(typeof(PraiseCardTipDialog))] static void OfferCard() => PraiseCardTipDialog.Show(PraiseEnum.Praise, LongestComment);
    [SampleOf(typeof(BuyItemDialog))] static void BuyCards() => BuyItemDialog.Show(new(ModHeroComment.CardFor(PraiseEnum.Praise), 0), null);
    [SampleOf(typeof(HeroCommentDialog))] static void ShowComments() => HeroCommentDialog.Show(First);

    /// <summary>
    /// The dialog opens only in the callback, when the comments of 8001 have been fetched and
    /// Comments can be read. There has to be at least one.
    /// </summary>
    [SampleOf(typeof(HeroCommentReplyDialog))]
    static void ShowReplies() =>
        Client.HeroComment.GetComment(8001, static _ => HeroCommentReplyDialog.Show(Client.HeroComment.Comments![0]));

    [SampleOf(typeof(RatingUpDialog))]
    static void ShowNewRating()
    {
        // Veteran is a new object at each use, so the later state comes from a second hero who is
        // alike but for the rating, 15 instead of 14. The new skill is added by hand to that
        // state.
        var after = new HeroInfo(8004, 6, 15, 90).Rating.DumpState();
        after.NewSkill.Add(Veteran.Skills[2]);
        RatingUpDialog.Show(Veteran, Veteran.Rating.DumpState(), after);
    }

    /// <summary>
    /// The two states differ in the rank alone, 6 before and 7 after.
    /// </summary>
    [SampleOf(typeof(RankUpDialog))]
    static void ShowNewRank() =>
        RankUpDialog.Show(First, Veteran.Rank.DumpState(true), new HeroInfo(8004, 7, 14, 90).Rank.DumpState(false));

    /// <summary>
    /// Grows a hero less the later its place, with whole-number division. Place 10 gives level 88 -
    /// 40 = 48, rating 14 - 5 = 9, rank 6 - 2 = 4 and pieces of 18 - 5 = 13 in all but the last two
    /// places. Level stops falling at 5 and rating at 1.
    /// </summary>
    static void Grow(HeroInfo hero, int place)
    {
        hero.Level.SetLevel(Math.Max(5, 88 - place * 4));
        hero.Rating.SetRating(Math.Max(1, 14 - place / 2));
        // A rank is only ever raised here: a hero who already stands above the computed one keeps
        // its own.
        hero.Rank.SetRank(Math.Max(hero.Rank, 6 - place / 5));
        hero.MaxAllSkills();
        // One level short of the highest, so no talent is shown as finished.
        foreach (var talent in hero.Talents) talent.SetLevel(talent.MaxLevel - 1);
        foreach (var history in hero.Historys.Take(4)) history?.SetEquiped(true);
        // Each five places leave one more piece off, from the end. A place without a
        // recommendation stays as it was, since the pattern matches only a list with at least one
        // entry.
        for (int i = 0; i < HeroInfo.EquipCount - place / 5; i++)
            if (hero.GetRecomEquipTypes(i) is [var suits, ..]) hero.SetEquip(new(suits, suits.Attrs.Keys.Last(), 0, 18 - place / 2));
    }

    /// <summary>
    /// The extra step runs after Show, when the board's instance is there, and before Run, so that
    /// whatever it opens has time to settle before the picture. The time comes from the options, or
    /// is one second.
    /// </summary>
    static void Page(Studio studio, int page, Action<CharacterBoard>? then = null)
    {
        studio.SignIn();
        CharacterBoard.Show(First, page);
        then?.Invoke(CharacterBoard.instance!);
        studio.Run(studio.Options.Seconds ?? 1);
        studio.Shoot();
    }

    /// <summary>One hero's talents as those that another has given up.</summary>
    internal sealed class TwoHeroes : ITalentOwner
    {
        /// <summary>
        /// Both lists are built anew at each reading, so a change made to one of them is gone at
        /// the next.
        /// </summary>
        public List<TalentLook> InUse => First.Talents.ConvertAll(TalentLook.Of);
        public List<TalentLook> Discarded => Veteran.Talents.ConvertAll(TalentLook.Of);

        public ItemAmount CostOf(int discardedIndex, int nowIndex) => new(Client.Me.CommonSoulStuff.Data, -1200);
        /// <summary>
        /// Answers at once with false and swaps nothing; the looks stay as they were.
        /// </summary>
        public void Exchange(int discardedIndex, int nowIndex, Action<bool> onDone) => onDone(false);
    }
}
