/*
 * Melts several amulets of one ID into a single one, by the recipe of the current tab. Choosing in
 * the list or pressing a slot changes the dial, and RefreshDial redraws slots, button and list
 * marks from it. OnComposeClick locks the board with isClicked, starts the animation and sends the
 * request; Answer unlocks it, redraws and presents the result. AmuletComposingItem draws one slot
 * and moves its picture.
 */
using System.Numerics;

namespace GameUI;

/// <summary>The recipes, in the order of the table "AmuletMerge".</summary>
public enum AmuletComposingTab { StarX2, MoonX2, MoonX4, SunX2, RainbowX2 }

/// <summary>The workshop: amulets of a kind are laid on a dial and melt into one, with luck a better one.</summary>
public sealed class PetAmuletComposingBoard : AmuletChoice
{
    const float MeetSeconds = 0.45f, NovaSeconds = 0.5f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetAmuletComposing, [MenuBackground, "UI/Dialog/Pet/PetAmuletComposingBoard"]);

    /// <summary>
    /// The laid amulets in slot order, never more than Recipe.Count. If four are laid and the next
    /// tab's recipe has the same ID but a Count of 2, the first two stay.
    /// </summary>
    List<AmuletInfo> dial = [];
    /// <summary>
    /// Set from the start of composing until Answer. Meanwhile tabs and amulets cannot be changed,
    /// so the dial handed to the request stays as it was.
    /// </summary>
    bool isClicked;

    public TabBar tabs = null!;
    public AmuletComposingItem[] items = [];
    public Label TxtMat_1 = null!, TxtMat_2 = null!, TxtProbability_1 = null!, TxtProbability_2 = null!;
    public PetProgress SliderProcess = null!;
    public Picture imgAim = null!;
    public Node Nova = null!;
    public Button compose = null!;

    AmuletComposingTab CurTab => (AmuletComposingTab)tabs.Current;
    AmuletMerge Recipe => Client.Pet.AmuletMerges[tabs.Current];

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Client.Pet.GetFunc())) UI.Dialog.ShowUI<PetAmuletComposingBoard>(ThisInfo);
    }

    public override void SetData() => SetCurComposingTab(tabs.Current);

    public void SetCurComposingTab(int tab)
    {
        if (isClicked) return;
        if (tab != tabs.Current) Content.ClearData(); // another list begins at its top
        // Recipe reads tabs.Current, so this must precede all that follows.
        tabs.Current = tab;
        var amulets = Client.Pet.GetAmuletInfos().FindAll(amulet => amulet.ID == Recipe.ID);
        // Another recipe takes others, or fewer of them; after a purchase all have been read anew.
        dial = [.. dial.Select(laid => amulets.Find(amulet => amulet.Identity == laid.Identity)).OfType<AmuletInfo>().Take(Recipe.Count)];
        List(amulets);
        RefreshDial();
        RefreshIntro();
        RefreshSlider();
    }

    public override bool IsBeingSelected(AmuletInfo amulet) => dial.Contains(amulet);

    /// <summary>Lays an amulet on the dial, or takes it back.</summary>
    public override void Choose(AmuletInfo amulet)
    {
        if (isClicked) return;
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        // Remove succeeds for an amulet already laid, which takes it back; otherwise it is added
        // if there is room. With a Count of 2 and A, B laid, pressing B leaves A, while pressing C
        // changes nothing.
        if (!dial.Remove(amulet) && dial.Count < Recipe.Count) dial.Add(amulet);
        RefreshDial();
    }

    public void OnComposeClick()
    {
        if (dial.Count < Recipe.Count) TextTip.Show("合成素材不足！");
        else if (isClicked) TextTip.Show("您点的太快啦");
        else
        {
            isClicked = true;
            foreach (var slot in items[..dial.Count]) slot.StartAnimation(MeetSeconds);
            After(MeetSeconds, () => Nova.Active = true);
            // The answer passes through a wait of 0.45 + 0.5 = 0.95 seconds, the flight and the
            // glow together, so that a quick reply does not cut them short.
            var melting = new Suspense(this, MeetSeconds + NovaSeconds);
            Client.Pet.SynthesisAmulet(dial, (isDone, made) => melting.Then(() => Answer(isDone, made)));
        }
    }

    public void ShowComposingRule() => PetAmuletComposingRuleDialog.Show();

    /// <summary>
    /// Keeps the owned amounts in the recipe's text current.
    /// </summary>
    protected override void OnCreate() => this.Hear(RefreshIntro, EventEnum.Item_AmountChange);

    void Answer(bool isDone, AmuletInfo? made)
    {
        // The board's own state matters just while it exists; a finished amulet is presented even
        // after it has closed.
        if (!IsDestroyed)
        {
            // Must be cleared before SetData, which returns early while the flag is set. The
            // redraw also puts the flown pictures back in their slots.
            isClicked = false;
            Nova.Active = false;
            if (isDone) dial.Clear();
            SetData();
        }
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_EquipStore_Crafting);
        PetAmuletDetailOnlyDialog.Show(made!);
    }

    void RefreshDial()
    {
        // Empty places get null: with a Count of 4 and two laid, places 0 and 1 show amulets, and
        // 2 and 3 show none.
        items.ShowEach([.. Enumerable.Range(0, Recipe.Count)], (slot, place) => slot.RefreshData(dial.ElementAtOrDefault(place)));
        compose.SetGrey(dial.Count < Recipe.Count);
        Content.RefreshItemData();
    }

    void RefreshIntro()
    {
        var kind = Client.Pet.AmuletDatas[Recipe.ID];
        // The better kind is the one with the following ID. The highest has none, so its own icon
        // is the aim and the second chance stays blank.
        var next = Client.Pet.AmuletDatas.GetValueOrDefault(Recipe.ID + 1);
        imgAim.Show((next ?? kind).Icon);
        TxtMat_1.Text = $"{kind.Name}（{Client.Pet.GetPetAmuletCount(kind.ID)}/{Recipe.Count}）";
        TxtMat_2.Text = $"金币（{GoodsText.Price(Client.Me.Gold.Amount)}/{GoodsText.Price(Recipe.Gold)}）";
        // Probability is the percentage for the better kind: 15 gives 85% for the same kind and
        // 15% for the next.
        TxtProbability_1.Text = $"{kind.Name}--{100 - Recipe.Probability}%";
        TxtProbability_2.Text = next is null || Recipe.Probability == 0 ? "" : $"{next.Name}--{Recipe.Probability}%";
    }

    void RefreshSlider()
    {
        // Two recipes have a progress bar. On the other tabs it is hidden, though the else branch
        // below still fills it.
        SliderProcess.SetShown(CurTab is AmuletComposingTab.SunX2 or AmuletComposingTab.RainbowX2);
        if (CurTab == AmuletComposingTab.SunX2) SliderProcess.SetData(Client.Pet.AmuletThree, Client.Pet.PetAmulet3Upper);
        else SliderProcess.SetData(Client.Pet.AmuletFour, Client.Pet.PetAmulet4Upper);
    }
}

/// <summary>A place on the workshop's dial.</summary>
public sealed class AmuletComposingItem : Component
{
    AmuletInfo? Info;
    Tween? flight;

    public Picture ImgIcon = null!;

    public void RefreshData(AmuletInfo? amulet)
    {
        Info = amulet;
        // A running flight would move the picture again after Fly(0) has put it back.
        flight?.Kill();
        Fly(0);
        ImgIcon.Show(amulet?.Data.Icon);
    }

    /// <summary>Lets the amulet fly to the dial's middle.</summary>
    public void StartAnimation(float seconds) => flight = Tween.Number(this, 0, 1, seconds, Fly).Ease(Easing.InQuad);

    public void RemoveToBag()
    {
        if (Info is not null) Node.GetAbove<PetAmuletComposingBoard>()!.Choose(Info);
    }

    /// <summary>
    /// Moves from the slot's own centre to the negated slot position. For a slot at (100, 40),
    /// halfway is (-50, -20) and the end is (-100, -40), the point from which slot positions are
    /// measured.
    /// </summary>
    void Fly(float way) => ImgIcon.Node.Rect!.AnchoredPosition = Vector2.Lerp(default, -Node.Rect!.AnchoredPosition, way);
}
