using System.Numerics;

namespace GameUI;

/// <summary>A speaker with name and line.</summary>
public abstract class BaseStoryContent : Component
{
    /// <summary>
    /// Speakers that aren't a row of the heroes: a voice from nowhere, the fox who is never seen, the player as a stranger.
    /// </summary>
    public const int Nobody = 0, Fox = -1, Stranger = 1;

    const int MaleLead = 8001, FemaleLead = 8002;
    const string Unknown = "？？？";
    const float Tallest = 2.2f;

    static readonly Vector2 smallestSlip = new(220, 78); // the name has to fit on it

    HeroData? shown;
    Vector2 largestSlip;

    public Label txtContent = null!;
    public Label? txtName;
    public TypewriterEffect WriterEffect = null!;
    public PortraitStateShow Portrait = null!;
    public Node? goAudio;

    /// <summary>What the words are written on, if it is to cover no more than they need.</summary>
    public UiRect? Slip;

    /// <summary>What burns in the place of a speaker whom nobody sees.</summary>
    public Node? Lamp;

    /// <summary>How it comes on.</summary>
    public List<TimedMotion> twns = [];

    /// <summary>Whether the mark of a voice is shown.</summary>
    [NotASetting] public bool PlayAuido { get => goAudio is { Active: true }; set => goAudio?.Active = value; }

    public static void PlayVoice(HelpParams param)
    {
        if (string.IsNullOrEmpty(param.AudioName)) return;
        AudioController.Instance?.CloseGuideAudio();
        AudioController.Instance?.PlayGuideAudio(param.AudioName);
    }

    public void ShowContent(HelpParams param, bool isPlayTween, Vector3 cameraPos)
    {
        txtContent.Text = param.Content;
        FitSlip();
        WriterEffect.Restart();
        if (param.HeroID is MaleLead or FemaleLead && Client.Me.Role is { } role) param.HeroID = role.ID;
        var (hero, name) = Speaker(param.HeroID);
        txtName?.Text = name;
        ShowFigure(hero, cameraPos);
        PlayVoice(param);
        if (isPlayTween) twns.ForEach(static motion => motion.Restart());
    }

    protected override void OnDisable() => shown = null;

    void FitSlip()
    {
        if (Slip == null) return;
        if (largestSlip == default) largestSlip = Slip.Size;
        Slip.Size = largestSlip;
        var margins = largestSlip - txtContent.Node.Rect!.Size;
        Slip.Size = Vector2.Clamp(txtContent.Written.Size + margins + Vector2.One, smallestSlip, largestSlip);
    }

    static (HeroData? Figure, string Name) Speaker(int id) => id switch
    {
        Nobody => (null, Unknown),
        Fox => (null, "玉面狐狸"),
        Stranger => (Client.Me.Role, Unknown),
        _ => Client.Hero[id] is { } hero ? (hero, hero.Name) : throw new ArgumentException($"The speaker {id} is no hero"),
    };

    void ShowFigure(HeroData? hero, Vector3 cameraPos)
    {
        Lamp?.Active = hero is null;
        if (hero is null) Portrait.ShowNoHero();
        else if (hero != shown)
        {
            Portrait.ShowSingleHero(hero, cameraPos);
            Portrait.figure.ShrinkTo(Tallest);
        }
        shown = hero;
    }
}

public sealed class StoryContent : BaseStoryContent;
