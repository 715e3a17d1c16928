namespace GameUI;

/// <summary>
/// Lets the parts of a result board appear one after the other; a dialog over the board makes it wait, a description doesn't.
/// </summary>
public sealed class VictoryAnimation : Component
{
    [TemplateRecord]
    public sealed class VictoryItem
    {
        public Node target = null!;

        /// <summary>The seconds until the next one; 0 for until this has hidden itself.</summary>
        public float time;
    }

    int currentIndex;
    float left;

    public List<VictoryItem> items = [];

    /// <summary>All stand. A mode's board shows here what it has to add, such as a new best rank.</summary>
    public Signal Ended { get; } = new();

    protected override void OnEnable()
    {
        currentIndex = 0;
        left = 0;
        foreach (var item in items) item.target.Active = false;
    }

    protected override void OnFrame()
    {
        if (currentIndex == items.Count || UI.Dialog.CurrentDialog != UIType.None && UI.Dialog.CurrentScreen is not HeldTipDialog) return;
        if (currentIndex > 0 && items[currentIndex - 1] is { time: 0, target.Active: true }) return;
        left -= Time.RealDelta;
        if (left > 0) return;
        var next = items[currentIndex++];
        next.target.Active = true;
        left = next.time;
        if (currentIndex < items.Count) return;
        ResultBoards.TellOutcome(EventEnum.UI_GameOver_Win);
        Ended.Send();
        UI.Interface.ShowHeldNews();
    }
}

/// <summary>A screen on which gains count up when a <see cref="VictoryAddAnimation"/> on it appears.</summary>
public interface IExpAnimation
{
    void PlayPlayerAnimation();

    void PlayHeroExpAnimation() { }
}

public enum PlayAnimationType { HeroAnimation, PlayerAnimation, RaidPlayerAnimation }

public sealed class VictoryAddAnimation : Component
{
    public PlayAnimationType animationType;

    protected override void OnStart()
    {
        var board = Node.GetAbove<IExpAnimation>()!;
        if (animationType == PlayAnimationType.HeroAnimation) board.PlayHeroExpAnimation();
        else board.PlayPlayerAnimation();
    }
}

/// <summary>Drops the stars of a win into their places one by one, and then lights what they were given for.</summary>
public sealed class FinishStar : Component
{
    public StarTween[] boomStar = [];
    public Fade[] stars = [];
    public float starInterval = 0.35f, timeStep1 = 1.1f;

    protected override void OnStart()
    {
        foreach (var (index, star) in boomStar.Take(Client.Game.GameInfo.ClearRank).Index())
        {
            AfterReal(index * starInterval, () => Drop(star));
            AfterReal(timeStep1, () => stars[index].FadeTo(1, starInterval));
        }
    }

    static void Drop(StarTween star)
    {
        star.Node.Active = true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Over_Star);
    }
}
