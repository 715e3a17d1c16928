/*
 * Shows a speaker with their words and a list of options, each carrying the action that its row
 * runs on a click. Show stores speaker and type, SetData fills the texts and builds the options,
 * and ShowOptions sizes the list and picks the one to focus. The type decides whether a chapter
 * opens its level board or offers a journey to its character.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A talk with somebody in the town: what they say, and where they can lead the player.</summary>
public sealed partial class NpcDialog : DialogUI
{
    public enum NpcType { WorldBoss, Adventure, Other }

    public const string ITEM_NAME = "UI/Help/NPCChartDialog";
    const float RowHeight = 66, MostRows = 5, Frame = 76;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_NpcChart, [BackGround, ITEM_NAME]);

    NPCData speaker = null!;
    NpcType _npcType;

    public CharacterRotate portraitShow = null!;
    public Label txtName = null!, txtWords = null!, title = null!, time = null!;
    public LoopListContent content = null!;
    public Node option = null!;

    public static void Show(NPCData? npcData, NpcType npcType)
    {
        if (npcData is null) return;
        // Whatever dialog is open gives way only if NeedCloseUI asks for it; the flag is then
        // reset in either case, so it counts for one talk.
        if (UI.Dialog.NeedCloseUI && UI.Dialog.CurrentDialog != UIType.None) UI.Dialog.BackToMainMenu();
        UI.Dialog.NeedCloseUI = false;
        UI.Dialog.ShowUI<NpcDialog>(ThisInfo, dialog =>
        {
            dialog.speaker = npcData;
            dialog._npcType = npcType;
        });
    }

    public override void SetData()
    {
        txtName.Text = speaker.Name;
        txtWords.Text = speaker.Words;
        if (speaker.hero is { } hero) portraitShow.ShowSingleHero(hero);
        portraitShow.Perform("greet");
        title.Text = _npcType == NpcType.WorldBoss ? "密境猎魔" : "副本";
        time.Text = "";
        ShowOptions(MakeOptions());
    }

    List<NpcButtonItem> MakeOptions()
    {
        // An adventure talk lists the chapters of all characters, not just the speaker's, so
        // choosing one leads to a journey first.
        if (_npcType == NpcType.Adventure) return OpenChapters(Client.Scene.Npcs.Values, OfferTravel);
        var list = OpenChapters([speaker], static chapter => AdventureLevelBoard.Show(chapter, false, false));
        if (_npcType == NpcType.WorldBoss) GetWorldBoss(list);
        return list;
    }

    void ShowOptions(List<NpcButtonItem> options)
    {
        option.Active = options.Count > 0;
        // Grows with the options up to five rows: three give 76 + 3 * 66 = 274, five or more give
        // 406.
        option.Rect!.Size = option.Rect.Size with { Y = Frame + RowHeight * MathF.Min(options.Count, MostRows) };
        // The choice below falls back on the first option and needs at least one.
        if (options.Count == 0) return;
        var wanted = options.Find(static option => option.IsOfTask)
            ?? options.FindLast(static option => option.Chapter is { HasFight: true }) // the newest
            ?? options[0];
        // Set before the rows are filled, because NpcChartButton reads it in RefreshData to give
        // the first focus.
        wanted.IsWanted = true;
        content.setData(options, false);
        content.KeepInSight(wanted);
    }

    static List<NpcButtonItem> OpenChapters(IEnumerable<NPCData> npcs, Action<ChapterData> choose) =>
    [
        .. npcs.SelectMany(static npc => npc.Chapters).Where(static chapter =>
            chapter is { Unlocked: true, CampaignType: CampaignType.Normal })
            .OrderBy(static chapter => chapter.EnterLevel).Select(chapter => new NpcButtonItem(chapter, () => choose(chapter))),
    ];

    void OfferTravel(ChapterData chapter)
    {
        var npc = Client.Scene.Npcs[chapter.NpcId];
        // The price in gems is the ConsumeAmount of the quick shoe, and the check in TravelForGems
        // uses the same number.
        int price = Client.Item.FindItemByType(ItemType.QuickShoe)!.ConsumeAmount;
        // Declining the gems still means travelling: the third argument closes the talk and sends
        // the avatar on foot.
        CoinOrGemDialog.Show(price, TravelForGems, () =>
        {
            CloseScreen();
            Client.Scene.MoveToNpc(npc.SceneID, npc.NPCID, false, false);
        });

        void TravelForGems()
        {
            // With too few gems only a tip appears and the talk stays open, so that the player can
            // choose again.
            if (Client.Me.Gem.Amount < price) TextTip.Show("元宝数量不足");
            else Client.Scene.MoveToNpcByGem(npc.SceneID, hasBegun => { if (hasBegun && !IsDestroyed) CloseScreen(); }, npc.NPCID);
        }
    }
}

/// <summary>Something to choose in a talk: a chapter, or anything with a name.</summary>
public sealed record NpcButtonItem(string buttonName, Action ActClick)
{
    public NpcButtonItem(ChapterData chapter, Action actClick) : this(chapter.Name, actClick) => Chapter = chapter;

    public ChapterData? Chapter { get; }

    /// <summary>Whether the player's task lies in its chapter.</summary>
    public bool IsOfTask => Chapter is not null && Chapter == AdventureWorldBoard.TaskChapter;

    /// <summary>Whether the player has most likely come for it.</summary>
    public bool IsWanted { get; set; }
}

public sealed class NpcChartButton : ListItem<NpcButtonItem>
{
    public Label name = null!, level = null!;
    public Node ObjCurrentTaskTag = null!;

    protected override string KnownAs => $"Entrance_{itemIndex}";

    public override void RefreshData()
    {
        name.Text = Info.buttonName;
        level.Text = Info.Chapter is { } chapter ? $"(推荐等级:{chapter.EnterLevel})" : "";
        ObjCurrentTaskTag.Active = Info.IsOfTask;
        // Written for unwanted options too, so that a row refilled with another option doesn't
        // keep the focus of the former.
        Node.GetOrAdd<FocusItem>().FirstFocus = Info.IsWanted;
    }

    public void OnClick() => Info.ActClick();
}
