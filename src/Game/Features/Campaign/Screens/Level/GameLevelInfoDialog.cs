namespace GameUI;

/// <summary>The last look at a level before its battle: who waits there, what can be found, what it costs.</summary>
public sealed class GameLevelInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GameLevel_Info, [BackGroundNoClick, "UI/Dialog/Adventure/GameLevelInfoDialog"]);

    LevelOffer offer = null!;
    bool isUsedUp;

    public Label labLevelName = null!, labIntroduction = null!, labStengthNum = null!, perText = null!;
    public Label labLeftTimes = null!, labSweepNum = null!, labFoe = null!, labTrick = null!, labStarRule = null!;
    public Label labRule = null!, labRecord = null!;
    public Node goLeftTimes = null!, goBuyButton = null!, goSweep = null!, goOnce = null!, enemyPos = null!, dropItemPos = null!;
    public Node goStamina = null!, goStaminaHint = null!;
    public StarRow goStar = null!;
    public SweepButton[] sweepButton = [];
    public Button BtnContinue = null!;
    public Picture imgScenery = null!;
    public CharacterRotate foe = null!;

    /// <summary>What there is room for: metres of a figure, and units of an icon.</summary>
    public float tallestFoe = 2.6f, largestDrop = 76;

    /// <summary>The level that the player has chosen, for the preparation and for the way back from its battle.</summary>
    public static MapInfo? battleLevel { get => Kept.Level; set => Kept.Level = value; }

    /// <summary>
    /// Whether it opens the preparation by itself when it comes back: who has lost knows the level, and may want another team.
    /// </summary>
    public static bool LeadsOn { get => Kept.LeadsOn; set => Kept.LeadsOn = value; }

    public static GameLevelInfoDialog? instance => UI.Dialog.GetBaseUI<GameLevelInfoDialog>(ThisInfo.Type);

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Opens the level that is best swept, or tells what its stars ask for; who has won none yet sees the map.</summary>
    public static void Show()
    {
        if (Client.Campaign.GetLevelToSweep() is { } level) Show(level, true, -1);
        else AdventureWorldBoard.Show();
    }

    /// <param name="isQuick">Whether its chapter's map opens below it.</param>
    /// <param name="sortIndex">Below 0 it lies over what is open.</param>
    /// <param name="isFromItem">Whether it was opened from the sources of an item, so that the way back leads to the main screen.</param>
    public static void Show(MapInfo level, bool isQuick, int sortIndex, bool isFromItem = false)
    {
        if (isQuick && level is CampaignInfo { Data.Chapter: { } chapter } && !UI.Dialog.HasMenuType(UIType.Menu_AdventureLevel, true))
            AdventureLevelBoard.Show(chapter, true, false);
        battleLevel = level;
        UIInfo.GetItemPlace = isFromItem;
        UI.Dialog.ShowUI<GameLevelInfoDialog>(sortIndex < 0 ? ThisInfo : new(ThisInfo.Type, ThisInfo.ItemNames) { SortIndex = sortIndex });
    }

    public override void SetData()
    {
        isUsedUp = false;
        offer = LevelOffer.Of(battleLevel) ?? throw new InvalidOperationException($"{battleLevel} is no level that can be offered");
        labLevelName.Text = offer.Title;
        labIntroduction.Text = offer.Description;
        imgScenery.Image = offer.Scenery;
        labStengthNum.Text = $"x{offer.Stamina.Whole}";
        perText.Text = $"X {offer.Stamina.AtStart}";
        goStar.Value = offer.Stars;
        labStarRule.SetShown(offer.StarRule != "");
        labStarRule.Text = $"三星：{offer.StarRule}";
        goSweep.Active = offer.IsSweepable;
        goOnce.Active = battleLevel is CampaignInfo { Data.IsRepeat: false };
        ShowRule();
        goStamina.Active = goStaminaHint.Active = offer.Stamina.Whole > 0;
        ShowEnemies(offer.Enemies);
        ShowDrops(battleLevel!.Data.GetDisplayDropItems());
        UpdateSweepTicket();
        AskRecord();
        if (!LeadsOn) return;
        LeadsOn = false;
        UI.Dialog.AfterChange(() => offer.Challenge(isGuided: false));
    }

    public override void Renew()
    {
        ShowRule();
        UpdateSweepTicket();
        if (isUsedUp) UI.Dialog.AfterChange(CloseScreen);
        if (battleLevel is CampaignInfo { Data.Chapter: { } chapter }) Client.EventMgr.Send(new ChapterEntered(chapter));
    }

    /// <summary>Shows what is left of tickets and attempts, and whether the level can be fought now.</summary>
    public void UpdateSweepTicket()
    {
        foreach (var button in sweepButton) button.UpdateInfo(offer);
        BtnContinue.SetGrey(offer.IsSpent || offer.IsTooEarly);
        labSweepNum.Write(Client.Me.SweepTicket?.Amount ?? 0);
        goLeftTimes.Active = offer.Attempts is not null;
        goBuyButton.Active = offer.CanBuyAttempts;
        if (offer.Attempts is var (left, limit)) labLeftTimes.Text = $"{left}/{limit}";
    }

    /// <summary>After a sweep that has used the last attempt the dialog closes together with its result, unless it sells more.</summary>
    public void OnSwept()
    {
        UpdateSweepTicket();
        isUsedUp = offer is { IsSpent: true, SellsAttempts: false };
    }

    public void BuyCountButton() => offer.BuyAttempts(static () => instance?.UpdateSweepTicket());

    protected override void OnCreate() => this.Hear(UpdateSweepTicket, EventEnum.Player_StaminaChange);

    /// <summary>Names the fastest of all players as soon as the server has told; levels of the guild and trials have none.</summary>
    void AskRecord()
    {
        var level = battleLevel as CampaignInfo;
        ShowRecord(level);
        if (level is { IsGuild: false }) Client.Campaign.GetChapterRecord([level.Data.MapID], isDone =>
        {
            if (isDone && !IsDestroyed && battleLevel == level) ShowRecord(level);
        });
    }

    void ShowRecord(CampaignInfo? level)
    {
        var record = level?.CampaignRecordInfo;
        labRecord.SetShown(record is not null);
        if (record is not null) labRecord.Text = $"最快纪录：{Label.Escape(record.Nickname)}　{CommonUtil.GetFormatTime(record.Time / 1000f)}";
    }

    /// <summary>What holds in this level alone, or first of all who is let in.</summary>
    void ShowRule()
    {
        labRule.Text = offer.IsTooEarly ? $"玩家达到{offer.EnterLevel}级后可以挑战。" : LevelPlayBoard.InLines(battleLevel!.Data.Rule);
        labRule.SetShown(labRule.Text != "");
    }

    void ShowEnemies(List<EnemyDef> enemies)
    {
        enemyPos.DestroyChildren();
        foreach (var enemy in enemies)
            UI.LoadMenuAsSceneObject(enemyPos, ListItemName.EnemyItemIcon)!.Get<EnemyItemIcon>()!.SetData(enemy);
        if (offer.Foremost is not { } foremost) return;
        labFoe.Text = foremost.HeroData.Name;
        labTrick.Text = foremost.IsBoss ? foremost.MakeHeroInfo(battleLevel!.Data.SkillFactor).Trick : "";
        labTrick.SetShown(labTrick.Text != "");
        foe.ShowSingleHero(foremost.HeroData);
        foe.ShrinkTo(tallestFoe);
    }

    /// <summary>Many are smaller, and stay in one row.</summary>
    void ShowDrops(List<ItemData> drops)
    {
        var row = dropItemPos.Get<Grid>()!;
        row.Cell = new(Math.Min(largestDrop, dropItemPos.Rect!.SizeDelta.X / Math.Max(drops.Count, 1) - row.Gap.X));
        dropItemPos.DestroyChildren();
        foreach (var item in drops) DropItemIcon.Make(dropItemPos, item, 0);
    }

    sealed class Memory
    {
        public MapInfo? Level;
        public bool LeadsOn;
    }
}

/// <summary>Leads from the chosen level to its preparation.</summary>
public sealed class StartFightingButton : Component
{
    /// <param name="isGuided">Whether the guide for new players presses, for whom the level's checks are passed over.</param>
    public void Press(bool isGuided)
    {
        if (LevelOffer.Of(GameLevelInfoDialog.battleLevel) is { } offer) offer.Challenge(isGuided);
        else TextTip.Show(GameLevelInfoDialog.battleLevel is null ? "当前无副本信息" : "未知副本信息");
    }
}
