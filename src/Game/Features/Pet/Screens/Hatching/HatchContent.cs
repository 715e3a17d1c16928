/*
 * Runs the nest page: the player picks a waiting egg, has it hatched, and collects the pet or pays
 * to end the wait. RefreshData reads the eggs and hands over to TurnPage, which redraws the cells,
 * the figure and the button and ends in CountDown. The chosen place and the page are kept here,
 * while the state of the nest is read afresh from Client.Pet. A cell reports its choice to the
 * page, and Hatch picks the next step from that state.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The nest, in which one egg hatches at a time, and the eggs that wait, page by page.</summary>
public sealed class HatchContent : PetPage
{
    const int Columns = 3;

    List<PetEggInfo> eggs = [];
    int curIndex;
    int? selected; // eggs of a kind are alike, so it is the place that is chosen

    public PetEggItem[] items = [];
    public CharacterRotate figure = null!;
    public Label TxtCountDown = null!, TxtHatchBtn = null!, TxtIndex = null!;
    public Node ObjHatch = null!, ObjLeft = null!, ObjRight = null!, effect = null!, goHatched = null!;

    /// <summary>
    /// An ID of 0 means an empty nest. Occupied with time left is hatching; occupied with none left
    /// is a pet ready to be collected.
    /// </summary>
    static bool IsOccupied => Client.Pet.CurrentHatchID != 0;
    static bool IsHatching => IsOccupied && Client.Pet.RemainHatchTime > 0;

    /// <summary>
    /// Rounds up, and an empty list still has one page: with 6 cells, 7 eggs give (7 + 5) / 6 = 2.
    /// There must be at least one cell.
    /// </summary>
    int PageCount => Math.Max(1, (eggs.Count + items.Length - 1) / items.Length);
    /// <summary>
    /// The egg in the nest goes before the chosen one. With nothing chosen the comparison with null
    /// is false, so the result is null, as it is for a place past the last egg.
    /// </summary>
    ItemData? Egg => IsOccupied ? Client.Item[Client.Pet.CurrentHatchID] : selected < eggs.Count ? eggs[selected.Value].Data : null;

    public override void RefreshData()
    {
        var now = Client.Pet.GetEggs() ?? [];
        // Has to come before eggs is replaced, since it compares the old list with the new one.
        selected = PlaceOfChosen(now);
        eggs = now;
        TurnPage(0);
    }

    /// <summary>
    /// With 0 it redraws the same page, or the last one left if the list has shrunk.
    /// </summary>
    public void TurnPage(int by)
    {
        curIndex = Math.Clamp(curIndex + by, 0, PageCount - 1);
        for (int cell = 0, place = curIndex * items.Length; cell < items.Length; cell++, place++)
            items[cell].SetData(eggs.ElementAtOrDefault(place), place == selected);
        TxtIndex.Text = $"{curIndex + 1}/{PageCount}";
        ObjLeft.Active = curIndex > 0;
        ObjRight.Active = curIndex < PageCount - 1;
        if (Egg is { } egg) figure.ShowFigure($"models/egg/{egg.Icon.Content.SpriteName}");
        else figure.Reset();
        ObjHatch.Active = Egg is not null;
        CountDown();
    }

    public void SetCurSelectedEgg(PetEggItem cell)
    {
        // The place counts through all pages: with 6 cells, the third cell of the second page
        // gives 1 * 6 + 2 = 8.
        selected = curIndex * items.Length + Array.IndexOf(items, cell);
        TurnPage(0);
    }

    public void Hatch()
    {
        // A full pet list is checked before both ways of finishing, so nobody is asked to pay for
        // a pet that has no room.
        if (IsOccupied && Client.Pet.GetPetList().Count >= Client.Pet.TotalGridCount) OfferPlace();
        else if (IsHatching) PetHatchImmediatelyDialog.Show(static () => Finish(isImmediately: true));
        else if (IsOccupied) Finish(isImmediately: false);
        else if (Egg is { } egg) Client.Pet.StartHatch(egg.ID, OnBegun);
        selected = null;
    }

    public void FindEggs(int kind) => GetPlaceDialog.Show(Client.Item.GetItems(ItemType.PetEgg)[kind]);

    protected override void OnCreate()
    {
        for (int first = 0; first < items.Length; first += Columns)
            items[first].Node.GetOrAdd<FocusItem>().Left = ObjHatch.GetOrAdd<FocusItem>(); // and not back to the city
        this.EachSecond(CountDown);
        this.Hear(RefreshData, EventEnum.Item_AmountChange);
    }

    protected override void OnDisable()
    {
        curIndex = 0;
        selected = null;
    }

    // Eggs of a kind lie together, and others may have come to lie before them.
    int? PlaceOfChosen(List<PetEggInfo> now)
    {
        if (selected is not { } before || eggs.ElementAtOrDefault(before) is not { } chosen) return null;
        // Keeps the offset within the kind. If the second B of A A B B is chosen (3) and an A is
        // added, B now starts at 3 instead of 2, so the place becomes 3 + 3 - 2 = 4. If that place
        // no longer holds the same kind, the choice is dropped.
        int place = before + now.IndexOf(chosen) - eggs.IndexOf(chosen);
        return now.ElementAtOrDefault(place) == chosen ? place : null;
    }

    // Nobody would guess that the first pet needn't be waited for.
    void OnBegun(bool isDone)
    {
        Refresh(isDone: true); // refused, another egg can be chosen
        // The nest is occupied by now, so this second call goes on to the free offer or the
        // collecting, not to another start.
        if (isDone && IsWorking && Client.Pet.HatchImmediatelyCost == 0) Hatch();
    }

    // Somewhere the pet has to live. Who would rather release another one can do so first.
    static void OfferPlace()
    {
        TextTip.Show("宠物栏位已满");
        if (Client.Pet.CanBuyGrid) BuyGridDialog.Offer();
    }

    static void Finish(bool isImmediately)
    {
        // Read before the request, because the nest may have changed by the time the reply needs
        // the egg's ID.
        int eggID = Client.Pet.CurrentHatchID;
        Client.Pet.FinishHatch(eggID, isImmediately, (_, pet) =>
        {
            if (pet is not null) GetPetBoard.Show(pet, eggID);
        });
    }

    void CountDown()
    {
        effect.Active = IsHatching;
        goHatched.Active = Client.Pet.HasHatched;
        (TxtHatchBtn.Text, TxtCountDown.Text) =
            IsHatching ? ("正在孵化中", $"孵化还需 {CommonUtil.GetFullFormatTime(Client.Pet.RemainHatchTime)}")
            : IsOccupied ? ("领取宠物", "蛋壳里有动静了")
            : ("孵化", Egg?.Name ?? (eggs.Count > 0 ? "选一枚灵蛋放进窝里" : "窝还空着，先去寻一枚灵蛋"));
    }
}

/// <summary>A place for an egg that waits.</summary>
public sealed class PetEggItem : Component
{
    public Picture eggIcon = null!;
    public Node ObjOnClick = null!;

    public void SetData(PetEggInfo? egg, bool isChosen)
    {
        eggIcon.Show(egg?.Data.Icon.Content);
        // A cell behind the last egg can be chosen too, but shows no mark.
        ObjOnClick.Active = isChosen && egg is not null;
    }

    public void Choose()
    {
        var nest = Node.GetAbove<HatchContent>()!;
        // Choosing comes first: it makes the hatch button active, and only then can the focus move
        // there.
        nest.SetCurSelectedEgg(this);
        FocusManager.Ins.GoOnTo(nest.ObjHatch);
    }
}

/// <summary>Offers to end the hatching now, for gold.</summary>
public sealed class PetHatchImmediatelyDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetHatchImmediately, [BackGround, "UI/Dialog/Pet/PetHatchImmediatelyDialog"]);

    Action okAction = null!;

    public Label TxtCost = null!;
    public Picture ImgPet = null!, imgOk = null!;

    /// <summary>
    /// The action runs on OK alone; closing the dialog in another way leaves the egg as it is.
    /// </summary>
    public static void Show(Action onDone) => UI.Dialog.ShowUI<PetHatchImmediatelyDialog>(ThisInfo, dialog => dialog.okAction = onDone);

    public override void SetData()
    {
        long cost = Client.Pet.HatchImmediatelyCost;
        TxtCost.Text = cost > 0 ? $"{cost}" : Client.Pet.HasFirstHatched ? "免费" : "首次免费";
        imgOk.Wear(ButtonColors.ForOffer(isFree: cost < 1, isSoldOut: false));
        ImgPet.Show(Client.Item[Client.Pet.CurrentHatchID]?.Icon.Content);
    }

    public void OkButton()
    {
        CloseScreen();
        okAction();
    }
}
