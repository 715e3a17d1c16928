namespace GameUI;

public enum PetInfoBoardTab { Basic, Washing, Map, Hatch }

/// <summary>The pets' court: the player's pets, washing, the catalogue and the nest.</summary>
public sealed class PetInfoBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetInfo, [MenuBackground, "UI/Dialog/Pet/PetInfoBoard"]);

    public Label TxtTitle = null!;
    public TabBar TogItems = null!;
    public PetPage[] Contents = [];

    /// <summary>The player's pets and the free places, beside the first two pages.</summary>
    public LoopListContent content = null!;
    public Node goList = null!, goNoPet = null!;

    /// <summary>Leads from the nest to the pet that has hatched there.</summary>
    public Node goNewcomer = null!;

    /// <summary>Leads to the nest, where a pet is ready to leave its egg.</summary>
    public Node goHatched = null!;

    public static PetInfoBoard? instance => UI.Dialog.GetBaseUI<PetInfoBoard>(ThisInfo.Type);

    /// <summary>The pet that all pet screens are about: the chosen one while the player has it, or else the best.</summary>
    public static PetInfo? CurrentPetInfo =>
        Kept.curPetInfo is { } pet && Client.Pet.GetPetInfo(pet.Data.ID, pet.Index) == pet ? pet
            : Kept.curPetInfo = Client.Pet.GetPetList().FirstOrDefault();

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show() => Show(Client.Pet.HasFirstHatched ? PetInfoBoardTab.Basic : PetInfoBoardTab.Hatch);

    public static void Show(PetInfoBoardTab tab)
    {
        if (!FeatureDoor.IsOpen(Client.Pet.GetFunc())) return;
        Kept.curTab = tab;
        Kept.curPetInfo = null;
        Kept.hasNewcomer = false;
        UI.Dialog.ShowUI<PetInfoBoard>(ThisInfo);
    }

    public static void SetCurrentPetInfo(PetInfo pet)
    {
        Kept.curPetInfo = pet;
        instance?.RefreshData();
    }

    public override void SetData()
    {
        var pets = Client.Pet.GetPetList();
        var free = Enumerable.Repeat<object>(PetIconType.None, Math.Max(0, Client.Pet.TotalGridCount - pets.Count));
        List<object> cells = [.. pets, .. free];
        if (Client.Pet.CanBuyGrid) cells.Add(PetIconType.AddIcon);
        int before = content.GetDataLength(), bought = before > 0 ? Math.Max(0, cells.Count - before) : 0;
        float scrolled = content.BarValue + bought * content.cellHeight; // keeps the lock in sight for the next purchase
        content.RefillAt(cells, scrolled);
        RefreshData();
    }

    public override void Renew() => SetData();

    public override void HideUI()
    {
        if (Client.IsInited) Client.Pet.SaveBattlePoint();
        base.HideUI();
    }

    public void ShowContent(int tab)
    {
        Kept.curTab = (PetInfoBoardTab)tab;
        RefreshData();
    }

    /// <summary>Shows the nest, where the next egg can follow; the player's pets begin with the new one.</summary>
    public void Welcome(PetInfo newcomer)
    {
        Kept.curPetInfo = newcomer;
        Kept.hasNewcomer = true;
        ShowContent((int)PetInfoBoardTab.Hatch);
    }

    public void RefreshData()
    {
        var tab = Kept.curTab;
        Kept.hasNewcomer &= tab != PetInfoBoardTab.Basic;
        goNewcomer.Active = Kept.hasNewcomer;
        TogItems.Current = (int)tab;
        TxtTitle.Text = tab == PetInfoBoardTab.Map ? "图鉴" : "宠物";
        goList.Active = tab is PetInfoBoardTab.Basic or PetInfoBoardTab.Washing;
        goNoPet.Active = goList.Active && CurrentPetInfo is null;
        content.RefreshItemData();
        if (goList.Active) FollowChosen();
        for (int i = 0; i < Contents.Length; i++) Contents[i].Node.Active = i == (int)tab && !goNoPet.Active;
        if (!goNoPet.Active) Contents[(int)tab].RefreshData();
    }

    public void ShowRule()
    {
        switch (Kept.curTab)
        {
            case PetInfoBoardTab.Basic: PetInfoRuleDialog.Show(); break;
            case PetInfoBoardTab.Washing: PetWashingRuleDialog.Show(); break;
            case PetInfoBoardTab.Map: PetMapRuleDialog.Show(); break;
            default: PetHatchRuleDialog.Show(); break;
        }
    }

    // A pet that has just come stands among the last, and one that has grown moves up. Otherwise the list stays where it was scrolled to.
    void FollowChosen()
    {
        if (CurrentPetInfo is not { } pet) return;
        var chosen = (pet, Client.Pet.GetPetList().IndexOf(pet));
        if (chosen != Kept.lastInSight) content.KeepInSight(pet);
        Kept.lastInSight = chosen;
    }

    protected override void OnCreate() => this.EachSecond(() => goHatched.Active = Client.Pet.HasHatched);

    sealed class Memory
    {
        public PetInfoBoardTab curTab;
        public PetInfo? curPetInfo;
        public bool hasNewcomer;

        /// <summary>The chosen pet and its place when the list last came to it.</summary>
        public (PetInfo?, int) lastInSight;
    }
}

/// <summary>A page of the <see cref="PetInfoBoard"/>.</summary>
public abstract class PetPage : Component
{
    /// <summary>The pages about one pet aren't shown without one.</summary>
    protected static PetInfo Pet => PetInfoBoard.CurrentPetInfo!;

    public abstract void RefreshData();

    /// <summary>Shows what a request has changed, if its board is still open.</summary>
    protected static void Refresh(bool isDone)
    {
        if (!isDone) return;
        PetInfoBoard.instance?.SetData();
        PetHatchBoard.instance?.SetData();
    }
}

/// <summary>The main screen's way to the pets.</summary>
public sealed class PetName : WatchedEntry
{
    protected override bool IsWaiting => Client.Pet.HasHatched;

    public override SystemFunc? GetSystemFunc() => Client.Pet.GetFunc();
    public override void Show() => PetInfoBoard.Show();
}
