/*
 * Lets the player choose two artifacts and see what an inheritance between them costs. Both
 * choices are held in a Pair by UI.Dialog: Show fills it, the select dialog's callbacks overwrite
 * one half, and SetData draws the sides, costs and button from it. OnConfirm checks the choices,
 * the material and the gold in that order, then leaves the request to
 * ArtifactInheritConfirmDialog.
 */
namespace GameUI;

/// <summary>Two artifacts side by side, as they are and as they would be with each other's level and talents.</summary>
public sealed class ArtifactInheritDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArtifactInherit, [BackGround, "UI/Dialog/Artifact/ArtifactInheritDialog"]);

    public ArtifactInheritSide originSide = null!, targetSide = null!;
    public CostRow matCost = null!, goldCost = null!;
    public Button inherit = null!;

    static Pair Kept => UI.Dialog.Remember<Pair>();
    static ItemData Mat => Client.Artifact.InheritMat;

    public static void Show(ArtifactInfo? origin, ArtifactInfo? target)
    {
        Kept.Origin = origin;
        Kept.Target = target;
        UI.Dialog.ShowUI<ArtifactInheritDialog>(ThisInfo);
    }

    public override void SetData()
    {
        // Each side also gets the opposite artifact, whose level it passes on for comparison.
        originSide.Show(Kept.Origin, Kept.Target);
        targetSide.Show(Kept.Target, Kept.Origin);
        // Both costs depend on the pair, so they stay 0 until both sides are filled.
        var (mats, gold) = Kept is { Origin: { } origin, Target: { } target }
            ? (origin.InheritMatCost(target), origin.InheritGoldCost(target)) : (0, 0);
        matCost.SetData(Mat, mats);
        goldCost.SetData(Client.Item.Gold, gold);
        // Only a missing choice or too little material greys the button. Too little gold leaves it
        // lit, and OnConfirm answers with the gold tip.
        inherit.SetGrey(Kept is not { Origin: not null, Target: not null } || Mat.NowAmount < mats);
    }

    public override void Renew() => SetData();

    /// <summary>
    /// The opposite artifact is passed along to be left out of the list, so that both sides can't
    /// get the same one.
    /// </summary>
    public void SelectOrigin() => ArtifactInheritSelectDialog.Show(Kept.Origin, Kept.Target, static picked => Kept.Origin = picked);
    public void SelectTarget() => ArtifactInheritSelectDialog.Show(Kept.Target, Kept.Origin, static picked => Kept.Target = picked);
    public void InheritRuleClick() => ArtifactInheritRuleDialog.Show();

    public void OnConfirm()
    {
        if (Kept is not { Origin: { } origin, Target: { } target }) TextTip.Show("请先选择神器");
        else if (Mat.NowAmount < origin.InheritMatCost(target)) TextTip.Show($"{Mat.Name}不足，可通过活动获取");
        else if (Client.Me.Gold.Amount < origin.InheritGoldCost(target)) GameUIInterface.ShowNoGoldTip();
        else ArtifactInheritConfirmDialog.Show(origin, target, CloseScreen);
    }

    sealed class Pair
    {
        public ArtifactInfo? Origin, Target;
    }
}

/// <summary>One of the two artifacts, or the empty place for it.</summary>
public sealed class ArtifactInheritSide : Component
{
    public CommonArtifactIcon icon = null!;
    public ArtifactValues values = null!;
    public ArtifactTalentIcons talents = null!;
    public Node goShown = null!, goEmpty = null!;

    public void Show(ArtifactInfo? info, ArtifactInfo? other)
    {
        goShown.Active = info is not null;
        goEmpty.Active = info is null;
        if (info is null) return;
        icon.SetData(info);
        // With the other side empty the level is null, and there is nothing to compare with.
        values.Show(info, other?.Level.Level, run: false);
        talents.Show(info, info.Skills);
    }
}

public sealed class ArtifactInheritRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArtifactInheritRule, [BackGround, "UI/Dialog/Artifact/ArtifactInheritRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<ArtifactInheritRuleDialog>(ThisInfo);
}
