namespace GameUI;

/// <summary>Hands out potions of experience from the bag to any hero. The server hears of them when it closes.</summary>
public sealed class HeroLvUpDialog : DialogUI
{
    const string strTitle = "（长按英雄头像即可快速使用";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroLvUp, [BackGround, "UI/Dialog/Package/HeroLvUpDialog"]);

    UsedUpGoods usedUp = null!;

    public LoopListContent scrollContent = null!, itemScrollContent = null!;
    public Label labTitle = null!;

    public static HeroLvUpDialog? instance => UI.Dialog.GetBaseUI<HeroLvUpDialog>(ThisInfo.Type);

    /// <summary>The kind that is handed out.</summary>
    [NotASetting] public ItemData Potion { get; private set; } = null!;

    /// <summary>The kind that a press means: right after the last of one still that.</summary>
    public ItemData Meant => usedUp.Meant ?? Potion;

    static List<ItemData> Potions => Client.Item.GetItems(ItemType.ExpPotion);

    public static void Show() => Show(Potions[0]);
    public static void Show(ItemData potion) => UI.Dialog.ShowUI<HeroLvUpDialog>(ThisInfo, dialog => dialog.Potion = potion);

    public override void SetData()
    {
        scrollContent.Refill(Client.Me.GetMyHeros(), popsUp: true);
        SetItemListData();
    }

    /// <summary>Leaves the heroes in their places, as a hand may be on one of them, and the chosen potion as it is.</summary>
    public override void Renew()
    {
        scrollContent.RefreshItemData();
        ListPotions();
    }

    public override void HideUI()
    {
        Client.DataPack.AddAllWait();
        base.HideUI();
    }

    /// <summary>
    /// Lists the potions, those that the player has first. When the chosen kind has run out, the strongest other is taken.
    /// </summary>
    public void SetItemListData()
    {
        Choose(Potion is { NowAmount: > 0 } ? Potion : Potions.FindLast(static kind => kind.NowAmount > 0) ?? Potion ?? Potions[0]);
        ListPotions();
    }

    /// <summary>The last of the chosen kind has been drunk.</summary>
    public void TakeOther()
    {
        var last = Potion;
        SetItemListData();
        usedUp.Note(last);
    }

    public void Choose(ItemData potion)
    {
        usedUp.Forget();
        Potion = potion;
        labTitle.Text = $"{strTitle}{potion.Name}）";
        RefreshItemData();
    }

    public void RefreshItemData() => itemScrollContent.RefreshItemData();

    protected override void OnCreate() => usedUp = Node.Add<UsedUpGoods>();

    void ListPotions() => itemScrollContent.Refill(Potions.OrderBy(static kind => kind.NowAmount < 1).ToList(), popsUp: true);
}

/// <summary>A hero who drinks the chosen potion with each click.</summary>
public sealed class HeroLvUpItem : ListItem<HeroInfo>
{
    public HeroFace face = null!;
    public Picture sprCareer = null!;
    public Label labName = null!;
    public RankStars stars = null!;
    public LevelBar ExpBar = null!;
    public Node goLvUpEffect = null!;
    public Button button = null!;

    protected override string KnownAs => LayoutParts.TextOf(Info.Data.ID);

    public override void RefreshData()
    {
        face.SetData(Info.Data);
        sprCareer.Show(Info.Data.Career!.Icon);
        labName.Text = Info.Data.Name + Info.Rating.Data.ColoredSuffix;
        stars.StarLayout(Info.Rank);
        ExpBar.Show(Info.Level, run: false);
    }

    public void AddLevelExp()
    {
        var dialog = HeroLvUpDialog.instance!;
        if (dialog.Meant.NowAmount < 1) Refuse($"{dialog.Meant.Name}已用完");
        else if (Info.Level.IsMaxExp) Refuse("英雄等级已满");
        else
        {
            dialog.Potion.MyInfo!.Use(1, [Info], null);
            ExpBar.Show(Info.Level, run: true);
            if (dialog.Potion.NowAmount > 0) dialog.RefreshItemData();
            else dialog.TakeOther();
        }
    }

    public void ShowLevelUp()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
        TimedMotion.PlayGroup(goLvUpEffect, 0);
    }

    void Refuse(string reason)
    {
        TextTip.Show(reason);
        button.StopRepeating();
    }
}

/// <summary>A kind of potion to choose. One that the player has none of tells where to get more.</summary>
public sealed class AddExpItem : ListItem<ItemData>
{
    public PotionSlot slot = null!;
    public Node goChosen = null!;

    public override void RefreshData()
    {
        slot.SetData(Info);
        goChosen.Active = HeroLvUpDialog.instance!.Potion == Info;
    }

    public void Choose()
    {
        HeroLvUpDialog.instance!.Choose(Info);
        if (Info.NowAmount < 1) GetPlaceDialog.Show(Info);
    }
}
