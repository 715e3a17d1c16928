/*
 * Lists the kinds of one PetType and shows the chosen kind in detail. ShowKinds fills the list; a
 * click on a PetMapIconItem goes up to SetPetData, which stores the choice and redraws both the
 * details and the list. PetMapData is the state they share: the items compare themselves with it
 * to show which is selected. What the player hasn't owned, as HasOwned tells, stays hidden in both
 * places.
 */
using Game;

namespace GameUI;

/// <summary>The catalogue of all kinds of pets; those that the player never had keep their secrets.</summary>
public sealed class MapContent : PetPage
{
    public LoopListContent content = null!;
    public TabBar tabs = null!;
    public Toggle mutation = null!;
    public CharacterRotate figure = null!;
    public Label name = null!, txtStory = null!, TxtGetway = null!;
    public Label life = null!, PAttack = null!, PArmor = null!, MAttack = null!, MArmor = null!, AttackRate = null!;
    public PetSkill skills = null!;
    public Node goCampaign = null!;

    /// <summary>
    /// Null before the first showing and again once the page is disabled, so the next showing
    /// starts with the first normal kind.
    /// </summary>
    [NotASetting] public PetData? PetMapData { get; private set; }
    public bool isMutation => mutation.On;

    public void ShowKinds(int tab)
    {
        tabs.Current = tab;
        // Tab numbers are the values of PetType: 0 lists the normal kinds, 1 the senior ones.
        List<PetData> petDatas = [.. Client.Pet.PetDatas.Values.Where(kind => kind.PetType == (PetType)tab)];
        // Fills only an empty choice, so changing tabs keeps the details of the kind chosen
        // before. With nothing chosen, the tab must have at least one kind.
        PetMapData ??= petDatas[0];
        content.setData(petDatas, false);
    }

    public void SetPetData(PetData data)
    {
        PetMapData = data;
        RefreshData();
    }

    public override void RefreshData()
    {
        // Sets PetMapData as well as the list, which the next line relies on.
        if (PetMapData is null) ShowKinds((int)PetType.Normal);
        var kind = PetMapData!;
        bool isKnown = Client.Pet.HasOwned(kind);
        (name.Text, txtStory.Text) = isKnown ? (kind.Name, kind.Description) : ("未解锁", "孵出一只，才知道它的脾气。");
        life.Text = Tell(kind.Life_a);
        PAttack.Text = Tell(kind.PAttack_a);
        PArmor.Text = Tell(kind.PArmor_a);
        MAttack.Text = Tell(kind.MAttack_a);
        MArmor.Text = Tell(kind.MArmor_a);
        AttackRate.Text = Tell(kind.AttackRate);
        figure.ShowFigure(isMutation ? kind.Model + "_m" : kind.Model);
        skills.SetData(kind, isLocked: !isKnown);
        goCampaign.Active = kind.OwnEgg is null;
        TxtGetway.Text = kind.OwnEgg is { } egg ? $"只出自{egg.Name}，商店偶尔有售" : "";
        // The items read the mutation toggle and the choice themselves, so they are redrawn
        // whenever either may have changed.
        content.RefreshItemData();

        // Mutation adds a share of the aptitude: if MutationGrowth were 0.1, an aptitude of 1.2
        // would be told as 1.32.
        string Tell(float aptitude) => isKnown ? $"{aptitude * (isMutation ? 1 + Client.Pet.MutationGrowth : 1):0.##}" : "???";
    }

    public void GotoShop() => StoreBoard.Show();

    public void GotoCampaign() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Adventure);

    protected override void OnDisable() => PetMapData = null;
}

/// <summary>A kind of pet in the catalogue.</summary>
public sealed class PetMapIconItem : ListItem<PetData>
{
    public Picture icon = null!;
    public Label labName = null!;
    public Node ImgIsSelected = null!;

    MapContent map => Node.GetAbove<MapContent>()!;

    protected override string KnownAs => $"{Info.ID}";

    public override void RefreshData()
    {
        icon.Show((map.isMutation ? Info.MutationIcon : Info.NormalIcon).Content);
        bool isKnown = Client.Pet.HasOwned(Info);
        icon.SetGrey(!isKnown);
        labName.Text = isKnown ? Info.Name : "未解锁";
        ImgIsSelected.Active = map.PetMapData == Info;
    }

    public void OnIconClick() => map.SetPetData(Info);
}
