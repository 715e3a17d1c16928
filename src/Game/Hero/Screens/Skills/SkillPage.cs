/*
 * Lists the hero's skills, describes the chosen one and raises them, one at a time or all that can
 * be paid for. A raise is simulated at once through RaiseHere, which also counts it in
 * skillsUpgrade; Commit later sends the counted levels and empties the count. MayRaise guards both
 * ways of raising and leads to BuySkillPoint when points run out. Show redraws everything from the
 * client's data, and a timer keeps the points and their countdown current. SingleSkill draws one
 * row of the list.
 */
using System.Globalization;

namespace GameUI;

/// <summary>The hero's skills. They rise here at once; the server hears of it when the page is left.</summary>
public sealed class SkillPage : HeroPage
{
    const string TooManyPoints = "剩余技能点过多，请多消耗一些技能点";

    /// <summary>
    /// Keyed by skill and not by index, so levels of several heroes can wait side by side. The
    /// dictionary keeps the order in which skills were first raised, and Commit sends them in it.
    /// </summary>
    readonly OrderedDictionary<SkillInfo, int> skillsUpgrade = []; // the levels that aren't sent yet, of any hero
    int chosen;

    public SingleSkill[] skill = [];
    public RunningNumber labSkillPoint = null!;
    public Label labRestore = null!, skillName = null!, skillType = null!, CDTime = null!, UnlockRating = null!, skillDescript = null!;
    public Button skillInitiative = null!, raiseAll = null!;

    static SkillPoint Points => Client.Hero.SkillPoint!;
    static string NextPoint => $"{CommonUtil.GetSimpleFormatTime(Points.RestoreNextTime)} 后恢复1点";

    /// <summary>Whether a press on its button raises it.</summary>
    public static bool CanRaise(SkillInfo info) =>
        info is { Hero.IsUnlocked: true, CanUpgrade: true } && Client.Skill.GetUpgradeFunc() is not { Unlocked: false };

    /// <summary>Tells of a skill, which the figure shows meanwhile.</summary>
    public void ShowSkill(int skillIndex)
    {
        // Has to be set before Show, which marks and describes the chosen skill. A passive skill
        // has nothing to perform; an active one at index 2 plays "skill2".
        chosen = skillIndex;
        Show(isSameHero: true);
        if (Hero.Skills[chosen].Data.Initiative) Figure.Perform($"skill{chosen}");
    }

    public void Raise(int skillIndex)
    {
        var raised = Hero.Skills[skillIndex];
        // A refusal stops the repeating of the held button, or the same message would come again
        // and again. On success the raised skill becomes the chosen one before the board
        // refreshes, so the detail follows it.
        if (MayRaise(raised))
        {
            chosen = skillIndex;
            RaiseHere(raised, CharacterBoard.Refresh);
            skill[skillIndex].LevelUpEffect.Restart();
            AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
            Client.EventMgr.SendEvent(EventEnum.Task_SkillLevelup, []);
        }
        else skill[skillIndex].butAdd.StopRepeating();
    }

    /// <summary>Offers to spend the points and the gold that there are.</summary>
    public void RaiseAll()
    {
        // MayRaise needs one skill to judge by. It gets the first that can rise, or else the
        // chosen one, whose state then tells the player why nothing can be raised.
        if (!MayRaise(Hero.Skills.Find(static one => one.CanUpgrade) ?? Hero.Skills[chosen])) return;
        var plan = new SkillPlan(Hero);
        // The plan lists a skill once for each level it gains, so the steps A, A, B read
        // "A+2级、B+1级".
        string gains = string.Join('、', plan.Steps.CountBy(static one => one).Select(static gain => $"{gain.Key.Data.Name}+{gain.Value}级"));
        NoticeTip.Show(NoticeTipData.Price($"战力+{plan.Power:#,0}，{gains}\n将消耗技能点x{plan.Steps.Count}、金币x{plan.Gold:#,0}",
            () => Follow(plan)));
    }

    public override void Commit()
    {
        if (skillsUpgrade.Count == 0) return;
        // Each level is a request of its own: a count of 3 calls Upgrade three times. Clearing
        // afterwards keeps a second Commit from sending them again, and a single refresh is
        // registered for the whole lot.
        foreach (var (raised, levels) in skillsUpgrade)
            for (int i = 0; i < levels; i++) raised.Upgrade(null);
        skillsUpgrade.Clear();
        Client.DataPack.AddCallBack(CharacterBoard.Refresh);
    }

    public void SetInitiativeSkill()
    {
        // The same test greys the button in ShowSkillDetail, so look and answer agree.
        if (WhyNotMain(Hero.Skills[chosen]) is { } why) TextTip.Show(why);
        else Hero.Skills[chosen].SetAsMainSkill(CharacterBoard.Refresh);
    }

    /// <summary>Offers a potion of skill points, or else to buy some.</summary>
    public void BuySkillPoint()
    {
        Commit(); // the server has to know how many points are left
        // The first condition that holds decides: points at their limit, a potion in the bag, a
        // buying feature still locked, no purchase on offer. Only after these is the player asked
        // to pay.
        if (Points.IsReachLimit) TextTip.Show(TooManyPoints);
        else if (Client.Item.FindItemByType(ItemType.SkillPotion) is { NowAmount: > 0 } potion)
        {
            // Only what fits is promised: a potion of 10 at 45 of 50 points adds 5.
            int gain = Math.Min(potion.ItemParam, Points.MaxValue - Points.NowValue);
            NoticeTip.Show(NoticeTipData.Price($"是否使用{potion.Name}，增加{gain}点技能点？",
                () => potion.MyInfo?.Use(1, [], CharacterBoard.Refresh)));
        }
        else if (Points.GetBuyFunc() is { Unlocked: false } feature)
            UIInfo.ShowFuncTip(feature, Points.NowValue == 0 ? $"技能点已用完，{NextPoint}\n" : "");
        else if (!Points.IsShowBuyBtn) TextTip.Show(TooManyPoints);
        else NoticeTip.Show(NoticeTipData.Price($"您没有足够的技能点。\n购买{Points.BuySpAmount}点技能点需要花费 {Points.BuyGemCost} 元宝\n"
            + $"是否购买？（今日已购买{Points.TodayBuyTimes}次）", Buy));
    }

    protected override void Show(bool isSameHero)
    {
        // Another hero starts at its main skill, because the old index belonged to the last hero's
        // list. A redraw of the same hero keeps the choice.
        if (!isSameHero) chosen = Hero.MainSkill;
        skill.ShowEach(Hero.Skills, (slot, one) => slot.Show(one, one.Index == chosen));
        raiseAll.SetGrey(!Hero.Skills.Exists(CanRaise));
        ShowSkillDetail(Hero.Skills[chosen]);
        // The doubled braces leave a placeholder for the running number: with a maximum of 20 the
        // format is "{0:0}/20". It is set before Show so that the new maximum is used at once.
        labSkillPoint.format = $"{{0:0}}/{Points.MaxValue}";
        labSkillPoint.Show(Points.NowValue, isSameHero);
        ShowRestoring();
    }

    protected override void OnCreate() => Every(1, FollowPoints);

    void Follow(SkillPlan plan)
    {
        // The question may be answered after the page has stopped working, and then nothing is
        // raised.
        if (!IsWorking) return;
        // The plan was made when the question opened, so each step is tested again and skipped if
        // it can no longer be taken. Null is passed because one refresh at the end serves all
        // steps.
        foreach (var raised in plan.Steps)
            if (raised.CanUpgrade) RaiseHere(raised, null);
        AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
        Client.EventMgr.SendEvent(EventEnum.Task_SkillLevelup, []);
        CharacterBoard.Refresh();
    }

    void RaiseHere(SkillInfo raised, Action<bool>? onDone)
    {
        // A skill not yet listed counts as 0, so the first raise stores 1 and the next 2. Each
        // simulated level must be counted here, or Commit would not send it.
        skillsUpgrade[raised] = skillsUpgrade.GetValueOrDefault(raised) + 1;
        raised.SimulateUpgrade(onDone);
    }

    void FollowPoints()
    {
        if (!IsWorking) return;
        // A changed number of points redraws the page, since it bears on which skills can rise.
        // Otherwise just the countdown is written.
        if (labSkillPoint.Value != Points.NowValue) Show(isSameHero: true);
        else ShowRestoring();
    }

    void ShowRestoring() => labRestore.Text = Points.IsRestoring ? NextPoint : "技能点已满";

    void ShowSkillDetail(SkillInfo info)
    {
        bool isActive = info.Data.Initiative;
        skillName.Text = info.Data.Name;
        skillType.Text = isActive ? "主动" : "被动";
        CDTime.Text = "冷却 " + (isActive ? info.CDTime.ToString("0.##", CultureInfo.InvariantCulture) + "s" : "无");
        skillDescript.Text = info.GetDescription();
        // The parent is switched, not the label alone, so what stands around the text disappears
        // with it.
        UnlockRating.Node.Parent!.Active = !info.Unlocked;
        if (info.UnlockRatingData is { } rating) UnlockRating.Text = $"{rating.ColoredName}{rating.ColoredSuffix}解锁";
        skillInitiative.SetGrey(WhyNotMain(info) is not null);
    }

    /// <summary>
    /// Returns the reason for the player, or null if the skill can become the main one. Already
    /// being the main skill counts as a reason too.
    /// </summary>
    string? WhyNotMain(SkillInfo info)
    {
        if (!Hero.IsUnlocked) return "请解锁该英雄";
        if (!info.Data.Initiative) return "被动技能自行生效，不能设为主技能";
        if (info.IsMainSkill) return "该技能已是主技能";
        return info.Unlocked ? null : "技能未解锁，不能设为主技能";
    }

    /// <summary>Tells the player why not.</summary>
    bool MayRaise(SkillInfo info)
    {
        // Only the default case returns true; each other way out ends in false. Running out of
        // points opens the offer to buy some, which also commits the waiting levels.
        if (!Hero.IsUnlocked) TextTip.Show("请解锁该英雄");
        else if (FeatureDoor.IsOpen(Client.Skill.GetUpgradeFunc()))
            switch (info.GetUpgradeState())
            {
                case SkillUpgradeState.Locked: TextTip.Show("该技能还未解锁，无法升级"); break;
                // Must come before the next case, which takes MaxLevel without a condition. A
                // complete skill is finished for good, while the others can go on once the hero's
                // level rises.
                case SkillUpgradeState.MaxLevel when info.IsComplete: TextTip.Show("该技能已达最大等级"); break;
                case SkillUpgradeState.MaxLevel or SkillUpgradeState.MaxLimit:
                    TextTip.Show($"该技能等级已达上限，请先升级英雄到<color=red>{info.HeroLevelForNext}</color>级");
                    break;
                case SkillUpgradeState.NoSkillPoint: BuySkillPoint(); break;
                case SkillUpgradeState.NoGold: GameUIInterface.ShowNoGoldTip(); break;
                default: return true;
            }
        return false;
    }

    static void Buy()
    {
        switch (Points.GetBuyState())
        {
            case SkillPointBuyState.WillOverflow: TextTip.Show(TooManyPoints); break; // one has come back meanwhile
            case SkillPointBuyState.NoGem: GameUIInterface.ShowNoGemTip(); break;
            default: Points.BuySkillPoint(CharacterBoard.Refresh); break;
        }
    }
}

/// <summary>A skill on the skill page, with what its next level costs.</summary>
public sealed class SingleSkill : Component
{
    public Picture sprIcon = null!;
    public Label labName = null!, labLv = null!;
    public CostRow labCoin = null!;
    public Button butAdd = null!;
    public Node isExclusive = null!, isMain = null!, skillChooseFlag = null!, goReady = null!;
    public TimedMotion LevelUpEffect = null!;

    public void Show(SkillInfo info, bool isChosen)
    {
        // The skill must belong to a hero; there is no fallback here.
        var hero = info.Hero!;
        sprIcon.Show(info.Data.Icon);
        sprIcon.Grey = !hero.IsUnlocked || !info.Unlocked;
        labName.Text = info.Data.Name;
        labLv.Text = info.Unlocked ? $"Lv.{info.Level}" : "未解锁";
        // The price is hidden for a locked skill and at MaxLevel. Lack of gold or points leaves it
        // visible.
        labCoin.SetShown(info.Unlocked && info.GetUpgradeState() != SkillUpgradeState.MaxLevel);
        labCoin.SetData(Client.Item.Gold, info.UpgradeGoldCost);
        butAdd.SetGrey(!SkillPage.CanRaise(info));
        goReady.Active = info.NotifyMark;
        // If any link is missing, the left side is null and matches no skill, so the mark stays
        // off.
        isExclusive.Active = hero.ExclusiveEquipInfo?.Data.ExclusiveSkillData?.ID == info.Data.ID;
        isMain.Active = info.IsMainSkill;
        skillChooseFlag.Active = isChosen;
    }
}
