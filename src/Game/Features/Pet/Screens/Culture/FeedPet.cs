/*
 * Shows the kinds of food and feeds the chosen one to the current pet, one piece for each request.
 * A click on a PetPropItem goes up to ShowDetail and on to SetData; OnUseClick sends the request
 * that fits the item's type. The answer goes to CulturePetBoard.Answer, which on success fills
 * this page again with the new amounts. WhyNot decides both the grey of the button and the
 * refusal, so the two agree.
 */
namespace GameUI;

/// <summary>The food of pets, and the chosen one with what it does. Its button feeds on while it is held.</summary>
public sealed class FeedPet : Component
{
    PetPropItem? chosen;
    bool isAsking;

    public PetPropItem[] _props = [];
    public Label name = null!, describe = null!, itemDescribe = null!, useText = null!;
    public Node UseButton = null!, ReviceButton = null!;

    static PetInfo Pet => CulturePetBoard.petInfo;
    /// <summary>
    /// Until the player chooses, the first cell counts as chosen, so _props must not be empty.
    /// </summary>
    ItemData Food => (chosen ?? _props[0]).Data;

    public void SetData()
    {
        var food = Food;
        // Compares the food and not the cells, so the first one is marked even while chosen is
        // null.
        foreach (var cell in _props) cell.SetData(cell.Data == food);
        name.Text = food.Name;
        describe.Text = $"作用：{food.GetDescription()}";
        itemDescribe.Text = food.Story;
        // Only items of this type have a count to tell. Their ID serves as the number of the
        // QualityType, so the two numberings must match.
        useText.Text = food.ItemType != ItemType.PetQualityLimit ? ""
            : $"已使用:{food.Name}({Pet.GetUseQualityPotionCount((QualityType)food.ID)}/{Client.Pet.QualityPotionUseUpper})";
        // With 3 pieces left the button for feeding shows; at 0 the one that leads to more takes
        // its place.
        UseButton.Active = food.NowAmount > 0;
        ReviceButton.Active = food.NowAmount == 0;
        UseButton.Get<Button>()!.SetGrey(WhyNot(food) is not null);
    }

    public void ShowDetail(PetPropItem cell)
    {
        chosen = cell;
        SetData();
    }

    public void OnReviceClick() => GetPlaceDialog.Show(Food);

    public void OnUseClick()
    {
        if (isAsking) return; // limits are tested against what the last answer said
        if (WhyNot(Food) is { } refusal)
        {
            TextTip.Show(refusal);
            // A button still held down would bring up the same refusal again and again.
            UseButton.Get<Button>()!.StopRepeating();
            return;
        }
        var board = Node.GetAbove<CulturePetBoard>()!;
        // Set before the request goes out; set afterwards, an answer that came at once would leave
        // it on and block feeding.
        isAsking = true;
        if (Food.ItemType == ItemType.PetExpPotion) Client.Pet.UseExpPotion(Pet, Food, 1, Answer);
        else if (Food.ItemType == ItemType.PetStaPotion) Client.Pet.UseEnergyPotion(Pet, Food, 1, Answer);
        else Client.Pet.UseQualityUpperPotion(Pet, Food, 1, Answer);

        void Answer(bool isDone)
        {
            // Cleared after a failure too, or the page would take no further press.
            isAsking = false;
            board.Answer(isDone);
        }
    }

    /// <summary>
    /// Whatever is neither experience nor energy counts as an aptitude pill. A wild pet may eat the
    /// first two but no pills. With a limit of 10, the tenth pill is still taken and the eleventh
    /// refused; growth has a ceiling of its own besides.
    /// </summary>
    static string? WhyNot(ItemData food) => food.ItemType switch
    {
        ItemType.PetExpPotion => Pet.Level.IsMaxExp ? "当前经验值已满!" : null,
        ItemType.PetStaPotion => Pet.PetEnergy.NowValue >= Pet.Energy_Max ? "当前活力值已满!" : null,
        _ when Pet.IsWild => PetInfo.NotTamed,
        _ when Pet.GetUseQualityPotionCount((QualityType)food.ID) >= Client.Pet.QualityPotionUseUpper => "资质丸使用已达上限!",
        _ => food.ID == (int)QualityType.Growth && Pet.QualityIsMax(QualityType.Growth) ? "当前成长值已达上限!" : null,
    };
}

/// <summary>One kind of food, with how much of it there is.</summary>
public sealed class PetPropItem : Component
{
    public int item;
    public CommonItemIcon icon = null!;
    public Node goChosen = null!;

    /// <summary>
    /// Looked up by the number in item, which must be in the item table.
    /// </summary>
    public ItemData Data => Client.Item[item]!;

    public void SetData(bool isChosen)
    {
        icon.SetItemIconData(Data, Data.NowAmount);
        icon.SetGrey(Data.NowAmount == 0);
        goChosen.Active = isChosen;
    }

    public void Choose() => Node.GetAbove<FeedPet>()!.ShowDetail(this);
}
