using OrvPlugin.Focus;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>One chapter as a painted scroll, with its levels along a way.</summary>
public sealed class AdventureLevelBoard : DialogUI
{
    /// <summary>How wide the land is in whose units the stops of a chapter are given.</summary>
    public const float MapWidth = 1196;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_AdventureLevel, [MenuBackground, "UI/Dialog/Adventure/AdventureLevelBoard"])
        {
            SortIndex = 0
        };

    /// <summary>The same over whatever is open.</summary>
    static readonly BaseUIInfo ThisInfo2 = new(ThisInfo.Type, ThisInfo.ItemNames);

    public Label txtTitles = null!, txtNumber = null!, txtLeftTimes = null!;
    public Picture imgMap = null!;
    public Color eliteTint;
    public Node levelParent = null!, previous = null!;
    public ChapterWay way = null!;
    public StarCountTask task = null!;
    public GuildRaidControls guildControls = null!;

    /// <summary>Who goes, for the levels that the player enters alone.</summary>
    public Node team = null!;
    public TeamBoardButton[] members = [];

    /// <summary>Its tabs stand in the order of the kinds: normal, elite.</summary>
    public TabBar tagButtons = null!;

    /// <summary>Lets the map come up anew when another chapter is shown.</summary>
    public TimedMotion TweenCanvas = null!;

    public static AdventureLevelBoard? instanceShow => UI.Dialog.GetBaseUI<AdventureLevelBoard>(ThisInfo.Type);

    /// <summary>The chapter on show, or the one that is shown when the board comes back.</summary>
    public static ChapterData? nowChapterData { get => Kept.Shown; set => Kept.Shown = value; }

    static Memory Kept => UI.Dialog.Remember<Memory>();
    IEnumerable<GameLevelButton> Stops => levelParent.Children.Select(static stop => stop.Get<GameLevelButton>()!);

    /// <param name="isPrevious">Whether the player may go anywhere; else somebody in the city has opened this one chapter.</param>
    /// <param name="isAnnounce">Whether it lies over what is open.</param>
    public static void Show(ChapterData chapterData, bool isPrevious, bool isAnnounce)
    {
        Kept.Shown = chapterData;
        Kept.IsFree = isPrevious;
        UI.Dialog.ShowUI<AdventureLevelBoard>(isAnnounce ? ThisInfo2 : ThisInfo);
    }

    /// <summary>Shows the chapter of a kind in which the player fights, or their guild.</summary>
    public static void Show(CampaignType type, bool isAnnounce)
    {
        if (type != CampaignType.Guild) ShowFunc(type, isAnnounce);
        else if (!FeatureDoor.IsOpen(Client.Campaign.GetFunc(type))) return;
        else if (Client.Me.Guild is null) GuildBoard.Show();
        else Client.Campaign.GetTeamCampaignProgress(isDone => { if (isDone) ShowFunc(type, isAnnounce); });
    }

    /// <summary>Paints a chapter's land; elites wait in another light.</summary>
    public static void PaintLand(Picture picture, ChapterData chapter, Color eliteTint)
    {
        picture.Image = PictureOf(chapter);
        picture.Color = chapter.CampaignType == CampaignType.Elite ? eliteTint : Color.White;
    }

    /// <summary>The painting of a chapter's land.</summary>
    public static Image? PictureOf(ChapterData chapter) => PictureOf(chapter.BgIndex);
    public static Image? PictureOf(int land) => AtlasManager.GetTextureNotAtlas("AdventureLevelMap", $"LevelMap_Chapter_{land}");

    public override void SetData()
    {
        var chapter = nowChapterData!;
        previous.Active = Kept.IsFree && chapter.CampaignType != CampaignType.Guild;
        PaintLand(imgMap, chapter, eliteTint);
        tagButtons.SetShown(chapter.CampaignType != CampaignType.Guild);
        tagButtons.Current = (int)chapter.CampaignType;
        Client.EventMgr.Send(new ChapterEntered(chapter));
        UpdateInfo();
        RefreshLevels();
    }

    public override void ResumeUI()
    {
        base.ResumeUI();
        UpdateInfo();
        if (nowChapterData!.CampaignType == CampaignType.Guild && Client.Me.Guild is not null) FollowGuild();
    }

    /// <summary>Asks where the guild stands now, and shows it.</summary>
    /// <param name="then">Runs when the board shows it.</param>
    public void FollowGuild(Action? then = null) => Client.Campaign.GetTeamCampaignProgress(isDone =>
    {
        if (!isDone || IsDestroyed) return;
        ShowGuildProgress();
        then?.Invoke();
    });

    /// <summary>Goes to where the guild stands, which may be another chapter.</summary>
    public void ShowGuildProgress()
    {
        var chapter = ChapterOf(CampaignType.Guild);
        if (chapter != nowChapterData) ChangeChapter(chapter);
        UpdateInfo();
        UpdateLevels();
    }

    public void UpdateInfo()
    {
        var chapter = nowChapterData!;
        var campaign = Client.Campaign;
        bool isGuild = chapter.CampaignType == CampaignType.Guild;
        task.RefreshChapterData(chapter);
        txtTitles.Text = isGuild ? "帮会副本" : chapter.Name;
        txtNumber.Text = $"第{CommonUtil.GetChineseNum(chapter.Index + 1)}章{(chapter.CampaignType == CampaignType.Elite ? " · 精英" : "")}";
        team.Active = !isGuild;
        foreach (var member in members) member.Refresh();
        txtLeftTimes.SetShown(isGuild);
        guildControls.SetShown(isGuild);
        if (!isGuild) return;
        guildControls.Refresh(chapter);
        txtLeftTimes.Text = $"剩余挑战次数：{campaign.TeamCampaignRemainPlayTimes}/{campaign.TeamCampaignPlayLimit}";
    }

    public void ChooseTag(int place)
    {
        var type = (CampaignType)place;
        if (!FeatureDoor.IsOpen(Client.Campaign.GetFunc(type))) return;
        if (type != nowChapterData!.CampaignType)
        {
            GameLevelInfoDialog.battleLevel = null;
            Show(type, false);
        }
    }

    public void ShowDungeons() => DungeonsQueryDialog.Show();

    public void Btn_NextChapter() => ChangeChapter(nowChapterData!.NextChapter);

    public void Btn_PreChapter() => ChangeChapter(nowChapterData!.PrevChapter);

    protected override void OnCreate() => this.Hear(UpdateLevels, EventEnum.Task_CompleteMainTask);

    static void ShowFunc(CampaignType type, bool isAnnounce)
    {
        if (instanceShow != null && nowChapterData!.CampaignType == type || ChapterOf(type) is not { } chapter) return;
        if (instanceShow is { } board) board.ChangeChapter(chapter);
        else Show(chapter, Kept.IsFree, isAnnounce);
    }

    static ChapterData? ChapterOf(CampaignType type)
    {
        var campaign = Client.Campaign;
        if (type == CampaignType.Guild) return campaign.GetChapter(campaign.NowTeamCapterIndex);
        return !Kept.IsFree && Kept.Shown is { CampaignType: not CampaignType.Guild } twin
            ? campaign.GetChapter(type, twin.Index)
            : campaign.GetChapterToFight(type);
    }

    void ChangeChapter(ChapterData? chapter)
    {
        if (chapter is null) return;
        nowChapterData = chapter;
        SetData();
        TweenCanvas.Restart();
    }

    /// <summary>Puts a button on each stop of the way; elite and guild chapters have stops without a level.</summary>
    void RefreshLevels()
    {
        var chapter = nowChapterData!;
        levelParent.DestroyChildren();
        foreach (var (stop, place) in chapter.Path.Index())
        {
            var level = chapter.Campaigns.Values.FirstOrDefault(level => level.Data.PathPos == stop);
            if (level is null && chapter.CampaignType == CampaignType.Normal) continue;
            var kind = level is { Data.IsRepeat: true } ? ListItemName.AdventureLevelItemRpeat : ListItemName.AdventureLevelItemOnce;
            var button = UI.LoadMenuAsSceneObject(levelParent, kind)!;
            button.Rect!.AnchoredPosition = place;
            if (level is not null) button.Name = $"{level.Data.MapID}"; // guides point at it by this name
            button.Get<GameLevelButton>()!.SetGameLevelData(level, level is { IsNewLevel: true });
        }
        ShowWay();
    }

    /// <summary>Lights the way as far as the player has come. The arrow keys follow it from stop to stop, however steep it is.</summary>
    void ShowWay()
    {
        way.GeneraPathIndex(nowChapterData!);
        FocusItem? last = null;
        foreach (var level in Stops.Select(static stop => stop.levelIcon))
        {
            if (!level.Enabled || level.Get<FocusItem>() is not { } stop) continue;
            stop.Left = last;
            last?.Right = stop;
            last = stop;
        }
        MarkLastChief();
    }

    /// <summary>Where no next level can be fought, the arrow keys set out from the last chief who can.</summary>
    void MarkLastChief()
    {
        if (Stops.Any(static stop => stop.levelIcon.Get<FocusItem>() is { FirstFocus: true })) return;
        var last = Stops.LastOrDefault(static stop => stop is GameLevelBoss { info: { Unlocked: true, IsNewLevel: false } });
        last?.levelIcon.Get<FocusItem>()!.FirstFocus = true;
    }

    void UpdateLevels()
    {
        foreach (var stop in Stops)
            if (stop.info is { } level) stop.SetGameLevelData(level, level.IsNewLevel);
        ShowWay();
    }

    sealed class Memory
    {
        public ChapterData? Shown;
        public bool IsFree = true;
    }
}
