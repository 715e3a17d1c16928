namespace GameUI;

/// <summary>The player's guild: its hall and members, and the doors to all that it does.</summary>
public sealed class GuildBoard : DialogUI
{
    const float LookSeconds = 10;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_GuildBoard, [MenuBackground, "UI/Dialog/Guild/GuildBoard"])
        {
            SortIndex = 0, IsOnCloseClear = true,
        };

    /// <summary>After these the guild has other members, others have its posts, or it was fetched anew.</summary>
    internal static readonly EventEnum[] News =
    [
        EventEnum.Guild_OnChange, EventEnum.Guild_OnMemberAccept, EventEnum.Guild_OnMemberEnter, EventEnum.Guild_OnMemberLeave,
        EventEnum.Guild_OnMemberKickout, EventEnum.Guild_OnMasterChange, EventEnum.Guild_OnApplyMaster, EventEnum.Guild_OnDutyChange,
        EventEnum.Guild_OnInitInfo,
    ];

    bool isAsking; // whether there still is a guild; the answer leads on then, not the news of it

    public Label txtTitle = null!, txtActivity = null!;
    public GuildSign sign = null!;
    public GuildHall hall = null!;
    public CommonRedPoint fightDot = null!;
    public LoopListContent scrollContent = null!;
    public ProgressBar proActivity = null!;
    public Picture sprActivityStage = null!;
    public CommonRedPoint redPoint = null!, activityRedPoint = null!, bossRedPoint = null!;
    public Node raidDot = null!;

    /// <summary>The stars of the activity's stage.</summary>
    public StarRow guildLevel = null!;

    public static void Show() => Show(false);

    /// <summary>Fetches the player's guild first; who has none comes to the gate.</summary>
    public static void Show(bool isAudio)
    {
        if (UI.Dialog.CurrentStack.Top is UIType.Dialog_Mounts or UIType.Dialog_PetInfo) UI.Dialog.CloseUI();
        if (FeatureDoor.IsOpen(Client.Guild.GetFunc(), isAudio)) ShowInPlaceOf(null);
    }

    /// <summary>The same from a screen to which there is no way back.</summary>
    public static void ShowInPlaceOf(DialogUI? screen) => Client.Guild.GetMyGuildInfo(state =>
    {
        if (!GuildCallBackMsg.Passes(state)) return;
        if (screen is { IsDestroyed: false }) screen.CloseScreen();
        if (Client.Me.Guild is null) GuildDialogs.Show();
        else if (UI.Dialog.CurrentStack.Menu == UIType.Dialog_GuildBoard) UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_GuildBoard));
        else UI.Dialog.ShowUI<GuildBoard>(ThisInfo);
    });

    /// <summary>Closes all screens of a guild that the player has lost.</summary>
    public static void LeaveForCity() => LeaveForCity(null);

    /// <summary>The levels of activity make two stages, each with its stars from the first.</summary>
    public static (int Stage, int Stars) StageOf(int level, int levels)
    {
        int half = Math.Max(1, levels / 2);
        return (level < half ? 1 : 2, level < 1 ? 0 : (level - 1) % half + 1);
    }

    public override void SetData()
    {
        if (Client.Me.Guild is not { } guild) return; // the way back leads to the gate
        Fill(guild);
        LookForChests();
    }

    public override void ResumeUI()
    {
        base.ResumeUI();
        UpdateGuildData();
    }

    /// <summary>Fetches the guild anew; who has lost it meanwhile comes to the gate.</summary>
    public void UpdateGuildData()
    {
        isAsking = true;
        Client.Guild.GetMyGuildInfo(state =>
        {
            isAsking = false;
            GuildCallBackMsg.ShowCallBack(state);
            if (IsWorking && Client.Me.Guild is null) LeaveForCity(GuildDialogs.Show);
        });
        LookForChests();
    }

    public void BtnShowRule() => GuildRuleDialog.Show();
    public void BtnShowPray() => GuildPrayDialog.Show();
    public void ButtonOpenStore() => StoreBoard.Show(ShopType.Guild, false);
    public void BtnShowRaid() => AdventureLevelBoard.Show(CampaignType.Guild, false);
    public void BtnShowBoss() => GuildBossBoard.Show();
    public void BtnShowAcrossFight() => GuildAcrossBoard.Show();
    public void BtnShowActivityRule() => GuildActivityRuleDialog.Show();
    public void BtnShowGuildTask() => GuildTaskDialog.Show();
    public void BtnShowActivity() => GuildActivityDialog.Show();

    protected override void OnCreate() => this.Hear(OnNews, News);

    // Nobody tells of blessings, notices and settings. The pages that lie over the hall hear of them in this way as well.
    protected override void OnStart() => Every(LookSeconds, static () => ModDataPack.Unasked(Client.Guild.Refresh));

    protected override void OnEnable()
    {
        Client.EventMgr.SendEvent(EventEnum.Task_JoinCreateGuild, []);
        redPoint.SetData(Client.GuildTask.NotifyMark);
        activityRedPoint.SetData(Client.GuildActivity.NotifyMark);
        bossRedPoint.SetData(Client.GuildBoss.NotifyMark);
    }

    static void LeaveForCity(Action? next) => DialogCloseWithCloudButton.ReturnToCity(null, false, () =>
    {
        UI.Dialog.UIBackTo();
        next?.Invoke();
    });

    // Any member may have beaten a boss of the guild's campaign meanwhile.
    void LookForChests()
    {
        if (Client.FuncMgr.GetFunc("Campaign.Guild") is not { Unlocked: true }) return;
        ModDataPack.Unasked(() => Client.Campaign.GetTeamCampaignProgress(_ =>
        {
            if (!IsDestroyed) raidDot.Active = Client.Campaign.IsTeamChestWaiting;
        }));
    }

    // However the player has lost the guild, its board closes with all that lies over it.
    void OnNews()
    {
        if (Client.Me.Guild is { } guild) Fill(guild);
        else if (!isAsking) LeaveForCity();
    }

    void Fill(GuildInfo guild)
    {
        txtTitle.Text = GuildToasts.Guild;
        sign.Show(guild);
        hall.Show(guild);
        fightDot.SetData(Client.Guild.AcrossFightNotifyMark);
        var activity = guild.ActivityLevel;
        var (stage, stars) = StageOf(activity, activity.MaxLevel);
        proActivity.Value = activity.Progress;
        txtActivity.Text = GuildSign.ExpOf(activity);
        guildLevel.Value = stars;
        sprActivityStage.Show(OrvPlugin.UI.AtlasManager.UIAtlasName, $"Icon_GuildActivityStage_0{stage}");
        scrollContent.Refill(guild.GetMemberList(), popsUp: true);
    }
}

/// <summary>
/// Leads whoever has lost the guild home from menus such as its shop, below which the board sleeps. A battle is fought to its end first.
/// </summary>
public sealed class GuildLoss : UIListener
{
    public override void Register() => On(EventEnum.Guild_OnChange, static () =>
    {
        bool isSleeping = UI.Dialog.HasMenuType(UIType.Dialog_GuildBoard, false);
        if (Client.Me.Guild is null && isSleeping && Client.Game.MapInfo is null) GuildBoard.LeaveForCity();
    });
}

/// <summary>The guild's yard, which gains an ornament with its levels, and the first three members in it.</summary>
public sealed class GuildHall : Component
{
    public RankingPodium leaders = null!;

    public void Show(GuildInfo guild)
    {
        leaders.Show(guild.GetMemberList());
        foreach (var ornament in leaders.view.Stage.characterPos.Find("Ornaments")!.Children)
            ornament.Active = guild.Level >= int.Parse(ornament.Name["Level".Length..]);
    }
}

public sealed class GuildRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildRule, [BackGround, "UI/Dialog/Guild/GuildRuleDialog"]);

    protected override string FuncName => "Guild";

    public static void Show() => UI.Dialog.ShowUI<GuildRuleDialog>(ThisInfo);
}

/// <summary>Sends the player to the guilds' keeper in the city.</summary>
public sealed class GuildName : MainEntry
{
    protected override NotifyMark? Notify => Client.Guild.NotifyMark;

    public override SystemFunc? GetSystemFunc() => Client.Guild.GetFunc();
    public override void Show() => Game.UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Guild);
}
