using System.Numerics;

namespace GameUI;

/// <summary>The great levels of all chapters with how far the player has come, and the way to each.</summary>
public sealed class DungeonsQueryDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/DungeonsQuery/DungeonsQueryDialog";
    const string Rules = "1.当上一关的大关卡完成时，可以点击下一关的前往按钮去往下一关的小关卡。\n"
        + "2.绿色表示当前小关卡已经通过，如果当前关卡拥有2个小关卡，而玩家只完成一个小关卡，玩家可以继续点击前往，完成最后一个小关卡的任务。";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_DungeonsQuery, [BackGroundNoClick, ITEM_NAME]);

    public LoopListContent LeftContent = null!, RightContent = null!;

    public static DungeonsQueryDialog? ins => UI.Dialog.GetBaseUI<DungeonsQueryDialog>(ThisInfo.Type);

    [NotASetting] public ChapterData? CurrentData { get; private set; }

    public static void Show() => UI.Dialog.ShowUI<DungeonsQueryDialog>(ThisInfo);

    public override void SetData()
    {
        var chapters = Client.Campaign.GetAllChapters(CampaignType.Normal);
        SetCampainData(CurrentData ?? chapters[0]);
        LeftContent.Refill(chapters, CurrentData, popsUp: true);
    }

    /// <summary>Lists the great levels of a normal chapter, and then those of its elite twin.</summary>
    public void SetCampainData(ChapterData chapter)
    {
        if (chapter != CurrentData) RightContent.ClearData();
        CurrentData = chapter;
        var elite = Client.Campaign.GetChapter(CampaignType.Elite, chapter.Index)?.Campaigns.Values ?? [];
        RightContent.Refill(chapter.Campaigns.Values.Concat(elite).Where(static level => level.Data.IsRepeat).ToList(), popsUp: true);
        LeftContent.RefreshItemData();
    }

    public void OnClickHelp() => PlayerInfoHelpDialog.Show("副本规则", Rules);
}

public sealed class DungeonChapterItem : ListItem<ChapterData>
{
    public Node Active = null!;
    public Label TxtName = null!;

    public override void RefreshData()
    {
        TxtName.Text = Info.Name;
        Active.Active = DungeonsQueryDialog.ins!.CurrentData == Info;
    }

    public void Choose() => DungeonsQueryDialog.ins!.SetCampainData(Info);
}

/// <summary>A great level, with a mark for each of the small ones that lead to it and one for itself.</summary>
public sealed class DungeonItem : ListItem<CampaignInfo>
{
    public Label TxtName = null!;
    public Picture BossIcon = null!, LevelIcon = null!;
    public StarRow Stars = null!;
    public Picture[] Balls = [];
    public Button goButton = null!;

    /// <summary>The light in which elites are seen, and from how much nearer.</summary>
    public Color eliteTint = Color.White;
    public float eliteScale = 1;

    public override void RefreshData()
    {
        TxtName.Text = (Info.IsElite ? "精英" : "") + Info.Data.MapName;
        ShowPlace();
        BossIcon.Show(Info.Data.GetBossInfo()?.Icon.Content);
        Stars.Value = Info.ClearRank;
        Balls.ShowEach(Stretch(), static (ball, level) =>
            ball.Path = level.ClearRank > 0 ? "ui/campaign/ball-green" : "ui/campaign/ball-off");
        goButton.SetGrey(!CheckUnlock());
    }

    /// <summary>It can be walked to once the great level before it is won.</summary>
    public bool CheckUnlock() => Info.IsElite ? Info.Unlocked : Stretch()[0].PrevCampaign is null or { ClearRank: > 0 };

    public void OnClickGoBtn()
    {
        if (CheckUnlock()) GoToDialog.Show(Info);
        else TextTip.Show("尚未解锁");
    }

    /// <summary>Shows the part of the chapter's map where the level lies.</summary>
    void ShowPlace()
    {
        var chapter = Info.Data.Chapter!;
        AdventureLevelBoard.PaintLand(LevelIcon, chapter, eliteTint);
        var map = LevelIcon.Node.Rect!;
        float scale = Info.IsElite ? eliteScale : 1;
        map.Node.Scale = new(scale);
        var unseen = (map.SizeDelta * scale - map.Node.Parent!.Rect!.SizeDelta) / 2;
        var place = chapter.Path.ElementAtOrDefault(Info.Data.PathPos) * (scale * map.SizeDelta.X / AdventureLevelBoard.MapWidth);
        map.AnchoredPosition = Vector2.Clamp(-place, -unseen, unseen);
    }

    /// <summary>The small levels since the last great one, and this one.</summary>
    List<CampaignInfo> Stretch()
    {
        List<CampaignInfo> levels = [Info];
        while (levels[0].PrevCampaign is { Data.IsRepeat: false } small) levels.Insert(0, small);
        return levels;
    }
}

/// <summary>Asks whether to set out for the one who leads into a level's chapter.</summary>
public sealed class GoToDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/DungeonsQuery/GoToDialog";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GoToDialog, [BackGround, ITEM_NAME]);

    CampaignInfo cInfo = null!;

    public Label labWay = null!;
    public CharacterRotate guide = null!;

    NPCData Guide => Client.Scene.Npcs[cInfo.Data.Chapter!.NpcId];

    public static void Show(CampaignInfo level) => UI.Dialog.ShowUI<GoToDialog>(ThisInfo, dialog => dialog.cInfo = level);

    public override void SetData()
    {
        labWay.Text = $"{Guide.Name}认得去“{cInfo.Data.Chapter!.Name}”的路。现在动身吗？";
        if (Guide.hero is { } hero) guide.ShowSingleHero(hero);
    }

    public void OnClickGo() => Game.UIInterface.LeaveFor(Guide.NPCID);
}
