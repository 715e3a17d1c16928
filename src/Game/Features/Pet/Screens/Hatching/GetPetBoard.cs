namespace GameUI;

/// <summary>Presents a new pet: its egg rocks, shines and breaks. A click anywhere, or the back key, cuts that short.</summary>
public sealed class GetPetBoard : DialogUI
{
    const float GlowAt = 0.6f, BreakAt = 3, NameAfter = 0.2f;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_GetPetBoard, ["UI/Dialog/Common/DialogBackGroundNoClick", "UI/Dialog/Pet/GetPetBoard"]);

    PetInfo pet = null!;

    public Picture ImgEgg = null!;
    public CharacterRotate figure = null!;
    public PetHeading heading = null!;
    public Label txtStory = null!;
    public Node goEgg = null!, goBeginEffect = null!, goEndEffect = null!, goNews = null!;

    public static void Show(PetInfo pet, int eggID) => UI.Dialog.ShowUI<GetPetBoard>(ThisInfo, board => board.PlayGetPet(pet, eggID));

    /// <summary>Breaks the egg, if it is still whole.</summary>
    public void ShowEndEffect()
    {
        if (!goEgg.Active) return;
        (goEgg.Active, goEndEffect.Active) = (false, true);
        figure.SetShown(true);
        figure.ShowSingleHero(pet.Data);
        figure.ShowEffect("effects/Rising");
        figure.Perform("show");
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        After(NameAfter, () => goNews.Active = true);
    }

    public void Close()
    {
        CloseScreen();
        Client.EventMgr.SendEvent(EventEnum.Dialog_CloseGetPetBoard, []);
    }

    void PlayGetPet(PetInfo hatched, int eggID)
    {
        pet = hatched;
        heading.SetData(pet);
        txtStory.Text = pet.Data.Description;
        ImgEgg.Show(Client.Item[eggID]!.Icon.Content);
        After(GlowAt, () => goBeginEffect.Active = true);
        After(BreakAt, ShowEndEffect);
    }
}
