/*
 * Runs the page on which a hero's scrolls are chosen, activated and read. ItemUpdteInfo remembers
 * the chosen index and redraws both the scrolls and the details from it; OnButtonClick acts on
 * that same index. What the button does follows from whether the hero is owned, whether the scroll
 * is equipped, and its HistoryState. An equipped scroll opens HeroHistoryInfoDialog, which shows
 * the story through HeroHistoryItem.
 */
namespace GameUI;

/// <summary>The scrolls of the hero's past: each is opened once, and makes a skill better.</summary>
public sealed class HistoryPage : HeroPage
{
    int mCurSelectIndex;

    public HistoryScroll[] Items = [];
    public Label labTitle = null!, Description = null!, GetInfo = null!;
    public Node goReady = null!;
    public Picture sprSkill = null!;
    public CharacterSkillInfoButton skillInfo = null!;
    public CostRow cost = null!;

    /// <summary>
    /// Built anew at each read, without nulls or other types. Indexes on this page count in this
    /// filtered array.
    /// </summary>
    HistoryInfo[] Histories => [.. Hero.Historys.OfType<HistoryInfo>()];

    public void ItemUpdteInfo(int index)
    {
        // An index past the end changes nothing: the former choice and its details stay.
        if (index >= Histories.Length) return;
        mCurSelectIndex = index;
        // The mark goes to the scroll whose own Index equals the chosen position, so Index has to
        // agree with the order in Histories.
        Items.ShowEach(Histories, (scroll, one) => scroll.Show(one, one.Index == index));
        var chosen = Histories[index];
        labTitle.Text = chosen.Data.Name + (chosen.Equiped ? "(已解锁)" : "(未解锁)");
        Description.Text = chosen.Data.Description;
        sprSkill.Show(chosen.Data.Skill.Icon);
        // Find yields null when the hero has no skill with that ID, and SetData then receives
        // null.
        skillInfo.SetData(Hero.Skills.Find(skill => skill.Data.ID == chosen.Data.Skill.ID));
        cost.SetShown(!chosen.Equiped);
        cost.SetData(chosen.Data.Amount.Data, chosen.Data.Amount.Amount);
        goReady.Active = chosen.GetState() == HistoryState.WaitActivate;
        GetInfo.Text = chosen.GetState() switch { HistoryState.Activated => "阅 读", HistoryState.WaitActivate => "激 活", _ => "获取残页" };
    }

    public void OnButtonClick()
    {
        var chosen = Histories[mCurSelectIndex];
        // The order of the checks matters: a hero who isn't owned is turned away before any scroll
        // can be opened or activated.
        if (!Hero.IsUnlocked) TextTip.Show("未获得该英雄");
        else if (chosen.Equiped) HeroHistoryInfoDialog.Show(Hero, chosen);
        else if (chosen.GetState() == HistoryState.WaitActivate) chosen.ActiveHistory(CharacterBoard.Refresh);
        else
        {
            // Neither equipped nor ready to activate, so the player is shown where the needed item
            // is found.
            GetPlaceDialog.Show(chosen.Data.Amount.Data, CharacterBoard.Refresh);
            TextTip.Show("在关卡中可获得残页");
        }
    }

    /// <summary>
    /// A refresh for the same hero, as after an activation, keeps the chosen scroll; another hero
    /// starts at the first.
    /// </summary>
    protected override void Show(bool isSameHero) => ItemUpdteInfo(isSameHero ? mCurSelectIndex : 0);
}

/// <summary>One of those scrolls, hanging on the wall with its name running down.</summary>
public sealed class HistoryScroll : Component
{
    const float Unread = 0.66f; // how bright it is then

    public Picture paper = null!, sprIcon = null!, sprFrame = null!;
    public Label labName = null!, labAmount = null!;
    public Node goGreenPoint = null!, goChosen = null!;

    public void Show(HistoryInfo info, bool isChosen)
    {
        var data = info.Data;
        var state = info.GetState();
        sprIcon.Show(data.Icon);
        sprFrame.ShowFrame(data.Amount.Data.Rating);
        // Puts each character on a line of its own: "ABC" becomes "A\nB\nC".
        labName.Text = string.Join('\n', data.Name.AsEnumerable());
        // Shows held and needed pieces, such as "3/10", only while there are too few.
        labAmount.Text = state == HistoryState.ItemNotEnough ? $"{data.Amount.Data.NowAmount}/{data.Amount.Amount}" : "";
        sprIcon.Grey = sprFrame.Grey = !info.Equiped;
        paper.Color = info.Equiped ? Color.White : Color.White.Shade(Unread);
        goGreenPoint.Active = state == HistoryState.WaitActivate;
        goChosen.Active = isChosen;
    }
}

/// <summary>The story of a scroll, for reading.</summary>
public sealed class HeroHistoryInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_HeroHistoryInfo, [BackGround, "UI/Dialog/Character/Character/HeroHistoryInfoDialog"]);

    public HeroHistoryItem story = null!;
    public HeroFace sprHero = null!;
    public Label heroName = null!;
    public Node unLock = null!;

    public static void Show(HeroInfo info, HistoryInfo historyInfo) =>
        UI.Dialog.ShowUI<HeroHistoryInfoDialog>(ThisInfo, dialog => dialog.UpdateInfo(info, historyInfo));

    public void UpdateInfo(HeroInfo info, HistoryInfo historyInfo)
    {
        sprHero.SetData(info.Data);
        heroName.Text = info.Data.Name;
        story.SetShown(historyInfo.Equiped);
        story.UpdateInfo(historyInfo.Data);
        // The complement of the story's visibility above: exactly one of the two is shown.
        unLock.Active = !historyInfo.Equiped;
    }
}

/// <summary>The name and the story of a scroll.</summary>
public sealed class HeroHistoryItem : Component
{
    public Label Title = null!, Content = null!;

    public void UpdateInfo(HistoryData data)
    {
        Title.Text = data.Name;
        Content.Text = data.Story;
    }
}
