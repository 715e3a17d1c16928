/*
 * Stages the growth pages of a hero for pictures, from the first look to a finished state. The
 * sheets act on the hero that Newcomer looks up in the signed-in account, so a stage has to be
 * signed in first. Where a page belongs to the character board, Open signs in, shows it and takes
 * the first picture; presses and direct changes then lead to the later ones.
 */
namespace Game.Tests.Features;

/// <summary>Meridians, mantras and badges, before anything is done and on the way.</summary>
static class GrowthSamples
{
    const int Meridians = 3, Badge = 6;

    /// <summary>One who hasn't grown yet.</summary>
    static HeroInfo Newcomer => Client.Me.GetMyHero(8027)!;

    [SampleOf(typeof(MantraDialog))] static void ShowMantras() => MantraDialog.Show(Newcomer);
    [SampleOf(typeof(MantraLvUpDialog))] static void Ponder() => MantraLvUpDialog.Show(Newcomer.Mantras[1]);
    /// <summary>
    /// The amount chosen goes nowhere, as the sample needs just the dialog.
    /// </summary>
    [SampleOf(typeof(AddMeridianChipDialog))]
    static void AskAmount() => AddMeridianChipDialog.Show(Newcomer.Data.SoulStone!, 120, _ => { });

    [Sheet]
    static void MeridianPage(Studio studio)
    {
        var stage = Open(studio, Meridians);
        stage.Press("升 级", hold: 2.6f);
        studio.Shoot();
        stage.Press("升 级", hold: 12);
        studio.Shoot();
        stage.Press("Earlier");
        studio.Shoot();
        // These steps change the hero behind the page's back, so the board has to be refreshed
        // before the last picture.
        Newcomer.Meridian!.OnHeroRankUpgrade();
        Newcomer.Rank.SetRank(Newcomer.Rank.MaxRank);
        CharacterBoard.Refresh();
        studio.Run(1);
        studio.Shoot();
    }

    [Sheet]
    static void BadgePage(Studio studio)
    {
        var stage = Open(studio, Badge);
        // Each upgrade refreshes the board when it is answered; the run below gives those answers
        // time.
        for (int level = 0; level < 14; level++) Newcomer.SoulBadge!.Upgrade(CharacterBoard.Refresh);
        studio.Run(2);
        studio.Shoot();
        stage.Press("突破");
        studio.Shoot();
        // A second hero, whose badge has had no upgrade here, shows the locked state.
        CharacterBoard.Show(Client.Me.GetMyHero(8001)!, Badge);
        studio.Run(1);
        stage.Press("解锁");
        studio.Shoot();
    }

    [Sheet]
    static void MantraPages(Studio studio)
    {
        var stage = studio.SignIn();
        MantraDialog.Show(Newcomer);
        studio.Run(1);
        foreach (var (tab, skill) in new[] { ("Pure", "First"), ("Firm", "Second"), ("Fierce", "Third") })
        {
            foreach (string press in new[] { tab, "参悟真言", "+20000" }) stage.Press(press);
            // The ponder dialog is shot for the first tab alone, so the sheet has 4 pictures: this
            // one and one skill for each of 3 tabs.
            if (tab == "Pure") studio.Shoot();
            stage.Press("破境");
            // Closes the ponder dialog, so that the skill beneath can be pressed.
            stage.Escape();
            foreach (string press in new[] { skill, "升级属性", "升级属性" }) stage.Press(press);
            studio.Run(2);
            studio.Shoot();
        }
    }

    static SignedInStage Open(Studio studio, int page)
    {
        var stage = studio.SignIn();
        CharacterBoard.Show(Newcomer, page);
        studio.Run(1);
        studio.Shoot();
        return stage;
    }
}
