/*
 * Shows the current pet with one of two pages below it, feeding on tab 0 and aptitudes on tab 1.
 * Show sets the tab before the screen is filled, and SetData, Renew and a change of tab all run
 * through ChangeActive, which draws the shared parts and then the open page. FeedPet reports its
 * requests to Answer, which redraws the board and plays the effect.
 */
namespace GameUI;

/// <summary>Raises the current pet: feeding on one page, aptitudes and refining on the other.</summary>
public sealed class CulturePetBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_CulturePet, [BackGround, "UI/Dialog/Pet/CulturePetBoard"]);

    public PetHeading heading = null!;
    public CharacterRotate figure = null!;
    public PetVitals vitals = null!;
    public PetQuality quality = null!;
    public TabBar tabs = null!;
    public Button switchPet = null!;
    public FeedPet feedPet = null!;
    public QualificationPet qualificationPet = null!;

    /// <summary>
    /// Read from PetInfoBoard each time, so a switch there holds here too. The board needs a
    /// current pet.
    /// </summary>
    public static PetInfo petInfo => PetInfoBoard.CurrentPetInfo!;

    public static void Show(bool isFeed) => UI.Dialog.ShowUI<CulturePetBoard>(ThisInfo, board => board.tabs.Current = isFeed ? 0 : 1);

    public override void SetData() => ChangeActive(tabs.Current);

    public override void Renew() => SetData();

    public void ChangeActive(int tab)
    {
        bool isFeed = tab == 0;
        tabs.Current = tab;
        feedPet.Node.Active = isFeed;
        qualificationPet.Node.Active = !isFeed;
        switchPet.SetGrey(!PetSelectDialog.HasChoice);
        heading.SetData(petInfo);
        figure.ShowSingleHero(petInfo.Data);
        vitals.SetData(petInfo);
        // Gains are shown beside the aptitudes only on the second page; feeding passes null.
        quality.SetData(petInfo, isFeed ? null : qualificationPet.GetGain);
        if (isFeed) feedPet.SetData();
        else qualificationPet.SetData();
    }

    /// <summary>Shows that the pet has grown.</summary>
    public void Answer(bool isDone)
    {
        // The board may have been closed while the request was under way.
        if (!isDone || IsDestroyed) return;
        SetData();
        figure.ShowEffect("effects/Growing");
        AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
    }

    public void OnSwitchPet() => PetSelectDialog.Show(isMain: true, pet =>
    {
        // The material was picked with the former pet in view, so it is dropped before another
        // becomes current.
        qualificationPet.ForgetMaterial();
        PetInfoBoard.SetCurrentPetInfo(pet);
    });

    public void ShowCultureRule() => PetCultureRuleDialog.Show();
}
