namespace GameUI;

/// <summary>The whole road to the west, four chapters to a sheet.</summary>
public sealed class AdventureWorldBoard : DialogUI
{
    const int skipChapter = 4;
    const string chapterUIPath = "UI/Dialog/Adventure/AdventurePart";
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_AdventureWorld, [MenuBackground, "UI/Dialog/Adventure/AdventureWorldBoard"])
            { SortIndex = 0, IsChangeStack = true };

    readonly Dictionary<int, Node> chapterUIParts = [];
    ChapterData[][] chapterParts = [];

    public Node MapSection = null!;
    public Button leftArrow = null!, rightArrow = null!;
    public ChapterProcessTip[] dots = [];
    public Label labStars = null!;

    [NotASetting] public int curPartIndex { get; private set; }

    /// <summary>The last sheet that may be seen: the first on which there is still a way to go.</summary>
    int lockPartIndex => Array.FindIndex(chapterParts,
        static part => part.Any(static chapter => chapter is not { Unlocked: true, LastCampaign.Unlocked: true, NextChapter: not null }));

    /// <summary>The chapter to which a task has sent the player, if one has.</summary>
    public static ChapterData? TaskChapter => UIInfo.IsTasking ? Client.Campaign[UIInfo.CampaignTaskID]?.Data.Chapter : null;

    public static void Show() => Show(false);

    public static void Show(bool isAudio)
    {
        if (!FeatureDoor.IsOpen(Client.Campaign.GetFunc(CampaignType.Normal), isAudio)) return;
        GameLevelInfoDialog.battleLevel = null;
        LoadingCloud.Show("加载中...", static () =>
        {
            ShowAtOnce();
            LoadingCloud.IsTweenEnd = true;
        });
    }

    public static void ShowAtOnce()
    {
        Kept.Part = null;
        UI.Dialog.ShowUI<AdventureWorldBoard>(ThisInfo);
    }

    public override void SetData()
    {
        chapterParts = [.. Client.Campaign.GetAllChapters(CampaignType.Normal).Chunk(skipChapter)];
        labStars.Write(Client.Campaign.TotalRank);
        // The last sheet may hold nothing but locked chapters, while a chief still stands in the way to them.
        var next = TaskChapter is { CampaignType: CampaignType.Normal } asked
            ? asked
            : Client.Campaign.GetChapterToFight(CampaignType.Normal);
        ShowPart(Kept.Part ?? Array.FindIndex(chapterParts, part => part.Contains(next)));
    }

    public void LeftSlider()
    {
        if (curPartIndex == 0) TextTip.Show("当前为第一章");
        else TurnTo(curPartIndex - 1);
    }

    public void RightSlider()
    {
        var last = chapterParts[curPartIndex][^1];
        if (curPartIndex < lockPartIndex) TurnTo(curPartIndex + 1);
        else TextTip.Show(last.NextChapter is null ? "当前为最后一章" : $"解锁{last.Name}后，将开启下一章");
    }

    public void ShowDungeons() => DungeonsQueryDialog.Show();

    static Memory Kept => UI.Dialog.Remember<Memory>();

    void TurnTo(int part)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Change_Page);
        Kept.Part = part;
        ShowPart(part);
    }

    void ShowPart(int part)
    {
        curPartIndex = part;
        if (!chapterUIParts.ContainsKey(part)) chapterUIParts[part] = UI.LoadSceneObject(MapSection, $"{chapterUIPath}{part + 1}")!;
        foreach (var (index, sheet) in chapterUIParts) sheet.Active = index == part;
        List<SectionItem> sectionItems = [];
        chapterUIParts[part].GetAllBelow(sectionItems);
        sectionItems.ShowEach(chapterParts[part], static (item, chapter) => item.SetSectionData(chapter));
        foreach (var (index, dot) in dots.Index()) dot.redTip.Active = index == part % dots.Length;
        leftArrow.SetGrey(part < 1);
        rightArrow.SetGrey(part >= lockPartIndex);
    }

    sealed class Memory
    {
        /// <summary>The sheet that the player has turned to.</summary>
        public int? Part;
    }
}

/// <summary>The dot of one sheet.</summary>
public sealed class ChapterProcessTip : Component
{
    public Node redTip = null!;
}
