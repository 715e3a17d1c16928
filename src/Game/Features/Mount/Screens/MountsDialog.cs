/*
 * Shows the player's mounts as a list with one on the dais, and starts riding, star upgrades,
 * renaming and decomposing for it. The choice lives in Memory, which UI.Dialog keeps, and
 * CurrentSelectItemInfo resolves it for this dialog, its list items and the dialogs opened from
 * here. SetData rebuilds the list and RefreshInfo redraws the dais, while the button handlers ask
 * OnDais for the mount first. StarUpgradeDialog leaves the upgraded mount's ID in
 * RecentlyUpgraded, and the next RefreshInfo celebrates it once.
 */
namespace GameUI;

/// <summary>The stable: the player's mounts, one of them on the dais, and all that can be done with it.</summary>
public sealed class MountsDialog : DialogUI
{
    /// <summary>
    /// Stars from which a mount opens the map: with 2 the hint is shown, with 3 the map opens.
    /// </summary>
    const int StarsForMap = 3;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_Mounts, [MenuBackground, "UI/Dialog/Mounts/MountsDialog"]) { SortIndex = 0, IsChangeStack = true };

    public LoopListContent ItemScrollViewContent = null!;
    public CharacterRotate showcase = null!;
    public MountStars Stars = null!;
    public Label txtMountName = null!, txtMountIntroduce = null!, txtMountAttribute = null!, mapHint = null!;
    public Picture ImgSex = null!;
    public string[] SexImages = [];
    public Button BtnRide = null!, BtnStarUpgrade = null!, BtnChangeName = null!, BtnDecompose = null!, BtnQuickShoe = null!;
    public Node goNoMount = null!, goFacts = null!, goStarDot = null!;

    public static MountsDialog? Ins => UI.Dialog.GetBaseUI<MountsDialog>(ThisInfo.Type);

    /// <summary>The mount that the player picked, else the ridden one, else the first; null for a player without any.</summary>
    public static MountInfo? CurrentSelectItemInfo =>
        Client.Mount.MountInfos.GetValueOrDefault(Kept.Selected) ?? Client.Me.FollowMount
            ?? Client.Mount.MountInfos.Values.FirstOrDefault();

    /// <summary>The mount whose new star is still to be celebrated.</summary>
    public static int? RecentlyUpgraded { get => Kept.Upgraded; set => Kept.Upgraded = value; }

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show()
    {
        // As long as no mount has ID 0, the lookup misses and falls back to the ridden mount, then
        // to the first.
        Kept.Selected = 0;
        RecentlyUpgraded = null;
        if (FeatureDoor.IsOpen(Client.Mount.GetFunc())) UI.Dialog.ShowUI<MountsDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var owned = Client.Mount.MountInfos;
        // Owned mounts go in as MountInfo and missing kinds as MountData, which MountItem shows as
        // an empty stall. With 2 of 5 kinds owned, 2 filled stalls are followed by 3 empty ones.
        List<object> stalls = [.. owned.Values, .. Client.Mount.MountDatas.Values.Where(kind => !owned.ContainsKey(kind.ID))];
        ItemScrollViewContent.setData(stalls, false);
        RefreshInfo();
    }

    public override void Renew() => SetData();

    public void SelectItem(MountInfo mount)
    {
        // Stored before the refresh, because each stall compares itself with CurrentSelectItemInfo
        // to show its selection mark.
        Kept.Selected = mount.Data.ID;
        foreach (var stall in Node.AllBelow<MountItem>()) stall.RefreshData();
        RefreshInfo();
    }

    /// <summary>
    /// One button both rides and recalls. With A ridden and B on the dais, A is called back and,
    /// once that succeeds, B is ridden; with A in both places, A is only called back.
    /// </summary>
    public void OnClickRecallButton()
    {
        if (OnDais() is not { } mount) return;
        Client.Scene.StopMoving();
        if (Client.Me.FollowMount is not { } ridden) Ride(mount);
        else Client.Mount.CancelFollow(ridden.Data.ID, isDone =>
        {
            if (IsWorking) SetData();
            if (isDone && ridden.Data != mount.Data) Ride(mount);
        });
    }

    public void OnClickLevelUpButton()
    {
        if (OnDais() is not { } mount) return;
        if (mount.HasAllStars) TextTip.Show("已升到最高星级");
        else StarUpgradeDialog.Show();
    }

    public void OnClickChangeNameButton()
    {
        if (OnDais() is not null) ChangeMountNameDialog.Show();
    }

    public void OnClickDecomposeButton()
    {
        if (OnDais() is not { } mount) return;
        if (mount.Data.DecomposeItemData is null) TextTip.Show("该坐骑无法分解");
        else AlertDialog.Show("是否确认分解坐骑?", AlertDialog.DialogType.Decompose, null, mount);
    }

    public void OnClickHandbookButton() => MountsHandbookDialog.Show();

    public void OnClickQuickShoeButton()
    {
        if (OnDais() is not { } mount) return;
        if (mount.Star < StarsForMap)
        {
            TextTip.Show(mapHint.Text);
            return;
        }
        CloseScreen();
        MapBoard.Show(true);
    }

    /// <summary>
    /// Takes the least rare kind as the example of how to get a mount. There must be at least one
    /// kind, since MinBy gives null for none.
    /// </summary>
    public void ShowSources() => GetPlaceDialog.Show(Client.Mount.MountDatas.Values.MinBy(static kind => kind.Rarity)!.RewardItem);

    protected override void OnCreate() => this.Hear(ShowDots, EventEnum.Item_AmountChange);

    /// <summary>The mount that a button is pressed for; tells a player who has none.</summary>
    static MountInfo? OnDais()
    {
        if (CurrentSelectItemInfo is null) TextTip.Show("请先获得坐骑");
        return CurrentSelectItemInfo;
    }

    void Ride(MountInfo mount) => Client.Mount.Follow(mount.Data.ID, isDone =>
    {
        if (!isDone || !IsWorking) return;
        SetData();
        showcase.Perform("show");
        TellOfFreeJourneys();
    });

    static void TellOfFreeJourneys()
    {
        // Told once while the flag stays set, and only if the ridden mount has a free journey
        // left. The flag is set before the player answers, so declining counts too.
        if (ModMount.hasAlertRidingUseShoes || Client.Me.FollowMount is not { FreeShoesInfo.NowValue: >= 1 }) return;
        ModMount.hasAlertRidingUseShoes = true;
        AlertDialog.Show("首次骑乘会自动勾选神行功能（仅自动启用一次，重启游戏重置）", AlertDialog.DialogType.Normal,
            static () => Client.Scene.UseShoes = true, null);
    }

    // Bells have come or gone, and with them new stars.
    void ShowDots()
    {
        ItemScrollViewContent.RefreshItemData();
        ShowButtons(CurrentSelectItemInfo);
    }

    void RefreshInfo()
    {
        var mount = CurrentSelectItemInfo;
        goFacts.Active = mount is not null;
        goNoMount.Active = mount is null;
        ShowButtons(mount);
        if (mount is null)
        {
            showcase.Reset();
            return;
        }
        // Turns a fallback into a fixed choice. Without it, recalling the ridden mount B could
        // make the dais jump to the first mount A.
        Kept.Selected = mount.Data.ID;
        txtMountName.Text = Label.Escape(mount.Name);
        txtMountIntroduce.Text = mount.Data.Intro;
        // The mount's Sex is the index, so SexImages needs an entry for each value that occurs.
        ImgSex.Path = SexImages[mount.Sex];
        txtMountAttribute.Text = $"移动速度加成:  {mount.SpeedUp}%\n神行技能冷却:  {mount.RestoreTime}秒\n神行次数上限:  {mount.MaxValue}次";
        Stars.StarLayout(mount.Star);
        showcase.ShowMount(mount.Data);
        // Comes after StarLayout, which stores the count that PopLast uses to find the newest
        // star. The mark is then cleared even if it names another mount, so that later refreshes
        // don't repeat the motion.
        if (RecentlyUpgraded == mount.Data.ID) CelebrateStar();
        RecentlyUpgraded = null;
    }

    void ShowButtons(MountInfo? mount)
    {
        bool reachesMap = mount is { Star: >= StarsForMap };
        BtnRide.SetGrey(mount is null);
        BtnStarUpgrade.SetGrey(mount is null or { HasAllStars: true });
        BtnChangeName.SetGrey(mount is null);
        // Null both without a mount and for a mount that can't be decomposed, so one test covers
        // the two.
        BtnDecompose.SetGrey(mount?.Data.DecomposeItemData is null);
        BtnQuickShoe.SetGrey(!reachesMap);
        mapHint.SetShown(!reachesMap);
        goStarDot.Active = mount is { CanGainStar: true };
        BtnRide.Node.GetBelow<Label>()!.Text = mount is { IsRidden: true } ? "召 回" : "骑 乘";
    }

    void CelebrateStar()
    {
        Stars.PopLast();
        showcase.ShowEffect("effects/Rising");
        showcase.Perform("show");
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
    }

    sealed class Memory
    {
        public int Selected;
        public int? Upgraded;
    }
}

/// <summary>The mounts on the main screen.</summary>
public sealed class MountName : WatchedEntry
{
    protected override bool IsWaiting => Client.Mount.MountInfos.Values.Any(static mount => mount.CanGainStar);

    public override SystemFunc? GetSystemFunc() => Client.Mount.GetFunc();
    public override void Show() => MountsDialog.Show();
}
