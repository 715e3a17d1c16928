namespace GameUI;

/// <summary>Presents a new pet. A click anywhere, or the back key, breaks its egg at once.</summary>
public sealed class GetPetBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetPetBoard, [BackGroundNoClick, "UI/Dialog/Pet/GetPetBoard"]);

    PetInfo newcomer = null!;

    public BK_PetAltarShow AltarShow = null!;
    public PetHeading heading = null!;
    public Label txtStory = null!;
    public Sound audGetHero = null!;

    /// <summary>All that is told of the pet, and the way on; it comes when the pet stands.</summary>
    public Node goNews = null!;

    public override bool HasTheStage => true;

    public static void Show(PetInfo pet, int eggID) => UI.Dialog.ShowUI<GetPetBoard>(ThisInfo, board => board.PlayGetPet(pet, eggID));

    public void Close()
    {
        CloseScreen();
        PetInfoBoard.instance?.Welcome(newcomer);
        Client.EventMgr.SendEvent(EventEnum.Dialog_CloseGetPetBoard, []);
    }

    void PlayGetPet(PetInfo pet, int eggID)
    {
        newcomer = pet;
        AudioController.Instance?.PlayShotAudio(audGetHero);
        heading.SetData(pet);
        txtStory.Text = pet.Data.Description;
        AltarShow.EggAnime.Show(Client.Item[eggID]!.Icon.Content);
        AltarShow.ShowHero(pet.Data, () => goNews.Active = true);
    }
}
