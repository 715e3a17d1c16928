namespace GameUI;

/// <summary>
/// The meridians of a rank as stars on a body. Stones go in one by one without a request; the server hears of them when the page lets go.
/// </summary>
public sealed class MeridianPage : HeroPage
{
    const string PressedColor = "82B90EFF";

    MeridianInfo? meridianInfo;
    int curMeridianPage; // the rank that is shown
    bool looksBack; // the player has turned to an earlier rank
    bool isTipFirst = true;
    string[] attrItems = [];
    (int Level, int Stones) drawn;

    public MeridianChart chart = null!;
    public SmoothBar total = null!;
    public Label labTotal = null!, labRank = null!;
    public SoulStoneStock stones = null!;
    public UpgradeBtn upgradeBtn = null!;
    public LockLayout lockLayout = null!;
    public Node goLeft = null!, goRight = null!, goReady = null!, goHold = null!;

    /// <summary>The columns of the text beside the chart; each has a line for each point.</summary>
    public Label[] attrDescItems = [];

    public void MeridianLeftSelect() => SelectMeridian(curMeridianPage - 1);
    public void MeridianRightSelect() => SelectMeridian(curMeridianPage + 1);
    public void ShowTip() => MeridianRuleDialog.Show();

    /// <summary>Puts one stone in. Common stones are precious, so the first of them is asked for.</summary>
    public void UpgradeMeridian()
    {
        if (!needTip)
        {
            meridianInfo!.SimulatePutStone(OnStone);
            return;
        }
        upgradeBtn.CancelCallFunc();
        NoticeTip.Show(NoticeTipData.Price("相关英雄精魄不足，是否使用本源精魄？", () =>
        {
            isTipFirst = false;
            if (IsWorking) UpgradeMeridian();
        }));
    }

    public void UpgradeRank()
    {
        var hero = Hero;
        NoticeTip.Show(NoticeTipData.Price($"经脉已注满\n是否花费{hero.Rank.UpgradeGoldCost}金币升星？", () => HeroDevelopButton.Raise(hero)));
    }

    public override void Commit()
    {
        isTipFirst = true;
        meridianInfo?.PutStone(null);
    }

    /// <summary>Marks what a point adds, for as long as it is held down.</summary>
    public void OnPointItemDown(int index) =>
        ShowDescriptions(column => string.Join('\n', column.Split('\n').Select((line, place) => place == index ? Mark(line) : line)));

    public void OnPointItemUp() => ShowDescriptions(static column => column);

    protected override void Show(bool isSameHero)
    {
        Commit();
        meridianInfo = Hero.Meridian;
        stones.SetData(Hero.Data);
        SelectMeridian(isSameHero && looksBack ? curMeridianPage : meridianInfo!.ShownRank);
    }

    // Stones that the server refuses come back at any time.
    protected override void OnFrame()
    {
        if (meridianInfo is not null && drawn != Filling) CharacterBoard.Refresh();
    }

    protected override void OnDisable() => looksBack = false; // who comes again wants to go on

    bool needTip => isTipFirst && Hero.NowSoulStone == 0 && meridianInfo!.CommSoulStoneAmount != 0;
    (int Level, int Stones) Filling => (meridianInfo!.MeridianLevel, meridianInfo.StoneInNextLevel);

    void SelectMeridian(int page)
    {
        Commit();
        curMeridianPage = Math.Clamp(page, 1, meridianInfo!.ShownRank);
        labRank.Text = $"{CommonUtil.GetChineseNum(curMeridianPage)}星经脉";
        looksBack = curMeridianPage < meridianInfo!.ShownRank;
        goLeft.Active = curMeridianPage > 1;
        goRight.Active = looksBack;
        chart.SetData(Client.Meridian.GetMeridianItems(curMeridianPage));
        ShowProgress(run: false);
    }

    void OnStone(bool isPut)
    {
        if (!isPut)
        {
            upgradeBtn.CancelCallFunc();
            TextTip.Show("灵魂石不足");
            return;
        }
        ShowProgress(run: true);
        if (meridianInfo!.NowUpgrade) CelebratePoint();
        Client.EventMgr.SendEvent(EventEnum.Task_MeridianUp, []);
    }

    void CelebratePoint()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
        Figure.ShowEffect("effects/Growing");
        Hero.CalcProperty();
        CharacterBoard.instance!.DataUpdate(true);
    }

    void ShowProgress(bool run)
    {
        var points = chart.Points;
        bool isFinished = curMeridianPage < Hero.Rank, isReady = !isFinished && meridianInfo!.UpgradeState;
        drawn = Filling;
        var (level, inNext) = isFinished ? (points.Count, 0) : drawn;
        int levelStoneCount = points.Sum(static point => point.UpgradeStone);
        int curUseStone = points.Take(level).Sum(static point => point.UpgradeStone) + inNext;
        chart.Fill(level, inNext, run);
        total.SetSliderProcess((float)curUseStone / levelStoneCount, run);
        labTotal.Text = isFinished ? "满级" : $"{curUseStone}/{levelStoneCount}";
        attrItems = MeridianAttrInfo.GetMeridianAttrAllDescription(Hero.Data.MeridianID, level, curMeridianPage, attrDescItems.Length,
            MeridianAttrInfo.attrColor1, MeridianAttrInfo.attrColor2) ?? [];
        OnPointItemUp();
        lockLayout.SetLayout(level, points.Count);
        upgradeBtn.IsPast = isFinished;
        if (!isReady && Hero.NowSoulStone + meridianInfo!.CommSoulStoneAmount == 0) upgradeBtn.button.SetGrey(true); // a press says why
        upgradeBtn.upgradeText.Text = isReady ? "升 星" : "升 级";
        goReady.Active = isReady;
        goHold.Active = !isReady && !isFinished;
    }

    static string Mark(string line) =>
        UIData.ColorText(line.Replace($"<color=#{MeridianAttrInfo.attrColor1}>", "").Replace(UIData.StrColorEnd, ""), PressedColor);

    void ShowDescriptions(Func<string, string> dress) => attrDescItems.ShowEach(attrItems, (label, column) => label.Text = dress(column));
}

/// <summary>A padlock beside each line of a text that isn't reached yet.</summary>
public sealed class LockLayout : Component
{
    public void SetLayout(int reached, int lines)
    {
        for (int i = 0; i < Node.Children.Count; i++) Node.Children[i].Get<Picture>()!.Enabled = i >= reached && i < lines;
    }
}

public sealed class MeridianRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MeridianRule, [BackGround, "UI/Dialog/Character/MeridianRuleDialog"]);

    protected override string FuncName => "Hero.UpgradeMeridian";

    public static void Show() => UI.Dialog.ShowUI<MeridianRuleDialog>(ThisInfo);
}
