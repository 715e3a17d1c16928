/*
 * Shows the hero's talents and lets the player upgrade, lock and redraw them. Show hands each
 * talent to a TalentListItem, then UpdateLockInfo works out lock counts and the redraw price from
 * the rows. The locks live only in the rows' IsLock, with no separate counter, so whatever changes
 * one must be followed by UpdateLockInfo. ResetTalent checks locks and soul material, then asks
 * for confirmation before the hero is told which talents to keep.
 */
namespace GameUI;

/// <summary>The hero's three talents: raising them, locking them, and drawing the others anew.</summary>
public sealed class TalentPage : HeroPage
{
    public TalentListItem[] talents = [];
    public Label labHeroShip = null!, labTalentLock = null!, labUseLock = null!;
    public CostRow resetCost = null!;

    /// <summary>The soul material that a new draw takes.</summary>
    int ResetCost => Client.Talent.ResetCostPowderAmount * (HeroInfo.TalentCount - UseLockNum());

    public int UseLockNum() => talents.Count(static entry => entry.IsLock);
    public List<int> LockTalentIDs() => [.. talents.Where(static entry => entry.IsLock).Select(static entry => entry.Info.Index)];
    public List<TalentInfo> UnlockTalents() => [.. talents.Where(static entry => !entry.IsLock).Select(static entry => entry.Info)];

    public void ShowTip() => TalentRuleDialog.Show();
    public void ShowSoulStonePowderDialog() => SoulStonePowderDialog.Show();
    public void ShowBuyTalentLock() => BuyTalentLockDialog.Show();
    public void GiveBack() => CharacterBoard.instance!.ResetTalent();

    public void ShowDiscarded()
    {
        // Kept in a local so that the reply opens the dialog for the hero that was asked about,
        // even if the page shows another by then.
        var hero = Hero;
        hero.GetDiscardedTalents(isDone =>
        {
            if (isDone && IsWorking) DiscardedTalentDialog.Show(hero);
        });
    }

    /// <summary>Draws those anew that aren't locked.</summary>
    public void ResetTalent()
    {
        var hero = Hero;
        var locked = LockTalentIDs();
        // Must come first: with all three locked the price is 0, which would pass the next check.
        // With one locked and a unit price of 10 it is 10 * (3 - 1) = 20.
        if (locked.Count == HeroInfo.TalentCount) TextTip.Show("天赋已加锁无法洗炼");
        else if (Client.Me.CommonSoulStuff.Amount < ResetCost) NoticeTip.Show(new("魂晶不足，前往化魂？", SoulStonePowderDialog.Show));
        else ResetHeroTalentNoticeDialog.Show(UnlockTalents(), ResetCost, () => hero.ResetTalent(locked, CharacterBoard.Refresh));
    }

    /// <summary>Opens all locks when the player has fewer than are set.</summary>
    public void UpdateLockInfo()
    {
        // With 2 locks set and 1 owned, all rows are opened, not just one. This precedes the
        // labels and the price, which count the locks that remain.
        if (Client.Me.TalentLock.Amount < UseLockNum())
        {
            TextTip.Show("天赋锁不足，已打开被锁天赋！");
            foreach (var entry in talents) entry.IsLock = false;
        }
        labTalentLock.Text = $"x{Client.Me.TalentLock.Amount}";
        labUseLock.Text = $"x {UseLockNum()}";
        labUseLock.Node.Parent!.Active = UseLockNum() > 0;
        resetCost.SetData(Client.Me.CommonSoulStuff.Data, ResetCost);
    }

    protected override void Show(bool isSameHero)
    {
        // Rows come before UpdateLockInfo, because SetData clears the lock of a replaced talent
        // and so changes the count and the price.
        talents.ShowEach(Hero.Talents, (entry, talent) => entry.SetData(talent, isSameHero));
        labHeroShip.Text = $"x{Client.Me.CommonSoulStuff.Amount}";
        UpdateLockInfo();
    }
}

/// <summary>A talent on that page. Its lock is only a wish; the server takes it when the others are drawn anew.</summary>
public sealed class TalentListItem : Component
{
    public CharacterTalentButton butShowInfo = null!;
    public Label labLevel = null!, labExp = null!, labEffect = null!;
    public ProgressBar sliExp = null!;
    public CostRow labSoulStoneCost = null!;
    public Picture imgLock = null!;
    public Button butAdd = null!;
    public TimedMotion goEffectPos = null!;
    public Node goReady = null!;

    public TalentInfo Info => butShowInfo.Info;

    [NotASetting]
    public bool IsLock { get; set { field = value; imgLock.Path = value ? "icons/item/talent-lock" : "ui/glyph/unlock"; } }

    public void SetData(TalentInfo info, bool isSameHero)
    {
        // Compared before butShowInfo.Info is overwritten below. A lock belongs to the talent it
        // was set on, so another talent starts unlocked. The effect plays only if the hero stayed
        // the same, as after a redraw, and not when the page turns to another hero.
        if (info != Info)
        {
            IsLock = false;
            if (isSameHero) goEffectPos.Restart();
        }
        butShowInfo.Info = info;
        labLevel.Text = info.Unlocked ? $"Lv.{info.Level}" : UIData.ColorText("未解锁", UIData.DarkRedForText);
        labEffect.Text = info.attrName;
        labExp.Text = info.IsMaxLevel ? "等级已满！" : $"{info.Level}/{info.MaxLevel}";
        // The cast keeps the fraction: level 3 of 10 fills 0.3 of the bar.
        sliExp.Value = (float)info.Level / info.MaxLevel;
        labSoulStoneCost.SetShown(!info.IsMaxLevel);
        labSoulStoneCost.SetData(Client.Me.CommonSoulStuff.Data, info.UpgradeSoulStoneCost);
        butAdd.SetGrey(!info.CanUpgrade);
        goReady.Active = info.NotifyMark;
    }

    public void UpgradeButton()
    {
        if (Info.IsMaxLevel) TextTip.Show(Info.Hero.Rank.IsMaxRank ? "当前天赋已是最高级" : "当前天赋已是最高级，英雄升星后还能再升");
        else if (!Info.CanUpgrade) TextTip.Show("当前魂晶不足，请先化魂");
        else IdleGrowth.Warn(Info.Hero, Info.Data.Name, Info.IsIdle, Upgrade);
    }

    /// <summary>
    /// The row may be destroyed before the reply comes, so its effect and the sound are skipped
    /// then; the board is refreshed either way, even after a failure.
    /// </summary>
    void Upgrade() => Info.Upgrade(isDone =>
    {
        if (isDone && !IsDestroyed)
        {
            goEffectPos.Restart();
            AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
        }
        CharacterBoard.Refresh();
    });

    public void TalentLockButton()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        var page = Node.GetAbove<TalentPage>()!;
        // Opening a lock needs no spare one. With 2 owned and 1 set, another can be set; with 2
        // set, the purchase is offered and IsLock stays as it was.
        if (!IsLock && page.UseLockNum() >= Client.Me.TalentLock.Amount)
            NoticeTip.Show(new("当前天赋锁不足，是否购买天赋锁？", BuyTalentLockDialog.Show));
        else IsLock = !IsLock;
        page.UpdateLockInfo();
    }
}

/// <summary>A talent's picture and name; it is described while it is held down.</summary>
public sealed class CharacterTalentButton : Component
{
    public TalentIcon icon = null!;

    [NotASetting] public TalentInfo Info { get; set { field = value; icon.Show(TalentLook.Of(value)); } } = null!;

    /// <summary>
    /// Info is read when the tip is shown, so registering once is enough though the talent changes
    /// later.
    /// </summary>
    protected override void OnCreate() => Node.GetOrAdd<HeldTip>().Show = () => TalentInfoTipDialog.Show(Info, Node);
}
