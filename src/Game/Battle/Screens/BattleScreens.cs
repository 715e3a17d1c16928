/*
 * Maps a battle's mode to the actions that open its boards and to a function that says where the
 * player lands afterwards. Of picks the record; its caller runs Play, Victory, Defeat or TimeUp,
 * and passes a UIBackType to WayBack. Modes state only what differs from the property defaults,
 * partly by copying a shared record with "with". The ways back are functions, so that guild
 * membership and open menus are read when the player leaves, not when the table is built.
 */
namespace GameUI;

/// <summary>The screens of one mode's battles, and the way back from them.</summary>
public sealed record BattleScreens
{
    static readonly BattleScreens usual = new();
    static readonly BattleScreens duel = new() { Play = ArenaPlayBoard.Show, Victory = ArenaVictoryBoard.Show };
    static readonly BattleScreens boss = new() { Play = PlayBossMusic, TimeUp = WorldBossEndDialog.Show }; // its scene opens the board
    static readonly BattleScreens raid = new()
    {
        Victory = RaidVictoryBoard.show, Defeat = RaidVictoryBoard.show, WayBack = InGuild(FromCampaign),
    };

    /// <summary>
    /// Static fields are set in the order they are written, so duel and boss must stand above this
    /// table, which copies them while it is built; below it they would still be null here.
    /// </summary>
    static readonly Dictionary<GameMode, BattleScreens> byMode = new()
    {
        [GameMode.Campaign] = new() { WayBack = FromCampaign },
        [GameMode.TaskCampaign] = new()
        {
            Victory = static () => TaskCampaignStartBoard.show(false, TaskVictoryBoard.Show), WayBack = FromTaskCampaign,
        },
        [GameMode.Trial] = new() { WayBack = FromTrial },
        [GameMode.ExpTower] = new()
        {
            Play = ExpTowerPlayBoard.Show, Victory = ShowTowerVictory, WayBack = static _ => new(false, [new(UIType.Dialog_ExpTowerMain)]),
        },
        [GameMode.WorldBoss] = boss, // its board lies over a scene of its own
        [GameMode.GuildBoss] = boss with { WayBack = InGuild(FromGuildBoss) },
        [GameMode.Arena] = duel with { WayBack = BackTo(UIType.Menu_Arena) },
        [GameMode.Mine] = duel with { WayBack = BackTo(UIType.Menu_Mine) },
        [GameMode.GuildAcross] = duel with { WayBack = InGuild(BackTo(UIType.Dialog_GuildBoard, UIType.Menu_GuildAcross)) },
        [GameMode.Conquest] = duel with { Play = ConquestPlayBoard.Show, WayBack = BackTo(UIType.Menu_Conquest) },
        [GameMode.Glory] = duel with { Play = GloryPlayBoard.Show, WayBack = BackTo(UIType.Menu_Glory) },
        [GameMode.PinnacleArena] = new()
        {
            Play = PinnacleArenaPlayBoard.Show, Victory = PinnacleArenaResultBoard.Show, Defeat = PinnacleArenaResultBoard.ShowDefeat,
            WayBack = BackTo(UIType.Menu_PinnacleArena),
        },
    };

    public Action Play { get; init; } = AdventurePlayBoard.Show;
    public Action Victory { get; init; } = VictoryBoard.Show;
    public Action Defeat { get; init; } = DefeatBoard.Show;
    public Action TimeUp { get; init; } = TimeUpDialog.Show;
    public Func<UIBackType, WayBack> WayBack { get; init; } = static _ => GameUI.WayBack.ToCity;

    /// <summary>
    /// The guild test comes first, so a guild campaign gets raid whatever its mode. A mode without
    /// an entry, such as Tutorial, falls back to usual.
    /// </summary>
    public static BattleScreens Of(GameMode mode, MapInfo? level) =>
        level is CampaignInfo { IsGuild: true } ? raid : byMode.GetValueOrDefault(mode, usual);

    /// <summary>
    /// Gives each menu a stack of its own and ignores the UIBackType, so Back, Retry and Main all
    /// lead to the same screens.
    /// </summary>
    static Func<UIBackType, WayBack> BackTo(params UIType[] menus) => _ => new(true, [.. menus.Select(static menu => new UIStack(menu))]);

    // Whoever was sent away meanwhile has nothing to come back to.
    static Func<UIBackType, WayBack> InGuild(Func<UIBackType, WayBack> way) =>
        type => Client.Me.Guild is null ? GameUI.WayBack.ToCity : way(type);

    static WayBack FromGuildBoss(UIBackType type) =>
        type == UIBackType.Main ? GameUI.WayBack.ToCity : new(true, [new(UIType.Menu_GuildBoss)]);

    static UIStack Dialog(UIType type) => new(UIType.None, type);

    static void PlayBossMusic() => AudioController.Instance?.SetAudio(AudioName.Music_WorldBoss, true);

    /// <summary>
    /// Main goes to the city. Back offers the four screens a level can have been chosen on; any
    /// other type, such as Retry, puts the level's info dialog in front of them, which makes five.
    /// </summary>
    static WayBack FromCampaign(UIBackType type)
    {
        if (type == UIBackType.Main) return GameUI.WayBack.ToCity;
        UIStack[] chosenOn =
            [new(UIType.Menu_AdventureLevel), Dialog(UIType.Menu_AdventureLevel), Dialog(UIType.Dialog_GetPlace),
                Dialog(UIType.Dialog_Equipment)];
        // Only when the adventure menu is among the open ones does the way back count as covered;
        // otherwise the scene behind the dialogs will be seen.
        bool hasMap = UI.Dialog.HasMenuType(UIType.Menu_AdventureLevel, false);
        return new(hasMap, type == UIBackType.Back ? chosenOn : [Dialog(UIType.Dialog_GameLevel_Info), .. chosenOn]);
    }

    /// <summary>
    /// Only Retry returns to the preparation menu; Back and Main both end in the city.
    /// </summary>
    static WayBack FromTaskCampaign(UIBackType type) =>
        type == UIBackType.Retry ? new(false, [new(UIType.Menu_FightPrepare)]) : GameUI.WayBack.ToCity;

    /// <summary>
    /// The cast holds because only the ExpTower entry uses this; under another kind of level it
    /// would throw.
    /// </summary>
    static void ShowTowerVictory()
    {
        var battle = (ExpTowerInfo)Client.Game.MapInfo!;
        if (battle.IsRun) ExpTowerGetRewardDialog.Show(battle);
        else TowerBossVictoryBoard.show(battle.TowerLevelInfo.Data.Level);
    }

    /// <summary>
    /// Back opens the list of trial levels, while Retry opens the info of the level.
    /// </summary>
    static WayBack FromTrial(UIBackType type) => type == UIBackType.Main
        ? GameUI.WayBack.ToCity
        : new(false, [Dialog(type == UIBackType.Back ? UIType.Dialog_TrialsLevel : UIType.Dialog_GameLevel_Info)]);
}

/// <param name="IsCovered">Whether a menu will hide the scene, so that the city needn't be loaded yet.</param>
/// <param name="Screens">The one of these that was open last comes back; the main screen if none was.</param>
public sealed record WayBack(bool IsCovered, UIStack[] Screens)
{
    public static WayBack ToCity { get; } = new(false, [new(UIType.Dialog_MainMenu_Main)]);
}
