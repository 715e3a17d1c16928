/*
 * Opens a hero's mantras and lets the player switch pages, choose a skill and raise it with soul
 * stones. SetData opens the first toggle's page through OnClickMantra, which loads or reuses a
 * page, hands it the hero's mantra and calls Refresh. Refresh redraws everything from
 * CurrentMantraPage, so a page must be set before it runs. A chosen icon comes back through the
 * page, which calls Refresh again; the skill button then leads into UpgradeBuff.
 */
namespace GameUI;

/// <summary>A hero's mantras, each on a page of its own with the skills that it teaches.</summary>
public sealed class MantraDialog : DialogUI
{
    const string PageFolder = "UI/Dialog/Mantra/MantraPages/";

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_Mantra, [BackGroundNoClick, "UI/Dialog/Mantra/MantraDialog"]) { IsOnCloseClear = true };

    /// <summary>
    /// Pages already loaded, by mantra number, so that each is loaded only once for this dialog.
    /// </summary>
    readonly Dictionary<int, MantraBuffPage> MantraPages = [];
    HeroInfo HeroInfo = null!;
    MantraBuffPage CurrentMantraPage = null!;

    public MantraToggleIcon[] MantraIcon = [];
    public Label[] buffLines = [];

    /// <summary>What each skill will bring, until it is learned.</summary>
    public Label[] buffPromises = [];

    public Picture[] buffLocks = [];
    public Label labHeading = null!, labName = null!, labDescription = null!, labNeed = null!;
    public SoulStoneStock stones = null!;
    public Button btnMantra = null!, btnBuff = null!;
    public Node pageParent = null!, goNeed = null!;

    public static void Show(HeroInfo hero) => UI.Dialog.ShowUI<MantraDialog>(ThisInfo, dialog => dialog.HeroInfo = hero);

    public override void SetData()
    {
        HeroInfo ??= CharacterBoard.ShowHeroInfo; // made anew, as after a battle for soul stones
        stones.SetData(HeroInfo.Data);
        OnClickMantra(MantraIcon[0].Id);
    }

    public override void Renew() => Refresh();

    /// <summary>
    /// A page is loaded from the folder by its number, so mantra 3 needs
    /// "UI/Dialog/Mantra/MantraPages/3". SetInfo drops the chosen skill, so coming back to a page
    /// starts without one, and it must run before Refresh, which reads the page's Info.
    /// </summary>
    public void OnClickMantra(int id)
    {
        CurrentMantraPage.SetShown(false);
        if (!MantraPages.TryGetValue(id, out var page))
            MantraPages.Add(id, page = UI.LoadSceneObject(pageParent, PageFolder + id)!.Get<MantraBuffPage>()!);
        CurrentMantraPage = page;
        page.SetShown(true);
        page.SetInfo(HeroInfo.Mantras[id]);
        Refresh();
    }

    public void Refresh()
    {
        var mantra = CurrentMantraPage.Info;
        foreach (var toggle in MantraIcon) toggle.SetData(HeroInfo.Mantras[toggle.Id], toggle.Id == mantra.Data.ID);
        CurrentMantraPage.Refresh();
        RefreshBuffDes(mantra);
        goNeed.Active = Chosen is { IsMaxLevel: false };
        // Without a choice the button greys only when no skill of the mantra can go higher for
        // now. Grey is just a look here: the press still reaches UpgradeBuff, which tells the
        // reason.
        btnBuff.SetGrey(Chosen is { } chosen ? IsAtLimit(chosen) : mantra.Buffs.Values.All(IsAtLimit));
        labNeed.Text = $"x{Chosen?.UpgradeNeedStone}";
    }

    public void BtnUpgradeMantra()
    {
        if (CurrentMantraPage.Info.IsMaxLevel) TextTip.Show("当前真言已满级");
        else MantraLvUpDialog.Show(CurrentMantraPage.Info);
    }

    public void BtnUpgradeBuff()
    {
        if (CurrentMantraPage.CurrentMantraIcon is { } icon) UpgradeBuff(icon, isUseCommonStone: false);
        else TextTip.Show("请选择要升级的属性");
    }

    public void BtnShowRule() => MantraRuleDialog.Show();

    MantraBuffInfo? Chosen => CurrentMantraPage.CurrentMantraIcon?.Info;

    /// <summary>
    /// Asks as if common stones were allowed and looks only at the two level limits, so a lack of
    /// stones or a locked skill doesn't count as a limit.
    /// </summary>
    static bool IsAtLimit(MantraBuffInfo buff) =>
        buff.GetUpgradeState(useCommonStone: true) is MantraBuffUpgradeState.AlreadyMaxLevel or MantraBuffUpgradeState.NeedMantraLevel;

    void RefreshBuffDes(MantraInfo mantra)
    {
        labHeading.Text = $"真言 : {mantra.Data.Name}" + (mantra.Unlocked ? $" Lv.{mantra.Level}" : " （未参悟）");
        labName.Text = mantra.Data.Name;
        labDescription.Text = mantra.Data.Description;
        btnMantra.SetGrey(mantra.IsMaxLevel);
        buffLines.ShowEach(mantra.Buffs.Values, Describe);
        // A new BuffInfo made from the skill's data alone describes the skill apart from the
        // hero's own progress; a learned skill gets an empty text, as Describe already shows its
        // effect.
        buffPromises.ShowEach(mantra.Buffs.Values, static (promise, buff) =>
            promise.Text = buff.Unlocked ? "" : new BuffInfo(buff.BuffInfo.Data).GetDescription());
        buffLocks.ShowEach(mantra.Buffs.Values, static (padlock, buff) => padlock.Enabled = !buff.Unlocked);
    }

    void Describe(Label line, MantraBuffInfo buff)
    {
        var skill = buff.BuffInfo;
        string text = skill.Data.Name + (HeroInfo.Data.IsIdle(skill) ? HeroData.IdleNote : "")
            + (buff.Unlocked ? $" Lv.{skill.Level} : {skill.GetDescription()}" : "");
        // The chosen line is set two sizes larger and in green: a label of size 20 gets
        // "<size=22>".
        line.Text = buff == Chosen ? $"<size={line.Size + 2}>{UIData.StrColorDarkGreen}{text}{UIData.StrColorEnd}</size>" : text;
    }

    void UpgradeBuff(MantraBuffIcon icon, bool isUseCommonStone)
    {
        var skill = icon.Info.BuffInfo;
        // Tells whether even common stones wouldn't be enough. This splits LessSoulStone in two: a
        // plain refusal, or the offer to pay with common stones.
        bool areTooFew = icon.Info.GetUpgradeState(useCommonStone: true) == MantraBuffUpgradeState.LessSoulStone;
        switch (icon.Info.GetUpgradeState(isUseCommonStone))
        {
            case MantraBuffUpgradeState.Locked: TextTip.Show("需要先解锁英雄"); break;
            case MantraBuffUpgradeState.AlreadyMaxLevel: TextTip.Show("已经到达最大等级"); break;
            case MantraBuffUpgradeState.NeedMantraLevel: TextTip.Show("无法升级属性点，请参悟真言并破境"); break;
            case MantraBuffUpgradeState.LessSoulStone when areTooFew: TextTip.Show("英雄精魄或本源精魄不足"); break;
            case MantraBuffUpgradeState.LessSoulStone:
                // Agreeing runs the method again with common stones allowed. That second run can't
                // ask again, since its state and areTooFew then come from the same question.
                NoticeTip.Show(NoticeTipData.Price("相关英雄精魄不足，是否使用本源精魄？", () => UpgradeBuff(icon, isUseCommonStone: true)));
                break;
            default: IdleGrowth.Warn(HeroInfo, skill.Data.Name, HeroInfo.Data.IsIdle(skill), Pay); break;
        }

        void Pay() => icon.Info.Upgrade(isUseCommonStone, Answer);

        void Answer(bool isDone)
        {
            // The answer may come after the dialog is closed, when its icons and labels must no
            // longer be touched.
            if (!isDone || IsDestroyed) return;
            icon.LevelUp();
            Refresh();
        }
    }
}

public sealed class MantraRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MantraRule, [BackGround, "UI/Dialog/Mantra/MantraRuleDialog"]);

    /// <summary>
    /// The same name by which ModMantra.GetFunc finds the feature.
    /// </summary>
    protected override string FuncName => "Hero.Mantra";

    public static void Show() => UI.Dialog.ShowUI<MantraRuleDialog>(ThisInfo);
}
