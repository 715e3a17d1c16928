/*
 * Holds the two dialogs that follow a hero's rise, one for a rating and one for a star, and the
 * base class that compares the numbers for both. Each is opened by its static Show, which hands
 * the states before and after to SetData. That fills what is special to the dialog and ends with
 * Compare, or in the rating's case with the new skill.
 */
using System.Globalization;

namespace GameUI;

/// <summary>What the dialogs share that show a hero before and after it rose. Their layout is the part RiseBoard.</summary>
public abstract class HeroRiseDialog : DialogUI
{
    public HeroFace heroIconBefore = null!, heroIconAfter = null!;
    public ValueRise power = null!, life = null!, pAttack = null!, mAttack = null!, pArmor = null!, mArmor = null!;

    /// <summary>
    /// Both states must be taken by the caller, one before the rise and one after it, since nothing
    /// is read from the hero here. The audio controller may be missing, in which case the numbers
    /// still appear.
    /// </summary>
    protected void Compare(int powerBefore, int powerAfter, PrimaryAttr before, PrimaryAttr after)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
        power.SetData(powerBefore, powerAfter);
        Write(life, before.Life, after.Life, "0.");
        Write(pAttack, before.PAttack, after.PAttack, "0.");
        Write(mAttack, before.MAttack, after.MAttack, "0.");
        Write(pArmor, before.PArmor, after.PArmor, "0.0");
        Write(mArmor, before.MArmor, after.MArmor, "0.0");
    }

    /// <summary>
    /// The text is made here so that the format can differ by line: 7.25 becomes "7.3" with "0.0"
    /// and "7" with "0.", which leaves no trailing point.
    /// </summary>
    static void Write(ValueRise line, float before, float after, string format) =>
        line.SetData(before.ToString(format, CultureInfo.InvariantCulture), after.ToString(format, CultureInfo.InvariantCulture));
}

/// <summary>A hero has risen a rating, which may have opened a skill.</summary>
public sealed class RatingUpDialog : HeroRiseDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_RatingUp, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Misc/RatingUpDialog"]);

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
        widMore.Active = after.NewSkill.Count > 0;
        // The pattern takes the first new skill and fails on an empty list, so no index can go out
        // of range.
        if (after.NewSkill is [var skill, ..]) skillDetail.SetData(skill, null, "新技能");
    }

    /// <summary>
    /// Used once for each side, so that frame and name always come from the same rating.
    /// </summary>
    static void ShowRating(HeroInfo hero, HeroRatingData rating, HeroFace face, Label name)
    {
        face.SetData(hero.Data, rating.Frame);
        name.Text = rating.ColoredName + rating.ColoredSuffix;
    }
}

/// <summary>A hero has won a star.</summary>
public sealed class RankUpDialog : HeroRiseDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_HeroRankUp, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Character/RankUpDialog"]);

    public RankStars starsBefore = null!, starsAfter = null!;

    public static void Show(HeroInfo hero, HeroRankState before, HeroRankState after) =>
        UI.Dialog.ShowUI<RankUpDialog>(ThisInfo, dialog => dialog.SetData(hero, before, after));

    void SetData(HeroInfo hero, HeroRankState before, HeroRankState after)
    {
        // The faces are alike on both sides; a star changes only the row of stars and the numbers.
        heroIconBefore.SetData(hero.Data);
        heroIconAfter.SetData(hero.Data);
        starsBefore.StarLayout(before.Rank);
        starsAfter.StarLayout(after.Rank);
        Compare(before.BattlePoint, after.BattlePoint, before.BaseAttr, after.BaseAttr);
    }
}
