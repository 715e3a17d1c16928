namespace GameUI;

/// <summary>Leads through the fields and their areas; the mines fade out until those of the next area have come.</summary>
public sealed class MinePageController : Component
{
    List<MineInfo>? arrived;
    bool isTurning;

    public MinePit[] MineInfos = [];
    public TabBar tagPages0 = null!, tagPages1 = null!;
    public Label txtArea = null!, txtLevels = null!;
    public Node goPreButton = null!, goNextButton = null!;

    /// <summary>From seen to unseen.</summary>
    public TimedMotion twnAlpha = null!;

    /// <summary>The mountain, and its color in each field.</summary>
    public Picture imgMountain = null!;
    public Color[] tints = [];

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>The first area of the player's own field.</summary>
    public static void ChooseFirstPage() => Kept.Page = (Client.Mine.GetNearestPage(Client.Me.Level), ModMine.MinePageMin);

    public void ChooseField(int place) => TurnTo(ModMine.MinePageMin + place, Kept.Page.Area);
    public void ChooseArea(int place) => TurnTo(Kept.Page.Field, ModMine.MinePageMin + place);
    public void NextPage() => TurnTo(Kept.Page.Field, Math.Min(Kept.Page.Area + 1, ModMine.MinePageMax));
    public void PrePage() => TurnTo(Kept.Page.Field, Math.Max(Kept.Page.Area - 1, ModMine.MinePageMin));

    /// <summary>Shows the page that was chosen last, on a board that has just been made.</summary>
    public void ShowInfo()
    {
        ShowPage([]);
        Reload();
    }

    /// <summary>Fetches the page anew, without a fade.</summary>
    public void Reload()
    {
        var page = Kept.Page;
        Client.Mine.InitInfo(page.Field, page.Area, (isDone, mines) =>
        {
            if (isDone && !IsDestroyed && page == Kept.Page) ShowPage(mines);
        });
    }

    /// <summary>Brings the mines back once they have both faded out and been answered for.</summary>
    public void TweenEnd()
    {
        if (!isTurning || twnAlpha.IsPlaying || arrived is null) return;
        ShowPage(arrived);
        isTurning = false;
        arrived = null;
        twnAlpha.PlayBackward();
    }

    void TurnTo(int field, int area)
    {
        if (isTurning || (field, area) == Kept.Page) return;
        isTurning = true;
        twnAlpha.PlayForward();
        Client.Mine.InitInfo(field, area, (isDone, mines) =>
        {
            if (IsDestroyed) return;
            if (isDone)
            {
                Kept.Page = (field, area);
                arrived = mines;
            }
            else arrived = [.. MineInfos.Where(static site => site.Node.Active).Select(static site => site.info)];
            TweenEnd();
        });
    }

    void ShowPage(List<MineInfo> mines)
    {
        var (field, area) = Kept.Page;
        tagPages0.Current = field - ModMine.MinePageMin;
        tagPages1.Current = area - ModMine.MinePageMin;
        goPreButton.Active = area > ModMine.MinePageMin;
        goNextButton.Active = area < ModMine.MinePageMax;
        txtArea.Text = $"第{CommonUtil.GetChineseNum(area)}矿区";
        txtLevels.Text = $"{Client.Mine.GetRequireLevelMin(field)}-{Client.Mine.GetRequireLevelMax(field)}级可入";
        imgMountain.Color = tints[field - ModMine.MinePageMin];
        MineInfos.ShowEach(mines, static (site, mine) => site.SetData(mine));
    }

    sealed class Memory
    {
        public (int Field, int Area) Page = (ModMine.MinePageMin, ModMine.MinePageMin);
    }
}

/// <summary>One mine on the mountain, with whoever holds it.</summary>
public sealed class MinePit : Component
{
    public CommonPlayerIcon playerIcon = null!;
    public Label txtName = null!, txtPower = null!;
    public MineKind mineData = null!;
    public Node goFree = null!, goSafe = null!, goOwn = null!, goPower = null!;

    [NotASetting] public MineInfo info { get; private set; } = null!;

    public void SetData(MineInfo mine)
    {
        info = mine;
        mineData.SetData(mine.Data);
        playerIcon.SetShown(mine.IsOccupied);
        playerIcon.SetData(mine.CurrentOwner);
        txtName.Text = mine.CurrentOwner?.Caption ?? "";
        goPower.Active = mine is { IsMyMine: false, Power: > 0 };
        txtPower.Text = $"{mine.Power:#,0}";
        goFree.Active = !mine.IsOccupied;
        goSafe.Active = mine.InSafeTime;
        goOwn.Active = mine.IsMyMine;
    }

    public void Open()
    {
        var mine = info;
        if (!mine.IsOccupied) MineInfoDialog.Show(mine);
        else mine.GetTeam(isDone =>
        {
            if (isDone && !IsDestroyed) MineInfoDialog.Show(mine);
        });
    }
}

/// <summary>What kind of mine one is: its picture, name and output.</summary>
public sealed class MineKind : Component
{
    const int MinutesAnHour = 60;

    public Picture imgIcon = null!;
    public Label txtLevel = null!, txtOutput = null!;

    /// <param name="row">Null for a player who holds none.</param>
    public void SetData(MineData? row)
    {
        if (row is not null) imgIcon.Show(row.Icon);
        imgIcon.Grey = row is null;
        txtOutput.Node.Active = row is not null;
        txtLevel.Text = row?.Name ?? "未占领任何矿洞";
        txtOutput.Text = $"{row?.OutPut * MinutesAnHour}    /小时";
    }
}
