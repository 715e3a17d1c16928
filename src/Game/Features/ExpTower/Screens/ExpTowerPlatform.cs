using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// A storey of the tower with its keeper: dark and sealed, or lit. Only those in view exist, so that few keepers are filmed at a time.
/// </summary>
public sealed class ExpTowerPlatform : BaseLoopListItem
{
    ExpTowerLevelInfo levelInfo = null!;

    public Label txtLevel = null!, txtExpUp = null!;
    public Node objLocked = null!, objUnlocked = null!, objChosen = null!, objSpire = null!, objExpUp = null!;
    public CharacterRotate keeper = null!;

    /// <summary>Turned over on every second floor, so that the stairs wind; and what goes along without being turned.</summary>
    public Node building = null!, landing = null!, sign = null!;

    /// <summary>How far from the middle the keeper and the number stand, and the metres that a keeper has.</summary>
    public float keeperAside = 112, signAside = 130, tallest = 2.5f;

    ExpTowerMainBoard Board => Node.GetAbove<ExpTowerMainBoard>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        levelInfo = (ExpTowerLevelInfo)data;
        int floor = levelInfo.Data.Level, side = floor % 2 == 1 ? 1 : -1;
        Node.Name = $"Floor{floor}";
        txtLevel.Text = $"{floor}";
        objSpire.Active = index == 0;
        building.Scale = new(side, 1, 1);
        landing.Rect!.AnchoredPosition = new(-side * keeperAside, 0);
        sign.Rect!.AnchoredPosition = new(side * signAside, 0);
        keeper.Reset();
        if (levelInfo.GetBossEnemyData() is { } boss) keeper.ShowSingleHero(boss);
        keeper.ShrinkTo(tallest);
        RefreshData();
    }

    public override void RefreshData()
    {
        int ahead = levelInfo.Data.RecommendLevel - Client.Me.Level;
        objLocked.Active = !levelInfo.Unlock;
        objUnlocked.Active = levelInfo.Unlock;
        objChosen.Active = levelInfo == Board.curInfo;
        objExpUp.Active = ahead > 0;
        txtExpUp.Text = $"{ahead}%Exp+";
    }

    public void Choose()
    {
        Board.SetRightContent(levelInfo);
        keeper.Perform("show");
        FocusManager.Ins.GoOnTo(Board.ExpTowerContent.WayIn);
    }
}

/// <summary>What the board says of the chosen floor.</summary>
public sealed class ExpTowerContent : Component
{
    public Label txtName = null!, txtKeeper = null!, txtWords = null!, txtRmdLv = null!, txtExp = null!, txtLockedTip = null!;
    public Picture imgKeeper = null!;
    public ProgressBar sliderExp = null!;
    public LoopListContent content = null!;
    public Node objLocked = null!, objUnlocked = null!, enter = null!, challenge = null!;

    /// <summary>Into the chosen floor, or to the fight that opens it.</summary>
    public Node WayIn => objUnlocked.Active ? enter : challenge;

    public void SetData(ExpTowerLevelInfo info)
    {
        var floor = info.Data;
        var keeper = info.GetBossEnemyData();
        int gained = Client.ExpTower.GainedExp;
        objLocked.Active = !info.Unlock;
        objUnlocked.Active = info.Unlock;
        txtName.Text = floor.Name;
        txtRmdLv.Text = $"建议玩家等级：{floor.RecommendLevel}";
        txtKeeper.Text = keeper?.Name ?? "";
        txtWords.Text = keeper?.Description ?? "";
        imgKeeper.Show(keeper?.Icon.Content);
        txtLockedTip.Text = $"解锁第{floor.Level}层需要打败第{floor.Level}层守门人";
        txtExp.Text = $"{gained}/{floor.maxExp}";
        sliderExp.Value = Math.Min(1, (float)gained / floor.maxExp);
        content.setData(info.GetReward(), false);
    }
}

/// <summary>Something that a floor may give; a click shows where else it is found.</summary>
public sealed class ExpTowerRewardItem : ListItem<ItemData>
{
    public CommonItemIcon icon = null!;

    public override void RefreshData() => icon.SetItemIconData(Info);
}
