namespace GameUI;

/// <summary>Intensifies what a hero wears, piece after piece.</summary>
public sealed class EnchantBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Enchant, [MenuBackground, "UI/Dialog/Package/EnchantBoard"]) { SortIndex = 0 };

    public Label txtTitle = null!, labName = null!;
    public HeroFace heroIcon = null!;
    public EquipmentIcon[] itemButtons = [];
    public EquipUpgradeInfo itemList = null!;

    /// <summary>Takes the anvil's place while the hero wears nothing that could grow.</summary>
    public Node goBK = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();
    static HeroInfo Hero => Kept.heroInfo;

    /// <summary>Begins with the hero of the character board, or with another if only others wear something that can grow.</summary>
    public static void Show()
    {
        var mine = Client.Me.GetMyHeros();
        List<HeroInfo> heroes = [CharacterBoard.ShowHeroInfo.Data.MyInfo ?? mine[0], .. mine]; // that one may be a stranger to look at
        Show(heroes.Find(static hero => hero.Equips.Any(static piece => piece is { HasWorkForAnvil: true }))
            ?? heroes.Find(static hero => FirstPlace(hero) >= 0) ?? heroes[0]);
    }

    public static void Show(HeroInfo hero)
    {
        if (!FeatureDoor.IsOpen(Client.Equip.GetIntensifyFunc())) return;
        Kept.Take(hero);
        UI.Dialog.ShowUI<EnchantBoard>(ThisInfo);
    }

    public override void SetData()
    {
        // Who comes back from dressing may wear other things.
        if (Hero.Equips.ElementAtOrDefault(Kept.equipmentIndex) is not { IsPlain: false }) Kept.Take(Hero);
        var piece = Hero.Equips.ElementAtOrDefault(Kept.equipmentIndex);
        txtTitle.Text = Client.Equip.GetIntensifyFunc()!.DisplayName;
        labName.Text = Hero.Data.Name;
        heroIcon.SetData(Hero.Data);
        SetEqiupmentList();
        goBK.Active = piece is null;
        itemList.SetShown(piece is not null);
        if (piece is not null) itemList.SetData(piece, WornByTeam());
    }

    public override void Renew()
    {
        if (!goBK.Active) itemList.TakeNewMaterials();
    }

    public override void HideUI()
    {
        base.HideUI();
        Client.Me.SyncTotalBattlePower(null);
    }

    public void ShowEnchantEffect()
    {
        TextTip.Show("装备强化成功！");
        SetEqiupmentList();
        itemButtons[Kept.equipmentIndex].Jump();
    }

    public void SetEqiupmentList()
    {
        for (int i = 0; i < itemButtons.Length; i++)
        {
            itemButtons[i].SetInfo(Hero.Equips[i]);
            if (Hero.Equips[i] is null) itemButtons[i].UpdateEquipState(Hero.GetEquipState(i));
            itemButtons[i].Node.Find("Chosen")!.Active = i == Kept.equipmentIndex;
        }
    }

    /// <summary>Lays a piece on the anvil; an empty place leads to what the hero could wear there.</summary>
    public void SetEqiupment(int place)
    {
        if (Hero.Equips[place] is null) CharacterBoard.ShowEquip(Hero, place);
        else if (EquipUpgradeDialog.WhyNot(Hero.Equips[place]) is { } reason) TextTip.Show(reason);
        else if (place != Kept.equipmentIndex)
        {
            Kept.equipmentIndex = place;
            SetData();
        }
    }

    /// <summary>Leads to the first place for which there is something better to wear.</summary>
    public void Dress() =>
        CharacterBoard.ShowEquip(Hero, Math.Max(0, Array.FindIndex(itemButtons, static button => button.sprAdvice.Enabled)));

    public void ChooseHeroButton() => EnchantHeroDialog.Show(hero =>
    {
        Kept.Take(hero);
        SetData();
    });

    static List<EquipInfo> WornByTeam()
    {
        var heroes = Client.Me.GetMyHeros().Where(static hero => hero == Hero || Client.Campaign.Team.IsInTeam(hero.Data.ID));
        return [.. heroes.SelectMany(static hero => hero.Equips).OfType<EquipInfo>()];
    }

    /// <summary>Where the hero wears the first piece that can grow, right now if there is one; -1 for nowhere.</summary>
    static int FirstPlace(HeroInfo hero)
    {
        int place = Array.FindIndex(hero.Equips, static piece => piece is { HasWorkForAnvil: true });
        return place >= 0 ? place : Array.FindIndex(hero.Equips, static piece => piece is { IsPlain: false });
    }

    sealed class Memory
    {
        public HeroInfo heroInfo = null!;
        public int equipmentIndex;

        public void Take(HeroInfo hero)
        {
            heroInfo = hero;
            equipmentIndex = FirstPlace(hero);
        }
    }
}

/// <summary>Lets the player choose one of their heroes.</summary>
public sealed class EnchantHeroDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_EnchantHero, [BackGround, "UI/Dialog/Enchant/EnchantHeroDialog"]);

    Action<HeroInfo> take = null!;

    public LoopListContent scrollContent = null!;

    public static void Show(Action<HeroInfo> take) => UI.Dialog.ShowUI<EnchantHeroDialog>(ThisInfo, dialog => dialog.take = take);

    public override void SetData() => scrollContent.Refill(Client.Me.GetMyHeros(), popsUp: true);

    public void Choose(HeroInfo hero)
    {
        take(hero);
        CloseScreen();
    }
}

public sealed class EnchantHeroItem : ListItem<HeroInfo>
{
    public CommonHeroIcon heroIcon = null!;

    public override void RefreshData() => heroIcon.SetData(Info);

    public void Choose() => Node.GetAbove<EnchantHeroDialog>()!.Choose(Info);
}
