/*
 * Holds the small dialogs around talents: a tip for one talent, the rules, the question before a
 * new draw, and the purchase of locks. Each is opened by a static Show that keeps its layout in
 * ThisInfo. The reset dialog serves heroes and artifacts alike, as both public Show methods turn
 * their talents into TalentLook and meet in the private one. It only asks; the caller's action
 * does the drawing.
 */
namespace GameUI;

/// <summary>Describes a talent while it is held down.</summary>
public sealed class TalentInfoTipDialog : HeldTipDialog
{
    const string numberColor = "FF5000";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TalentInfoTip, ["UI/Dialog/Character/TalentInfoTipDialog"]);

    public Label labName = null!, labInfo = null!;

    /// <summary>Returns what to close again.</summary>
    public static TalentInfoTipDialog? Show(TalentInfo ShowTipTalentInfo, Node anchor)
    {
        // The dialog is looked up by its type right after opening, so that the caller gets
        // something to close. The result can be null.
        UI.Dialog.ShowUI<TalentInfoTipDialog>(ThisInfo, dialog => dialog.SetData(ShowTipTalentInfo, anchor));
        return UI.Dialog.GetBaseUI<TalentInfoTipDialog>(ThisInfo.Type);
    }

    public void SetData(TalentInfo talent, Node anchor)
    {
        // The talent counts as locked if either the hero or the talent itself is.
        labName.Text = talent.FullName + (talent.Hero.IsUnlocked && talent.Unlocked ? "" : "　未解锁");
        labInfo.Text = talent.GetDetail(numberColor);
        StandBeside(anchor);
    }
}

/// <summary>
/// Explains how talents work; the base class does the showing, and this one supplies the layout and
/// the name of the feature.
/// </summary>
public sealed class TalentRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TalentRule, [BackGround, "UI/Dialog/Character/TalentRuleDialog"]);

    protected override string FuncName => "Hero.UpgradeTalent";

    public static void Show() => UI.Dialog.ShowUI<TalentRuleDialog>(ThisInfo);
}

/// <summary>Asks whether these talents are to be drawn anew.</summary>
public sealed class ResetHeroTalentNoticeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ResetHeroTalentNotice, [BackGround, "UI/Dialog/Character/ResetHeroTalentNoticeDialog"]);

    /// <summary>
    /// Replaced each time the dialog is shown, so OkButton runs the action of the latest caller.
    /// </summary>
    Action? okButton;

    public TalentIcon[] talentItems = [];
    public CostRow cost = null!;
    public Label labReturn = null!;

    /// <summary>A hero's cost soul material, an artifact's gold. The dialog has closed when the action runs.</summary>
    public static void Show(List<TalentInfo> talents, int cost, Action okButton) =>
        Show(talents.ConvertAll(TalentLook.Of), new(Client.Me.CommonSoulStuff.Data, cost), okButton,
            talents.Sum(static talent => talent.ResetReturnPowder));

    /// <summary>
    /// Nothing is returned for an artifact's talents, so returned keeps its default of 0 and the
    /// label stays empty.
    /// </summary>
    public static void Show(List<ArtifactSkillData> talents, int cost, Action okButton) =>
        Show(talents.ConvertAll(TalentLook.Of), new(Client.Item.Gold, cost), okButton);

    public void OkButton()
    {
        // Closes first, so that the action can open another screen without this dialog closing
        // over it.
        CloseScreen();
        okButton?.Invoke();
    }

    /// <param name="returned">How much of the price's item comes back for the old talents.</param>
    static void Show(List<TalentLook> talents, ItemAmount price, Action okButton, int returned = 0) =>
        UI.Dialog.ShowUI<ResetHeroTalentNoticeDialog>(ThisInfo, dialog =>
        {
            dialog.okButton = okButton;
            dialog.talentItems.ShowEach(talents, static (icon, talent) => icon.Show(talent));
            dialog.cost.SetData(price.Data, price.Amount);
            // The amount and the price share one item: 30 returned shows as "旧天赋退回30" followed by
            // that item's name.
            dialog.labReturn.Text = returned > 0 ? $"旧天赋退回{returned}{price.Data.Name}" : "";
        });
}

/// <summary>Buys locks, which keep talents through a new draw.</summary>
public sealed class BuyTalentLockDialog : BuyAmountDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_BuyTalentLock, [BackGround, "UI/Dialog/Character/BuyTalentLockDialog"]);

    protected override ItemData Item => Client.Me.TalentLock.Data;
    /// <summary>
    /// Item and price are read anew at each use, so a price that changes after a purchase is picked
    /// up.
    /// </summary>
    protected override ItemAmount Price => new(Client.Item.Gem, Client.Talent.TalentLockPrice);
    protected override string OverflowQuestion => "超出携带上限的天赋锁将丢失，是否继续？";

    public static void Show() => UI.Dialog.ShowUI<BuyTalentLockDialog>(ThisInfo);

    /// <summary>
    /// The purchase goes through the hero on the character board, and the dialog closes when the
    /// answer comes, whatever it says.
    /// </summary>
    protected override void Buy(int amount) => CharacterBoard.ShowHeroInfo.BuyTalentLock(amount, _ => CloseScreen());
}
