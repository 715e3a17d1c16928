/*
 * Shows a hero's frame, rating name, power and attributes before and after a rise in rating. The
 * static Show opens the dialog, and SetData fills each side through ShowRating and the numbers
 * through Compare.
 */
namespace GameUI;

/// <summary>A hero has risen a rating, which may have opened a skill.</summary>
public sealed class RatingUpDialog : HeroRiseDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RatingUp, [BackGround, "UI/Dialog/Misc/RatingUpDialog"]);

    public Label labRatingBefore = null!, labRatingAfter = null!;
    public Node widMore = null!;
    public SkillLine skillDetail = null!;

    public static void Show(HeroInfo hero, HeroRatingState before, HeroRatingState after) =>
        UI.Dialog.ShowUI<RatingUpDialog>(ThisInfo, dialog => dialog.SetData(hero, before, after));

    void SetData(HeroInfo hero, HeroRatingState before, HeroRatingState after)
    {
        ShowRating(hero, (HeroRatingData)before.Rating, heroIconBefore, labRatingBefore);
        ShowRating(hero, (HeroRatingData)after.Rating, heroIconAfter, labRatingAfter);
        Compare(before.BattlePoint, after.BattlePoint, before.Attr, after.Attr);
        // The part for a new skill appears only if the rise opened one. Of several, the first is
        // described; with none, skillDetail is left untouched because its parent part is off.
        widMore.Active = after.NewSkill.Count > 0;
        if (after.NewSkill is [var skill, ..]) skillDetail.SetData(skill, null, "新技能");
    }

    static void ShowRating(HeroInfo hero, HeroRatingData rating, HeroFace face, Label name)
    {
        face.SetData(hero.Data, rating.Frame);
        name.Text = rating.ColoredName + rating.ColoredSuffix;
    }
}
