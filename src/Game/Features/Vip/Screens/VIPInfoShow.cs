/*
 * Shows one VIP level at a time with its privileges, buffs and present, along with the player's
 * own standing. ShowVIPInfo is the way in: it settles the level, stores it in DiamondDialog and
 * fills the page, and the leafing methods go through it again. OnFrame follows the stored level
 * and keeps the marks for waiting presents current.
 */
namespace GameUI;

/// <summary>The page of the recharge screen on which the VIP levels are leafed through.</summary>
public sealed class VIPInfoShow : Component
{
    public Label labNowVIPLv = null!, labVipInfo = null!, SpecialName = null!;
    public Node goLeftButton = null!, goRightButton = null!, goPackage = null!;
    public Node goWaits = null!, goWaitsBefore = null!, goWaitsAfter = null!;
    public RewardListItem SpecialItem = null!;
    public VIPBuffs buffs = null!;

    static int currentLevel { get => DiamondDialog.VipLevel; set => DiamondDialog.VipLevel = value; }

    /// <param name="level">Below 1 for the player's own; level 0 has nothing to show.</param>
    public void ShowVIPInfo(int level)
    {
        // An own level of 0 is raised to 1, and leafing past the top stays at MaxLevel. It is
        // stored first because everything below reads it back.
        currentLevel = Math.Clamp(level < 1 ? Client.Me.VIPLevel : level, 1, Client.VIP.MaxLevel);
        var row = Client.VIP.VIPList[currentLevel];
        goLeftButton.Active = currentLevel > 1;
        goRightButton.Active = currentLevel < Client.VIP.MaxLevel;
        labNowVIPLv.Text = $"VIP{currentLevel}等级特权";
        labVipInfo.Text = row.Description;
        buffs.Show(row);
        var showcase = Client.VIP.GetShowcase(currentLevel);
        goPackage.Active = showcase is not null;
        if (showcase is null) return;
        SpecialName.Text = showcase.Data.Name;
        SpecialItem.OnSetItemData(0, showcase);
    }

    public void ShowPreVIP() => ShowVIPInfo(currentLevel - 1);
    public void ShowNextVIP() => ShowVIPInfo(currentLevel + 1);
    /// <summary>
    /// Needs a level that has a package, as the indexer throws otherwise; ShowVIPInfo turns
    /// goPackage off when there is nothing to show.
    /// </summary>
    public void ShowPackage() => VIPPackageDialog.Show(Client.VIP.VIPPackage[currentLevel]);

    protected override void OnFrame()
    {
        // Asked every frame, so a mark goes out once its present is claimed. At level 1 the range
        // before is 1 to 0, which is empty and gives false; the range after is likewise empty at
        // the top.
        goWaits.Active = Client.VIP.HasPresent(currentLevel, currentLevel);
        goWaitsBefore.Active = Client.VIP.HasPresent(1, currentLevel - 1);
        goWaitsAfter.Active = Client.VIP.HasPresent(currentLevel + 1, Client.VIP.MaxLevel);
    }
}

/// <summary>The player's VIP level, and how far it is to the next.</summary>
public sealed class VIPStanding : Component
{
    public Label vipLevel = null!, nextVipLevel = null!, labPastDiamond = null!, labMorePay = null!;
    public ProgressBar proPastDiamond = null!;
    public Node goNextLevel = null!, goMaxLevel = null!;

    /// <summary>
    /// With 300 paid and 500 needed, the bar stands at 0.6 and 200 are missing. The top level has
    /// no next threshold, so the bar is set to full there without dividing.
    /// </summary>
    public void Show(VIPLevel vip)
    {
        const string orange = UIData.StrColorOrange, end = UIData.StrColorEnd;
        int paid = vip.PaidGem;
        int next = vip.NextLevelPaidGem;
        vipLevel.Write(vip.Level);
        nextVipLevel.Write(vip.Level + 1);
        goNextLevel.Active = !vip.IsMaxLevel;
        goMaxLevel.Active = vip.IsMaxLevel;
        (labPastDiamond.Text, proPastDiamond.Value) = vip.IsMaxLevel ? ($"{paid}", 1) : ($"{paid}/{next}", (float)paid / next);
        labMorePay.Text = $"再充值 {orange}{next - paid}{end} 即可成为 VIP {orange}<size=28>{vip.Level + 1}</size>{end}";
    }
}

/// <summary>What a VIP level adds in battles.</summary>
public sealed class VIPBuffs : Component
{
    public BuffIcon[] icons = [];
    public Label labNone = null!;

    /// <summary>Shows them also while the player's own VIP level has none yet.</summary>
    public bool isPreview;

    public void Show(VIPLevelData level)
    {
        var func = Client.Buff.GetVipBuffFunc()!;
        bool isOpen = isPreview || func.Unlocked;
        icons.ShowEach(isOpen ? level.Buffs : [], static (icon, buff) => icon.SetData(buff));
        // Despite its name, the label also carries the function's description while locked, and
        // the first buff's name when there is one.
        labNone.Text = !isOpen ? func.Description : level.Buffs.Count == 0 ? "暂无增益" : level.Buffs[0].Data.Name;
    }
}

/// <summary>A click opens the privileges of the player's VIP level.</summary>
public sealed class ShowVIPButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => DiamondDialog.ShowVIP();
}
