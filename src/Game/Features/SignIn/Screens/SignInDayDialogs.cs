/*
 * Shows what a calendar day offers and what a sign has paid, beside a plain rules page. Each
 * static Show passes its own UI description to UI.Dialog.ShowUI; the two reward dialogs also pass
 * a callback that hands the data to SetData, which fills the labels and icons in one go. They only
 * display: signing and its answer are handled by the caller, which opens the second dialog with
 * the rewards it received.
 */
namespace GameUI;

/// <summary>What a day gives.</summary>
public sealed class SignInItemDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SignInItem, [BackGround, "UI/Dialog/SignIn/SignInItemDialog"]);

    public CommonItemIcon itemIcon = null!;
    public Label labName = null!, labAmount = null!, labPrice = null!, labDestription = null!, labTip = null!;
    public Node cgPrice = null!;

    public static void Show(SignInData data) => UI.Dialog.ShowUI<SignInItemDialog>(ThisInfo, dialog => dialog.SetData(data));

    public void SetData(SignInData data)
    {
        var item = data.Reward.Data;
        itemIcon.SetItemIconData(item);
        labName.Text = item.Name;
        // A hero reward leaves the owned count blank; other items show how many the player holds
        // now.
        labAmount.Text = item.ItemType == ItemType.RewardHero ? "" : $"拥有 {UIData.StrColorOrange}{item.NowAmount}{UIData.StrColorEnd} 件";
        labPrice.Write(item.SellingPrice);
        // An item with a selling price of 0 hides the price node, although its label has been
        // written.
        cgPrice.Active = item.SellingPrice > 0;
        labDestription.Text = item.GetDescription();
        labTip.Text = $"本月第{data.Day}次签到可领取此奖励";
    }
}

/// <summary>What a sign has brought, and what a VIP level would add.</summary>
public sealed class SignInGetDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SignInGet, [BackGround, "UI/Dialog/SignIn/SignInGetDialog"]);

    public CommonItemIcon itemIcon = null!, vipItemIcon = null!;
    public Label labName = null!, labVIPItemName = null!, labVIPTip = null!, labVIPReard = null!;
    public Node goNormal = null!, goVIPTip = null!, goVIPReward = null!;

    public static void Show(SignInData data, RewardItemInfo? normalReward, RewardItemInfo? vipReward) =>
        UI.Dialog.ShowUI<SignInGetDialog>(ThisInfo, dialog => dialog.SetData(data, normalReward, vipReward));

    public void SetData(SignInData data, RewardItemInfo? normalReward, RewardItemInfo? vipReward)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        goNormal.Active = normalReward is not null;
        goVIPReward.Active = vipReward is not null;
        // The hint needs a day that can double and a double that wasn't paid. A day with VIP 3
        // signed at level 1 shows it; a day with VIP 0 shows neither hint nor double.
        goVIPTip.Active = data.VIP > 0 && vipReward is null;
        itemIcon.SetItemIconData(normalReward?.Data);
        vipItemIcon.SetItemIconData(vipReward?.Data);
        // Name and amount come from the day and not from the rewards, so both labels can be filled
        // even when a reward is null.
        labName.Text = labVIPItemName.Text = $"{UIData.StrColorBrown}{data.Reward.Data.Name}{UIData.StrColorEnd}"
            + $"{UIData.StrColorDarkRed} x{data.Reward.Amount}{UIData.StrColorEnd}";
        labVIPTip.Text = labVIPReard.Text = $"VIP{data.VIP}";
    }
}

public sealed class SignInRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SignInRule, [BackGround, "UI/Dialog/SignIn/SignInRuleDialog"]);

    protected override string FuncName => "SignIn";

    public static void Show() => UI.Dialog.ShowUI<SignInRuleDialog>(ThisInfo);
}
