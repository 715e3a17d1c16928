namespace GameUI;

/// <summary>What each band of places wins, and what the player's own would bring now.</summary>
public sealed class WorldBossRewardTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_WorldBossRewardTip, [BackGround, "UI/Dialog/WorldBoss/WorldBossRewardTipDialog"]);

    BossInfo? field;

    public LoopListContent scrollContent = null!;
    public Picture sprBoss = null!;
    public Label labTip = null!, labNowReward = null!;
    public ArenaRewardItem[] tipReward = [];
    public ArenaRewardItem shareReward = null!;

    public static void Show() => UI.Dialog.ShowUI<WorldBossRewardTipDialog>(ThisInfo);

    /// <summary>For another boss than the world's.</summary>
    public static void Show(BossInfo field) => UI.Dialog.ShowUI<WorldBossRewardTipDialog>(ThisInfo, dialog => dialog.field = field);

    public override void SetData()
    {
        if ((field ?? WorldBossBoard.ShowWorldBossInfo) is not { } info) return;
        var bands = info.Data.RewardList;
        var mine = info.IsOpening ? info.GetNowReward() : null;
        sprBoss.Show(info.Data.Boss.Icon.Content);
        labTip.Text = mine is null ? "我的奖励" : $"第{info.Ranking}名 · Lv.{info.CurrentDamageLevel}";
        labNowReward.SetShown(mine is null);
        scrollContent.setData(mine?.Rewards.ConvertAll(reward => new ItemAmount(reward.Data, reward.GetAmount(info))) ?? []);
        tipReward.ShowEach(bands, (row, band) =>
            row.SetItemData(band.Rewards.ConvertAll(static first => new ItemAmount(first)), PlacesOf(band)));
        shareReward.SetShown(info is WorldBossInfo);
        if (info is WorldBossInfo world)
            shareReward.SetItemData([.. world.Data.ShareRewardList.SelectMany(static share => share.Rewards)], "参与即得");

        string PlacesOf(BossReward band)
        {
            int first = 1 + (bands.FindLast(better => better.Ranking < band.Ranking)?.Ranking ?? 0);
            return first < band.Ranking ? $"第{first}-{band.Ranking}名" : $"第{band.Ranking}名";
        }
    }
}

public sealed class WorldBossRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_WorldBossRule, [BackGround, "UI/Dialog/WorldBoss/WorldBossRuleDialog"]);

    protected override string FuncName => "WorldBoss";

    public static void Show() => UI.Dialog.ShowUI<WorldBossRuleDialog>(ThisInfo);
}

/// <summary>The seal has closed over a fight: how far the player has come, and the way back to the city.</summary>
public sealed class WorldBossEndDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_WorldBossEnd, [BackGroundNoClick, "UI/Dialog/WorldBoss/WorldBossEndDialog"]);

    static readonly EventEnum[] news =
    [
        EventEnum.Game_WorldBoss_Update, EventEnum.Game_WorldBoss_OnDamageChange, EventEnum.Game_WorldBoss_OnRankingChange,
        EventEnum.Game_GuildBoss_Update, EventEnum.Game_GuildBoss_OnDamageChange, EventEnum.Game_GuildBoss_OnRankingChange,
    ];

    public Label labTitle = null!, labDamage = null!, labRanking = null!, labLevel = null!, labWords = null!;

    public static void Show() => UI.Dialog.ShowUI<WorldBossEndDialog>(ThisInfo);

    public override void SetData()
    {
        if ((Client.Game.MapInfo as BossInfo ?? WorldBossBoard.ShowWorldBossInfo) is not { } info) return;
        string name = info.Data.Boss.Name;
        (labTitle.Text, labWords.Text) = info is GuildBossInfo
            ? ("影子已散", $"时辰到了，{name}晃了两晃，散了。")
            : ("封印已成", $"符贴回去了，{name}翻了个身，又睡了。");
        labDamage.Text = BossWords.Damage(info.MyDamage);
        labLevel.Text = $"Lv.{info.CurrentDamageLevel}";
        labRanking.Text = BossWords.Place(info.Ranking);
    }

    // The last damage is still on its way when it opens, and the place comes after that.
    protected override void OnCreate() => this.Hear(SetData, news);
}

/// <summary>Lies over the boss's entrance, names it at the end, and leads into the fight.</summary>
public sealed class WorldBossNameBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_BossName, ["UI/Dialog/WorldBoss/WorldBossNameBoard"]) { SortIndex = 0 };

    public Label nameText = null!;
    public Node latershowObject = null!;

    public static void Show(float timeDelay, string name) =>
        UI.Dialog.ShowUI<WorldBossNameBoard>(ThisInfo, board => board.SetName(timeDelay, name));

    public void SetName(float time, string bossName)
    {
        nameText.Text = bossName;
        After(time, () => latershowObject.Active = true);
    }

    // The seal may close before anybody presses, and what follows tells of it.
    protected override void OnStart() => Every(1, () => { if (Client.Game.MapInfo is BossInfo { IsOpening: false }) ButtonOK(); });

    /// <summary>The board of the fight takes its place.</summary>
    public void ButtonOK()
    {
        Game.BossSceneSelecter.SetBossCGReaded();
        if (Game.BossSceneSelecter.Ins is { } scene) scene.EnterGameScene();
        else CloseScreen();
        MainUICamera.instance.IgnoreLatePresses();
    }
}

/// <summary>How the screens of bosses write their numbers.</summary>
public static class BossWords
{
    public static string Damage(long damage) => damage.ToString("#,0", System.Globalization.CultureInfo.InvariantCulture);
    public static string Place(int ranking) => ranking < 1 ? "暂无" : LayoutParts.TextOf(ranking);
    public static string Percent(float share) => FormattableString.Invariant($"{share * 100:0.00}%");
}
