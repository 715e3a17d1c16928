/*
 * Shows the current pet next to the result that GetWashed holds for it, and sends washing and
 * saving to Client.Pet. RefreshData draws both sides and ends in RefreshConsume, which can also
 * run alone, as it depends only on the pet and the toggles. The price, the ice and the request
 * take the same CurWashingOption, so what the player sees is what is asked for. A new result
 * becomes the pet's own only through OnSaveClick.
 */
namespace GameUI;

/// <summary>Washing: the pet as it is, and beside it what was drawn for it and isn't saved yet.</summary>
public sealed class WashingContent : PetPage
{
    /// <summary>
    /// The pet that the toggles were set for. It is forgotten when the page is disabled, so coming
    /// back clears them.
    /// </summary>
    PetInfo? shown;

    public WashingSituation situationBefore = null!, situationAfter = null!;
    public Node before = null!, after = null!, goSave = null!, ObjWashingOption = null!;
    public Toggle qualityOnly = null!, skillOnly = null!;
    public CostRow ConsumeItem = null!;
    public Label txtWash = null!;

    /// <summary>
    /// The aptitudes come first: if both toggles were on, the option would be QualityOnly.
    /// </summary>
    WashingOption CurWashingOption =>
        qualityOnly.On ? WashingOption.QualityOnly : skillOnly.On ? WashingOption.SkillOnly : WashingOption.None;

    public override void RefreshData()
    {
        var pet = Pet;
        // A refresh after washing finds the same pet and keeps the toggles; another pet starts
        // with both off, so that it isn't washed by a choice made for the last one.
        if (shown != pet)
        {
            shown = pet;
            qualityOnly.On = false;
            skillOnly.On = false;
        }
        var result = pet.GetWashed();
        ObjWashingOption.Active = !pet.IsWild;
        before.Active = result is null;
        after.Active = goSave.Active = result is not null;
        txtWash.Text = result is null ? "洗 炼" : "继续洗炼";
        situationBefore.SetData(pet);
        situationBefore.energy.SetData(pet);
        situationAfter.energy.SetData(pet); // no washing changes it
        // Without a result situationAfter keeps what it showed last. The mark for growth is added
        // behind those that CalculateAttributeIsRecommanded gives.
        if (result is not null)
            situationAfter.SetData(result, better:
                [.. pet.CalculateAttributeIsRecommanded(pet, result), result.IsBetterIn(QualityType.Growth, pet)]);
        RefreshConsume();
    }

    public void RefreshConsume()
    {
        var (item, amount) = Client.Pet.GetWashingCost(Pet, CurWashingOption);
        ConsumeItem.SetData(item, amount);
        situationBefore.RefreshIceImage(CurWashingOption);
        situationAfter.RefreshIceImage(CurWashingOption);
    }

    public void OnWashingClick()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would wash away what nobody has read
        var (item, amount) = Client.Pet.GetWashingCost(Pet, CurWashingOption);
        // Lack of goods is settled first, so the warning comes only when washing can go on. It is
        // for an unmutated pet with a mutated result waiting; if the pet itself is mutated,
        // washing goes on unasked.
        if (item.NowAmount < amount) ConsumeItem.ShowSources();
        else if (Pet.Status != PetStatus.Mutation && Pet.GetWashed() is { Status: PetStatus.Mutation })
            NoticeTip.Show(NoticeTipData.Loss("洗出的变异宠物尚未保存，继续洗炼将失去它。是否继续？", Wash));
        else Wash();
    }

    public void OnSaveClick() => Client.Pet.SaveWashing(Pet, Refresh);

    protected override void OnDisable() => shown = null;

    void Wash() => Client.Pet.Washing(Pet, CurWashingOption, isDone =>
    {
        // Refresh comes first because it turns the result's side on, which the next line tests.
        // The answer may also arrive after the page is gone, hence IsDestroyed.
        Refresh(isDone);
        if (isDone && !IsDestroyed && after.IsActive) situationAfter.figure.ShowEffect("effects/Rising");
    });
}

/// <summary>All that washing can change of a pet.</summary>
public sealed class WashingSituation : Component
{
    public PetHeading heading = null!;
    public CharacterRotate figure = null!;
    public PetQuality quality = null!;
    public PetSkill skills = null!;
    public PetEnergyLine energy = null!;
    public Node QualityIce = null!, SkillIce = null!;

    /// <param name="better">The aptitudes to mark.</param>
    public void SetData(PetInfo pet, List<bool>? better = null)
    {
        heading.SetData(pet);
        figure.ShowSingleHero(pet.Data);
        quality.SetData(pet);
        quality.Mark(better);
        skills.SetData(pet);
    }

    /// <summary>What isn't washed lies under ice.</summary>
    public void RefreshIceImage(WashingOption option)
    {
        // The option names what is washed, so the ice covers the other part; with None both are
        // clear.
        QualityIce.Active = option == WashingOption.SkillOnly;
        SkillIce.Active = option == WashingOption.QualityOnly;
    }
}
