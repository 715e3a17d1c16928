using Game;
using OrvPlugin.Update;

namespace GameUI;

/// <summary>
/// Where a talk of the story is held, if not where the player stands: a set with a shot for each line, which hides the town until the talk
/// is over. The file in content/talks is named by the task's ID.
/// </summary>
public sealed class TalkStage : Component
{
    const float FadeSeconds = 0.8f;

    int line;

    /// <summary>Each is on while its line is read.</summary>
    public Node[] shots = [];

    /// <summary>The line with which the music begins; until then only the place is heard.</summary>
    public int musicFrom = 1;
    public string music = "";

    public static void SetUp(string task)
    {
        string name = $"talks/{task}";
        if (Resources.Exists<Template>(name)) Template.Build(name);
    }

    protected override void OnCreate()
    {
        ShowTown(false);
        AudioController.Instance?.PauseBKMusic();
    }

    protected override void OnFrame()
    {
        var talk = Client.MainTask.CurTalkManager;
        if (!talk.IsTalked) Node.Destroy();
        else if (talk.TalkIndex != line) Show(talk.TalkIndex);
    }

    protected override void OnDestroy()
    {
        if (UI.Ins == null) return;
        ShowTown(true);
        AudioController.Instance?.SetBKMusic(UIType.None);
    }

    void Show(int next)
    {
        line = next;
        for (int i = 0; i < shots.Length; i++) shots[i].Active = i == line - 1;
        if (line == musicFrom) AudioController.Instance?.PlayBgm(music);
    }

    static void ShowTown(bool isShown)
    {
        MainUICameraFade.instance?.FadeIn(Color.Black, FadeSeconds);
        MainMenuGameCamera.Ins?.Camera.Enabled = isShown;
        UI.HUD.Node.GetOrAdd<Fade>().Opacity = isShown ? 1 : 0;
    }
}

/// <summary>The player's own hero on a set, in one of the moves of people and with something in the right hand.</summary>
public sealed class OwnLead : Component
{
    public string does = "stand";
    public Template? holds;

    protected override void OnCreate()
    {
        if (Client.Me.Role is not { } role || GameResources.Load($"hero/{role.Prefab}") is not { } figure) return;
        var lead = figure.Build(Node);
        lead.GetBelow<Animator>()!.Play(does);
        if (lead.Find("GripR") is { } hand) holds?.Build(hand);
    }
}
