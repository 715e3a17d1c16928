/*
 * Draws a hero's badge as locked with its price, as unlocked with its attributes, or with the
 * upgrade panel. Show fills the header through SetBadgeInfo and lets ShowViews pick the view,
 * while the buttons switch views or request an upgrade. A successful upgrade asks CharacterBoard
 * to refresh instead of redrawing the page itself. BadgePrice lists the cost in both the locked
 * view and the panel.
 */
namespace GameUI;

/// <summary>The hero's soul badge: what it adds, or what unlocks it. Each breakthrough sets a star around it.</summary>
public sealed class BadgePage : HeroPage
{
    public Picture sprIcon = null!, sprRing = null!;
    public Label labName = null!, labLevel = null!, labUpgrade = null!;
    public Button next = null!;
    public StarRow breakthroughs = null!;
    public CommonRedPoint[] redPoints = [];
    public BadgePrice price = null!;
    public BadgeUpgradePage upgradePage = null!;
    public Node goUnlocked = null!, goLocked = null!, goGlory = null!, baseRows = null!, extraRows = null!;
    public Motion success = null!, advanceSuccess = null!;

    ISoulBadgeInfo info => Hero.SoulBadge!;

    /// <summary>
    /// Unlocking passes the same checks and sends the same request as a level-up.
    /// </summary>
    public void BtnUnlock() => BtnUpgrade();

    public void BtnShowUpgrade()
    {
        if (info.GetIsMaxLevel()) TextTip.Show("已满级");
        else ShowViews(withPanel: true);
    }

    public void BtnCancel() => ShowViews(withPanel: false);

    /// <summary>Buys the next level, or leads to what is missing for it.</summary>
    public void BtnUpgrade()
    {
        // Read before the request: once the level has risen, the material list would describe the
        // following step, and the wrong sound and effect could play.
        bool isAdvance = IsAdvance(info);
        // One lack is dealt with per press, gold first, then the first material that falls short;
        // the request goes out only when neither stops it.
        if (info.GetState() == SoulBadgeUpgradeState.NoGold) ItemSources.Show(Client.Item.Gold);
        else if (info.GetLevelUpMaterialList()!.Find(static need => need.Data.NowAmount < need.Amount) is { } missing)
            GetPlaceDialog.Show(missing.Data);
        else info.GetUpgrade(isDone =>
        {
            // The answer may arrive after the page has closed, when nothing should play.
            if (!isDone || !IsWorking) return;
            AudioController.Instance?.SetAudio(isAdvance ? AudioName.Audio_Rating_Up : AudioName.Audio_Exp_Up);
            (isAdvance ? advanceSuccess : success).Restart();
            Figure.ShowEffect(isAdvance ? "effects/Rising" : "effects/Growing");
            CharacterBoard.Refresh();
        });
    }

    /// <summary>What the step to the next level is called.</summary>
    public static string NameOfStep(ISoulBadgeInfo badge) => badge.GetIsMaxLevel() ? "已满级" : IsAdvance(badge) ? "突破" : "升级";

    protected override void Show(bool isSameHero)
    {
        Hero.SoulBadge!.CheckNotify();
        SetBadgeInfo();
        // The panel stays open across a redraw for the same hero, so levels can be bought in a
        // row; another hero or the highest level closes it.
        ShowViews(withPanel: isSameHero && upgradePage.Node.Active && !info.GetIsMaxLevel());
    }

    /// <summary>
    /// A step that takes more than one material is a breakthrough; no list at all counts as a plain
    /// step.
    /// </summary>
    static bool IsAdvance(ISoulBadgeInfo badge) => badge.GetLevelUpMaterialList() is { Count: > 1 };

    void SetBadgeInfo()
    {
        int level = info.GetBadgeLevel();
        labName.Text = info.GetBadgeName();
        labUpgrade.Text = NameOfStep(info);
        labLevel.Text = !info.GetIsUnlock() ? "未解锁" : info.GetIsMaxLevel() ? "已满级" : $"Lv.{level}";
        next.SetGrey(info.GetIsMaxLevel());
        sprIcon.Show(info.GetAtlasName(), info.GetSpriteName());
        sprIcon.SetGrey(!info.GetIsUnlock());
        // The cast keeps the fraction: level 15 of 60 fills 0.25, where whole numbers would give
        // 0.
        sprRing.Filled = (float)level / Client.SoulBadge.MaxLevel;
        goGlory.Active = info.GetIsUnlock();
        // Counts the breakthrough steps already passed: with such steps at 10 and 20, level 15
        // shows one star.
        breakthroughs.Value = Client.SoulBadge.Materials.Values.Count(step => step.Level <= level && step.Materials.Count > 1);
    }

    /// <summary>
    /// Fills only the view being shown, so a view must be filled here again whenever it is switched
    /// to.
    /// </summary>
    void ShowViews(bool withPanel)
    {
        goLocked.Active = !info.GetIsUnlock();
        goUnlocked.Active = info.GetIsUnlock() && !withPanel;
        upgradePage.SetShown(withPanel);
        foreach (var dot in redPoints) dot.SetData(dot.IsWorking ? info.GetNotifyMark() : null);
        if (withPanel) upgradePage.SetData(info);
        else if (goLocked.Active) price.SetData(info);
        else
        {
            BadgeAttributeItem.Fill(baseRows, info.GetBaseAttribute().Where(BadgeAttributeItem.AddsSomething));
            BadgeAttributeItem.Fill(extraRows, info.GetExtraAttribute());
        }
    }
}

/// <summary>What the next level changes and takes.</summary>
public sealed class BadgeUpgradePage : Component
{
    public BadgePrice price = null!;
    public Label labUpgrade = null!;
    public Node rows = null!;

    public void SetData(ISoulBadgeInfo badge)
    {
        price.SetData(badge);
        labUpgrade.Text = BadgePage.NameOfStep(badge);
        // Drops lines that are zero now or that the next level leaves alone: 120 to 135 stays, 120
        // to 120 goes. The values are compared as text.
        BadgeAttributeItem.Fill(rows, badge.GetUpgradeAttrubute()
            .Where(static line => BadgeAttributeItem.AddsSomething(line) && line.GetCurValue() != line.GetNextLevelValue()));
    }
}

/// <summary>The materials and the gold that the next level takes, each with what the player has of it.</summary>
public sealed class BadgePrice : Component
{
    public Color enough, missing;

    public void SetData(ISoulBadgeInfo badge)
    {
        CommonItemIcon[] cells = [.. Node.Children.Select(static cell => cell.Get<CommonItemIcon>()!)];
        // Gold comes last and is added even without a material list, so there is at least one
        // entry.
        cells.ShowEach([.. badge.GetLevelUpMaterialList() ?? [], new ItemAmount(Client.Item.Gold, badge.GetCostGold())], Fill);
    }

    void Fill(CommonItemIcon cell, ItemAmount need)
    {
        int owned = need.Data.NowAmount;
        cell.SetItemIconData(need.Data);
        var label = cell.Node.GetBelow<Label>()!;
        label.Text = $"（{CommonUtil.GetAbbreviatedNumber(owned)}/{need.Amount}）";
        // Compares the full count, not the abbreviated text; owning exactly the needed amount is
        // enough.
        label.Color = owned < need.Amount ? missing : enough;
    }
}
