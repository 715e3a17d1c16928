/*
 * Shows the guild's boss in one of two modes, chosen anew on each frame: an open field with its
 * life, level and the player's standing, or the offer to buy the boss on show. Show lets only
 * guild members in, after a refresh; SetData then picks the boss and asks for the leaders. The
 * shown field ties the parts together: ShowBoss sets it, and buying, leafing and the rewards read
 * it. A timer repeats the look, so that what other members do appears without reopening.
 */
namespace GameUI;

/// <summary>The guild's boss: the way into its room while it is up, and otherwise the choice of the next one.</summary>
public sealed class GuildBossBoard : DialogUI
{
    const float LookSeconds = 10, TallestFigure = 2.45f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_GuildBoss, [MenuBackground, "UI/Dialog/Guild/GuildBossBoard"]) { SortIndex = 0 };

    /// <summary>
    /// Null until the first ShowBoss, so SetData has to come before whatever reads it, such as
    /// ShowOffer on a frame without a field.
    /// </summary>
    GuildBossData shown = null!;

    public Label labTitle = null!, labBossName = null!, labWords = null!, labState = null!, labTime = null!, labLevel = null!;
    public Label labMyDamage = null!, labMyRank = null!, labMyTimes = null!, labBest = null!, labPrestige = null!, labCost = null!;
    public Node goOpen = null!, goClosed = null!, goNobody = null!;
    public Button btnBuy = null!;
    public ProgressBar bar = null!;
    public CharacterRotate figure = null!;
    public LoopListContent rankList = null!;

    static ModGuildBoss Bosses => Client.GuildBoss;
    /// <summary>
    /// Null also for a field that exists but is closed. It is worked out at each use, so a method
    /// that needs the same field twice keeps it in a local.
    /// </summary>
    static GuildBossInfo? OpenField => Bosses.GetCurrentField() is { IsOpening: true } open ? open : null;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Bosses.GetFunc())) return;
        if (Client.Me.Guild is null) GuildBoard.Show();
        else Bosses.Refresh(static isDone => { if (isDone) UI.Dialog.ShowUI<GuildBossBoard>(ThisInfo); });
    }

    public override void SetData()
    {
        labTitle.Text = Bosses.GetFunc()!.DisplayName;
        // An open field wins over the player's choice, and that choice outlives a repeated
        // SetData. Only before any boss was shown does it fall back to the closed field's boss or
        // the first of the list, which must not be empty.
        ShowBoss(OpenField?.Data ?? shown ?? Bosses.GetCurrentField()?.Data ?? Bosses.GetGuildBossDataList()[0]);
        Look();
    }

    public void ShowNextBoss()
    {
        var all = Bosses.GetGuildBossDataList();
        // Wraps around: of 3 bosses, index 2 gives (2 + 1) % 3 = 0. A boss that isn't in the list
        // has index -1 and so leads to the first.
        ShowBoss(all[(all.IndexOf(shown) + 1) % all.Count]);
    }

    public void Buy()
    {
        // The wait and the lack of prestige have their own words and are tested first; the other
        // states are left to GuildCallBackMsg. Nothing is bought before the player confirms the
        // price.
        if (Bosses.TimeBeforeBuy > 0) TextTip.Show("今天已经召唤过了，明天再来");
        else if (Bosses.BuyBossState == GuildOperationState.NeedPrestige) TextTip.Show("帮会声望不足");
        else if (GuildCallBackMsg.Passes(Bosses.BuyBossState))
            NoticeTip.Show(NoticeTipData.Price($"是否花费{Bosses.BuyBossCost}点帮会声望召唤{shown.Boss.Name}？",
                () => Bosses.BuyBossField(shown.MapID, OnBought)));
    }

    public void Challenge()
    {
        // The field is kept from the tap on, so the preparation is for the one that was entered,
        // even if OpenField has changed when the answer comes.
        if (OpenField is { } field) field.Enter(isIn => { if (isIn) FightPrepareBoard.Show(new GuildBossPreparation(field)); });
    }

    /// <summary>
    /// Without an open field, one is made from the boss on show, so that its rewards can be seen
    /// before it is called.
    /// </summary>
    public void ShowRewards() => WorldBossRewardTipDialog.Show(OpenField ?? new GuildBossInfo(shown));
    public void ShowBuffList() => WorldBossBuffDialog.Show();
    public void ShowRule() => GuildBossRuleDialog.Show();

    protected override void OnStart() => Every(LookSeconds, () => ModDataPack.Unasked(LookAgain));

    protected override void OnFrame()
    {
        var field = OpenField;
        goOpen.Active = field is not null;
        goClosed.Active = field is null;
        long seconds = field?.TimeBeforeClose ?? Bosses.TimeBeforeBuy;
        labState.Text = field is not null ? "距离影子散去" : seconds > 0 ? "距离下次召唤" : "灯已点好";
        labTime.Text = seconds > 0 ? CommonUtil.GetDayOrTime(seconds) : "可召唤";
        if (field is null) ShowOffer();
        else ShowField(field);
    }

    // After a refusal too: another officer may have been quicker.
    void OnBought(GuildOperationState _) => Bosses.GetState(isDone => { if (isDone && !IsDestroyed) SetData(); });

    void ShowBoss(GuildBossData boss)
    {
        shown = boss;
        labBossName.Text = boss.Boss.Name;
        labWords.Text = boss.Boss.Description;
        figure.ShowSingleHero(boss.Boss);
        figure.ShrinkTo(TallestFigure);
    }

    void ShowOffer()
    {
        labBest.Text = BossWords.Damage(shown.HistoryDamage);
        labCost.Text = $"{Bosses.BuyBossCost}";
        labPrestige.Text = BossWords.Damage(Client.Me.Guild?.Prestige ?? 0);
        btnBuy.SetGrey(!Bosses.CanBuyBoss);
    }

    void ShowField(GuildBossInfo field)
    {
        bar.Value = field.LifeLeft;
        labLevel.Text = $"Lv {field.CurrentDamageLevel}";
        labMyDamage.Text = BossWords.Damage(field.MyDamage);
        labMyRank.Text = BossWords.Place(field.Ranking);
        labMyTimes.Write(field.PlayedTimes);
    }

    // Another officer may have called a boss, the end of a round have brought a new record, and others have earned the guild renown.
    void LookAgain()
    {
        if (Client.Me.Guild is null || State == StateEnum.Pause) return;
        Client.Guild.Refresh();
        if (OpenField is not null) Look();
        else Bosses.Watch(isDone =>
        {
            // The board may have been closed while the answer was under way. A field that has just
            // opened replaces the boss the player had leafed to; otherwise their choice stays.
            if (!isDone || IsDestroyed) return;
            if (OpenField is { } field) ShowBoss(field.Data);
            Look();
        });
    }

    // Once the field is entered, each look at the leaders brings its news as well.
    void Look()
    {
        if (Client.Me.Guild is null || State == StateEnum.Pause) return;
        // Nothing waits for the entry: the leaders are asked for at once, whether it succeeds or
        // not.
        if (OpenField is { IsEnter: false } field) field.Enter(null);
        Bosses.GetLeaderBoard((isThere, leaders) =>
        {
            if (!isThere || IsDestroyed) return;
            goNobody.Active = leaders.Count == 0;
            rankList.Refill(leaders, popsUp: true);
        });
    }
}

public sealed class GuildBossPreparation(GuildBossInfo called) : BossPreparation
{
    protected override BossInfo Field => called;
}

public sealed class GuildBossRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildBossRule, [BackGround, "UI/Dialog/Guild/GuildBossRuleDialog"]);

    protected override string FuncName => "GuildBoss";

    public static void Show() => UI.Dialog.ShowUI<GuildBossRuleDialog>(ThisInfo);
}
