namespace GameUI;

/// <summary>The world boss in its lair, sealed or not, with the way into the fight and all that there is to know before.</summary>
public sealed class WorldBossBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_WorldBoss, ["UI/Dialog/WorldBoss/WorldBossBoard"]) { SortIndex = 0 };

    public Label txtTitle = null!, labName = null!, labWords = null!, labTime = null!;
    public Button btnFight = null!;

    /// <summary>One for each opening of the day.</summary>
    public BossHour[] hours = [];

    /// <summary>What is there only while the seal is open.</summary>
    public Node goOpen = null!;

    /// <summary>The field that all screens of the world boss are about: the one that is fought in, or else the present or next.</summary>
    public static WorldBossInfo? ShowWorldBossInfo => Client.Game.MapInfo as WorldBossInfo ?? Client.WorldBoss.GetCurrentField();

    public static void Show() => Show(false);

    public static void Show(bool isAudio)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        if (!WorldBossDoors.CheckUnlocked()) return;
        LoadingCloud.Show("载入中...", static () =>
        {
            LoadingBar.IsLoaded = false; // the scene says when it stands
            GameUIInterface.LoadSceneAsync(UISceneName.SCENE_BOSSSHOW);
            ShowAtOnce();
            LoadingCloud.IsTweenEnd = true;
        });
    }

    /// <summary>Without its scene.</summary>
    public static void ShowAtOnce() => UI.Dialog.ShowUI<WorldBossBoard>(ThisInfo);

    public override void SetData()
    {
        txtTitle.Text = Client.WorldBoss.GetFunc()!.DisplayName;
        if (ShowWorldBossInfo is not { } info) return;
        labName.Text = info.Data.Boss.Name;
        labWords.Text = info.Data.Boss.Description;
        ShowTimes(info);
    }

    public void EnterWorldBossButton() => WorldBossDoors.Prepare();
    public void ShowProgress() => WorldBossDoors.Enter(WorldBossInfoBoard.Show);
    public void ShowRule() => WorldBossRuleDialog.Show();
    public void ShowRankingBoard() => WorldBossDoors.ShowRanking();
    public void ShowBuffList() => WorldBossBuffDialog.Show();
    public void ShowRewards() => WorldBossDoors.ShowRewards();

    protected override void OnCreate() => this.EachSecond(() => { if (ShowWorldBossInfo is { } info) ShowTimes(info); });

    void ShowTimes(WorldBossInfo info)
    {
        labTime.Text = WorldBossDoors.SealWords(info) + CommonUtil.GetDayOrTime(info.Countdown);
        goOpen.Active = info.IsOpening;
        btnFight.SetGrey(!info.IsOpening);
        hours.ShowEach([.. Client.WorldBoss.FieldsOn(info.OpenDate)], (hour, field) => hour.SetData(field, field == info));
    }
}

/// <summary>One opening of the day as a lantern: lit while it lasts, and out when it is over.</summary>
public sealed class BossHour : Component
{
    public Label labHours = null!, labState = null!;
    public Picture lantern = null!;
    public Node goLight = null!;

    public void SetData(WorldBossInfo field, bool isCurrent)
    {
        labHours.Text = $"{field.OpenHour:00}:{field.OpenMin:00}-{field.CloseHour:00}:{field.CloseMin:00}";
        labState.Text = field.IsOpening ? "进行中" : isCurrent ? "下一场" : "";
        lantern.SetGrey(!isCurrent);
        goLight.Active = field.IsOpening;
    }
}

/// <summary>In a scene: shows the seal for as long as it holds.</summary>
public sealed class WorldBossSealShow : Component
{
    public Node SealEffect = null!;

    /// <summary>What is there instead while it doesn't.</summary>
    public Node? Unsealed;

    protected override void OnFrame()
    {
        if (!Client.IsInited) return;
        SealEffect.Active = Client.WorldBoss.GetCurrentField() is not { IsOpening: true };
        Unsealed?.Active = !SealEffect.Active;
    }
}
