namespace GameUI;

/// <summary>The chapters of one kind of trial, as cards on a ring.</summary>
public abstract class TrialsBoard : DialogUI
{
    List<TrialChapter> chapters = [];

    public TrialType type;
    public TrialsMapItem[] items = [];
    public TrialMoveControl moveControl = null!;
    public Label txtTitle = null!, txtWords = null!;

    public override void SetData()
    {
        ShowCards();
        int chosen = chapters.IndexOf(TrialsMapItem.ShowTrialChapter!);
        bool isBack = chosen >= 0 && UI.Dialog.HasDialogType(UIType.Dialog_TrialsLevel);
        moveControl.Arrange(isBack ? chosen : Math.Max(0, chapters.FindIndex(static chapter => chapter.IsPlayable)));
    }

    public override void Renew() => ShowCards();

    /// <summary>The ring tells which card has come to the front.</summary>
    public void ShowTitle(int front)
    {
        txtTitle.Text = chapters[front].Name;
        txtWords.Text = chapters[front].Description;
        for (int i = 0; i < items.Length; i++) items[i].goName.Active = i != front; // the title says it
    }

    protected static BaseUIInfo InfoOf(UIType menu, string layout) =>
        new(menu, [MenuBackground, $"UI/Dialog/Trial/{layout}"]) { SortIndex = 0 };

    protected static void Show<T>(TrialType kind, BaseUIInfo info) where T : TrialsBoard
    {
        if (FeatureDoor.IsOpen(Client.Trial.GetFunc(kind))) UI.Dialog.ShowUI<T>(info);
    }

    void ShowCards() => items.ShowEach(chapters = Client.Trial.GetAllChapters(type), static (card, chapter) => card.SetItemData(chapter));
}

public sealed class TrialsSupplyBoard : TrialsBoard
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Menu_TrialSupply, nameof(TrialsSupplyBoard));

    public static void Show() => Show<TrialsSupplyBoard>(TrialType.Supply, ThisInfo);
}

public sealed class TrialsEquipmentBoard : TrialsBoard
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Menu_TrialEquipmeng, nameof(TrialsEquipmentBoard));

    public static void Show() => Show<TrialsEquipmentBoard>(TrialType.Equipment, ThisInfo);
}

public sealed class TrialsWeaponBoard : TrialsBoard
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Menu_TrialWeapon, nameof(TrialsWeaponBoard));

    /// <summary>As long as this kind has a single chapter, there is no ring to choose from and that one opens.</summary>
    public static void Show()
    {
        if (Client.Trial.GetAllChapters(TrialType.Weapon) is not [var only]) Show<TrialsWeaponBoard>(TrialType.Weapon, ThisInfo);
        else if (FeatureDoor.IsOpen(Client.Trial.GetFunc(TrialType.Weapon))) TrialsMapItem.Open(only);
    }
}

/// <summary>A chapter's card: its place, its days, and what it has for the player.</summary>
public sealed class TrialsMapItem : Component
{
    TrialChapter info = null!;

    public Picture imgPainting = null!;
    public Node goName = null!;
    public Label txtName = null!, txtDays = null!, txtState = null!, txtAdvice = null!;
    public CommonItemIcon[] drops = [];

    /// <summary>The chapter that the player has chosen, for its dialogs and for the way back from its battles.</summary>
    public static TrialChapter? ShowTrialChapter { get => Kept.Chapter; set => Kept.Chapter = value; }

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Shows a chapter's levels, or why it can't be played today.</summary>
    public static void Open(TrialChapter chapter)
    {
        if (chapter.IsPlayable) TrialsLevelDialog.Show(chapter);
        else TrialsMapInfoDialog.Show(chapter);
    }

    public void SetItemData(TrialChapter chapter)
    {
        info = chapter;
        imgPainting.ShowPartOf(chapter);
        imgPainting.Grey = !chapter.TodayCanEnter;
        txtName.Text = chapter.Name;
        txtDays.Text = TrialLooks.DaysOf(chapter);
        txtAdvice.Text = chapter.Advice;
        txtState.Text = chapter.TodayCanEnter ? $"剩余次数 {chapter.RemainPlayTimes}/{chapter.PlayLimit}" : "今日不开启";
        drops.ShowEach(TrialLooks.BestLevelOf(chapter).Data.GetDisplayDropItems(), static (icon, item) => icon.SetItemIconData(item));
    }

    public void Choose()
    {
        if (Node.GetAbove<TrialMoveControl>()!.IsAllStop()) Open(info);
    }

    sealed class Memory
    {
        public TrialChapter? Chapter;
    }
}
