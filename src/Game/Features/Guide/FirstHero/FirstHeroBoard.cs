namespace GameUI;

/// <summary>What both boards share on which a new player takes a first hero: the name, and the way into the city.</summary>
public abstract class FirstHeroBoard : DialogUI
{
    bool isAsking;

    public TextField InputField = null!;

    /// <summary>The hero who is shown; -1 before the first.</summary>
    public int CurrentHeroID { get; protected set; } = -1;

    /// <summary>Leaves whatever scene there is for the choice; while a store reviews the game, for the plain one.</summary>
    public static void Begin()
    {
        UIInfo.IsFirstStart = true;
        if (Client.Config.IsInReview) GameUIInterface.LoadSceneAsync(UISceneName.SCENE_EMPTY, FakeChooseHeroBoard.Show);
        else GameUIInterface.LoadSceneAsync(UISceneName.SCENE_CHOOSE_CHARACTER, ChooseHeroBoard.Show);
    }

    public override void SetData()
    {
        SetRandomName();
        MainUICamera.instance.IgnoreLatePresses(1); // whoever still presses through the opening hasn't chosen
    }

    public void SetRandomName() => InputField.Text = Client.Words.GetFilteredNickName();

    public void ChangeName()
    {
        if (isAsking) return;
        string name = Writing.NameIn(InputField);
        if (name == "") TextTip.Show("请输入昵称!");
        else if (Writing.IsDecent(name, "昵称")) Take(Client.Hero[CurrentHeroID]!, name);
    }

    void Take(HeroData hero, string name)
    {
        isAsking = true;
        hero.FirstUnlock(name, isTaken =>
        {
            isAsking = false;
            if (isTaken) SetOut(hero);
        });
    }

    void SetOut(HeroData hero)
    {
        LoadingBar.Show(Client.Guide.GetTip(), null);
        UIInfo.IsFirstStart = false;
        CloseScreen();
        Client.Login.LoginServer(1);
        Client.Me.ChangeAvatar(hero.ID, static _ =>
        {
            if (Client.IsInited) EnterServer.ShowCity();
        });
    }
}

/// <summary>The choice without a scene of its own: one hero at a time on a stage.</summary>
public sealed class FakeChooseHeroBoard : FirstHeroBoard
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_FakeChooseHero, ["UI/Dialog/Misc/FakeChooseHeroBoard"], 0, true, false);

    public CharacterRotate figure = null!;
    public Label labName = null!;

    /// <summary>A mark and a number for each hero.</summary>
    public Node[] HeroSeleteds = [];
    public int[] HeroIDs = [];

    public int ShowIndex { get; private set; }

    public static void Show() => UI.Dialog.ShowUI<FakeChooseHeroBoard>(ThisInfo);

    public override void SetData()
    {
        base.SetData();
        ShowByIndex(0);
    }

    public void ShowNext() => ShowByIndex((ShowIndex + 1) % HeroIDs.Length);
    public void ShowPre() => ShowByIndex((ShowIndex + HeroIDs.Length - 1) % HeroIDs.Length);

    public void ShowByIndex(int index)
    {
        if (index < 0 || index >= HeroIDs.Length) return;
        ShowIndex = index;
        CurrentHeroID = HeroIDs[index];
        figure.ShowSingleHero(Client.Hero[CurrentHeroID]!);
        labName.Text = Client.Hero[CurrentHeroID]!.Name;
        for (int i = 0; i < HeroSeleteds.Length; i++) HeroSeleteds[i].Active = i == index;
    }
}

/// <summary>Lets the player take the face of one of the camps.</summary>
public sealed class ChooseCampDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ChooseCamp, [BackGround, "UI/Dialog/ChooseCampDialog"]);

    public static void Show() => UI.Dialog.ShowUI<ChooseCampDialog>(ThisInfo);

    public void ChooseCamp(int IconID) => Client.Me.ChangeAvatar(IconID, isChanged =>
    {
        if (isChanged) CloseScreen();
    });
}
