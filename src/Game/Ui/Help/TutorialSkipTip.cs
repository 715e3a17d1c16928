namespace GameUI;

/// <summary>What a skip tip skips.</summary>
public enum SkipTutotialType { TutorialLevel, CG, SkipCameraShow, SkipTurial }

/// <summary>The button in the corner that skips a cut-scene or a lesson. It only says so: whoever plays that listens.</summary>
public sealed class TutorialSkipTip : TipUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_TutorialSkip, ["UI/Tip/TutorialSkipTip"]);

    /// <summary>What a cut-scene has: dark edges as in a film, and a line of its story.</summary>
    public Node goFilm = null!;
    public Label labWords = null!;

    public static SkipTutotialType SkipType { get; private set; }

    static bool IsShown => UI.Tip.ShowList.Contains(ThisInfo.Type);

    public static void Show(SkipTutotialType type)
    {
        SkipType = type;
        if (IsShown) UI.Tip.CloseUI(ThisInfo); // a scene can begin with one cut-scene after another
        UI.Tip.ShowUI<TutorialSkipTip>(ThisInfo);
        if (Client.Game.MapInfo is not null) MainUICamera.instance.IgnoreLatePresses(); // they were meant for the fight's own buttons
    }

    public static void Tell(string words) => UI.Tip.GetBaseUI<TutorialSkipTip>(ThisInfo.Type)?.labWords.Text = words;

    public static void Close()
    {
        if (!IsShown) return;
        UI.Tip.CloseUI(ThisInfo);
        MainUICamera.instance.IgnoreLatePresses();
    }

    public override void SetData()
    {
        goFilm.Active = SkipType == SkipTutotialType.CG;
        labWords.Text = "";
    }

    public void SkipTutorial()
    {
        Client.EventMgr.SendEvent(SkipType switch
        {
            SkipTutotialType.TutorialLevel => EventEnum.TutorialLevel_END,
            SkipTutotialType.CG => EventEnum.CG_END,
            SkipTutotialType.SkipCameraShow => EventEnum.CG_SkipCameraShow,
            _ => EventEnum.CG_SkipTutorial,
        }, []);
        Close();
    }
}
