/*
 * Shows the present of a VIP level and the greeting for a newly reached one. Each static Show
 * hands ShowUI a callback that fills the dialog's fields, and SetData then builds the view from
 * them. The package dialog works out its state anew from ModVIP at each use, so a claim shows as
 * soon as it is noted on the player. The greeting compares the descriptions of two levels line by
 * line and displays only what differs.
 */
using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>The present of a VIP level, and the button that takes it.</summary>
public sealed class VIPPackageDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_VIPPackage, [BackGround, "UI/Dialog/Diamond/VIPPackageDialog"]);

    VIPPackage info = null!;

    public Label txtName = null!, txtButton = null!;
    public LoopListContent loopListGo = null!;
    public Button button = null!;
    public Node goWaits = null!;

    VIPPackageState PackageState => Client.VIP.GetVipPackageState(info.VipLevel);

    public static void Show(VIPPackage info) => UI.Dialog.ShowUI<VIPPackageDialog>(ThisInfo, dialog => dialog.info = info);

    public override void SetData()
    {
        txtName.Text = info.Name;
        loopListGo.ShowCentered(info.Items, mostInARow: 5);
        txtButton.Text = PackageState switch
        {
            VIPPackageState.NeedVIPLevel => "充值",
            VIPPackageState.AlreadyReceived => "已领取",
            VIPPackageState.CanReveive => "领取",
            _ => "无礼包",
        };
        goWaits.Active = PackageState == VIPPackageState.CanReveive;
        // NeedVIPLevel stays lit although nothing can be claimed yet, because the button then
        // leads to the recharge screen.
        button.SetGrey(PackageState is VIPPackageState.NoPackage or VIPPackageState.AlreadyReceived);
    }

    public override void Renew() => SetData();

    public void GetPackage()
    {
        if (PackageState == VIPPackageState.NeedVIPLevel)
        {
            CloseScreen();
            DiamondDialog.Show();
        }
        else if (PackageState == VIPPackageState.CanReveive) info.GetPackage((_, rewards) =>
        {
            // VIPPackage.GetPackage leaves this note to its caller; without it the present would
            // still count as waiting. The player may have closed the dialog before the reply came,
            // hence the check before closing, while the rewards are shown either way.
            Client.Me.VIPPackageState[info.VipLevel] = true;
            if (!IsDestroyed) CloseScreen();
            GetItemDialog.Show(info.Name, rewards);
        });
        else TextTip.Show("您已领取过该礼包");
    }
}

/// <summary>Greets a new VIP level with what it brings.</summary>
public sealed partial class VIPUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_VipUp, [BackGround, "UI/Dialog/Player/VIPUpDialog"]);

    int vipLevel, oldLevel;

    public Label labNowLv = null!;
    public LoopListContent table = null!, rest = null!;
    public RewardListItem VIPItem = null!;
    public Node goPackage = null!;

    public static void Show(int vipLevel) => Show(vipLevel, vipLevel - 1);

    /// <summary>Shows what the player didn't have at the old level.</summary>
    public static void Show(int vipLevel, int oldLevel) => UI.Dialog.ShowUI<VIPUpDialog>(ThisInfo, dialog =>
    {
        dialog.vipLevel = vipLevel;
        dialog.oldLevel = oldLevel;
    });

    public override void SetData()
    {
        labNowLv.Write(vipLevel);
        // Both levels must be in VIPList, since Privileges looks them up by index. Except drops
        // the lines that read exactly the same at the old level.
        var before = Privileges(oldLevel);
        table.setData(Privileges(vipLevel).Except(before).Select(line => PointOut(line, before)).ToList());
        var showcase = Client.VIP.GetShowcase(vipLevel);
        goPackage.Active = showcase is not null;
        if (showcase is null) return;
        VIPItem.OnSetItemData(0, showcase);
        // A showcase proves that the package exists and holds at least one item, so the lookup and
        // the slice can't fail; the first item is already in VIPItem.
        rest.ShowCentered(Client.VIP.VIPPackage[vipLevel].Items[1..], mostInARow: 3);
    }

    /// <summary>A line each; the first of a description is its heading.</summary>
    static string[] Privileges(int level) => Client.VIP.VIPList[level].Description.Split('\n')[1..];

    /// <summary>Writes those numbers in gold that weren't the same in the old level's line.</summary>
    static string PointOut(string line, string[] before)
    {
        // Lines belong together when they are equal without their numbers. From "Buy 3 times,
        // +10%" to "Buy 5 times, +10%", the queue holds 3 and 10%, so 5 turns gold and 10% stays
        // plain. Each number takes one off the queue even if it differs, which keeps the pairs in
        // step. A line with no counterpart gets all its numbers in gold.
        string? old = before.FirstOrDefault(other => Numbers.Replace(other, "") == Numbers.Replace(line, ""));
        var left = new Queue<string>(Numbers.Matches(old ?? "").Select(static number => number.Value));
        return Numbers.Replace(line, number => left.TryDequeue(out string? value) && value == number.Value ? value
            : $"{UIData.StrColorGold}<size=20>{number}</size>{UIData.StrColorEnd}");
    }

    [GeneratedRegex(@"\d+%?")]
    private static partial Regex Numbers { get; }
}

/// <summary>One privilege; every second one has a ground.</summary>
public sealed class VIPInfoItem : ListItem<string>
{
    public Label labInfo = null!;
    public Node goBackGround = null!;

    public override void RefreshData()
    {
        labInfo.Text = Info;
        goBackGround.Active = itemIndex % 2 == 1;
    }
}
