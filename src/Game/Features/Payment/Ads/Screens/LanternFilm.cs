namespace GameUI;

/// <summary>What a computer shows where phones show a video: lanterns that drift by for a few seconds.</summary>
public sealed class LanternFilm : TipUI
{
    public const float Seconds = 6;

    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_LanternFilm, ["UI/Tip/LanternFilm"]);

    public Label labLeft = null!;
    public ProgressBar barPlayed = null!;

    Action<bool>? onDone;
    float played;

    /// <param name="onDone">Hears whether it was watched to its end.</param>
    public static void Show(Action<bool>? onDone) => Show<LanternFilm>(ThisInfo, film =>
    {
        film.onDone = onDone;
        film.played = 0;
    });

    public override void CloseScreen()
    {
        var told = onDone;
        bool isWatched = played >= Seconds;
        onDone = null;
        base.CloseScreen();
        told?.Invoke(isWatched);
    }

    protected override void OnFrame()
    {
        played += Time.RealDelta; // a casual game may have stopped the time
        labLeft.Text = $"{MathF.Ceiling(Math.Max(0, Seconds - played))}秒后可得奖励，提前关闭则没有";
        barPlayed.Value = played / Seconds;
        if (played < Seconds) return;
        CloseScreen();
        MainUICamera.instance.IgnoreLatePresses(); // somebody may have been about to end it early
    }
}
