namespace Game;

/// <summary>
/// A chief's entrance: a cut-scene where it will be fought, before the first battle of its level on this device. The file in
/// content/entrances has the level's number.
/// </summary>
public sealed class ChiefEntrance : Component
{
    const float FadeSeconds = 0.8f;

    Action whenOver = static () => { };

    /// <summary>What its clip has told, by numbers from 1.</summary>
    public string[] lines = [];

    /// <summary>Who acts when its clip says so.</summary>
    public Animator chief = null!;

    /// <param name="stage">Where the chief will stand, facing the party.</param>
    /// <returns>False when there is none to be seen; then nothing is called.</returns>
    public static bool Play(int mapID, Node stage, Action whenOver)
    {
        string name = $"entrances/{mapID}", seen = $"Entrance{mapID}Seen";
        if (UI.Ins == null || Settings.User.GetBool(seen) || !Resources.Exists<Template>(name)) return false;
        Settings.User.Set(seen, true);
        ShowBattle(false);
        Template.Build(name, setup: made =>
        {
            made.WorldPosition = stage.WorldPosition;
            made.WorldRotation = stage.WorldRotation;
            made.Get<ChiefEntrance>()!.whenOver = whenOver;
        });
        return true;
    }

    public void Tell(int line) => TutorialSkipTip.Tell(lines[line - 1]);

    /// <param name="state">One of the chief's moves.</param>
    public void Act(string state)
    {
        chief.SetBool(state, true); // or it would lead back to standing at once
        chief.Play(state);
        After(chief.Length, () => chief.SetBool(state, false));
    }

    public void End()
    {
        MainUICameraFade.instance?.FadeIn(Color.Black, FadeSeconds);
        AudioController.Instance?.PlayBgm(AudioController.BattleMusic);
        Node.Destroy();
        whenOver();
    }

    // The battle may also be left meanwhile, as when the connection is lost.
    protected override void OnDestroy()
    {
        if (UI.Ins == null) return;
        TutorialSkipTip.Close();
        ShowBattle(true);
    }

    static void ShowBattle(bool isShown)
    {
        MoxCamera.Instance?.Get<Camera>()?.Enabled = isShown;
        GameModeBase.gameUIInterface?.ShowPlayUi(isShown);
        UI.HUD.Node.GetOrAdd<Fade>().Opacity = isShown ? 1 : 0;
    }
}
