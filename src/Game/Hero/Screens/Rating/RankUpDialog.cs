/*
 * Shows the stars, power and base attributes of a hero before and after a new star; the static
 * Show opens the dialog and SetData fills it through Compare.
 */
namespace GameUI;

/// <summary>A hero has won a star.</summary>
public sealed class RankUpDialog : HeroRiseDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroRankUp, [BackGround, "UI/Dialog/Character/RankUpDialog"]);

    public RankStars starsBefore = null!, starsAfter = null!;

    public static void Show(HeroInfo hero, HeroRankState before, HeroRankState after) =>
        UI.Dialog.ShowUI<RankUpDialog>(ThisInfo, dialog => dialog.SetData(hero, before, after));

    void SetData(HeroInfo hero, HeroRankState before, HeroRankState after)
    {
        // Both faces get the same data, since only the stars differ.
        heroIconBefore.SetData(hero.Data);
        heroIconAfter.SetData(hero.Data);
        starsBefore.StarLayout(before.Rank);
        starsAfter.StarLayout(after.Rank);
        Compare(before.BattlePoint, after.BattlePoint, before.BaseAttr, after.BaseAttr);
    }
}
