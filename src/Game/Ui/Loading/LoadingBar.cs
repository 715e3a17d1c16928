using OrvPlugin.UI;

namespace GameUI;

/// <summary>The screen between two scenes, and while the game starts.</summary>
public sealed class LoadingBar : LoadUI
{
    /// <summary>Where a bar that moves by itself waits, where it counts as full, and how far it runs before it closes.</summary>
    const float Waiting = 1.5f, Full = 1.9f, End = 1.91f;

    const float LongestWait = 1; // nobody who comes back should feel it

    static readonly BaseUIInfo info = new(UIType.Load_LoadingBar, ["UI/Load/LoadingBG", "UI/Load/LoadingBar"]);
    Action? next;
    float waited;

    /// <summary>What is waited for has arrived, and all of it has begun.</summary>
    public static bool IsLoaded { get => field && !World.Current.IsBeginning; set; }

    public static bool IsShowing { get; private set; }

    /// <summary>Told when what was waited for has arrived and the bar is gone.</summary>
    public static event Action? Finished;

    public Label txtLoading { get; set; } = null!;
    public ProgressBar sliLoading { get; set; } = null!;

    /// <summary>How many seconds the bar takes for its last way, if it were one unit long.</summary>
    public float quickTime { get; set; } = 0.2f;

    [NotASetting] public float iProgress { get; private set; }
    [NotASetting] public bool isFake { get; private set; }

    /// <summary>Shows a bar that moves by itself until <see cref="IsLoaded"/>; then next follows.</summary>
    public static void Show(string updateText, Action? next)
    {
        Show(updateText, Between(0.1f, 0.4f), true, next);
        IsLoaded = false;
    }

    /// <summary>
    /// Shows a bar at a value, which moves by itself only if wanted. One that doesn't is filled to that part, from 0 to 1, as its text
    /// says in percent.
    /// </summary>
    public static void Show(string updateText, float value, bool isFake, Action? next) =>
        UI.Load.ShowUI<LoadingBar>(info, bar => bar.SetData(updateText, value, isFake, next));

    public void SetData(string updateText, float value, bool isFake, Action? next)
    {
        txtLoading.Text = updateText;
        this.isFake = isFake;
        this.next = next;
        waited = 0;
        float reached = isFake ? value : value * Full;
        iProgress = Math.Max(iProgress, reached); // several loads in a row are one to the player
        sliLoading.Max = Full;
        sliLoading.Value = iProgress;
    }

    public override void HideUI()
    {
        base.HideUI();
        sliLoading.Value = iProgress = Between(0.1f, 0.3f);
    }

    protected override void OnEnable()
    {
        Time.Scale = 1;
        IsShowing = true;
        Window.IsHurried = true;
    }

    protected override void OnDisable()
    {
        IsShowing = false;
        Window.IsHurried = false;
        World.Get<UiSystem>().DrawsCovered = false;
    }

    protected override void OnFrame()
    {
        World.Get<UiSystem>().DrawsCovered = isFake && IsLoaded;
        if (!isFake) return;
        sliLoading.Value = iProgress;
        if (!IsLoaded) iProgress = Math.Min(iProgress + Pace(iProgress) * Time.RealDelta, Math.Max(iProgress, Waiting));
        else if (iProgress < End) iProgress += Time.RealDelta / quickTime;
        else if (!HasToWait || (waited += Time.RealDelta) >= LongestWait) Finish();
    }

    // Behind the bar nobody minds what the game still has to ask, as after a login; over the scene it would keep clicks away. What it still
    // has to film would be missing there.
    bool HasToWait => World.Get<PortraitGallery>().Waiting > 0
        || Client.IsInited && (Client.DataPack.IsSending || Client.Scene.IsMapAwaited);

    void Finish()
    {
        CloseScreen();
        UI.Load.ClearUI();
        World.Get<Input>().HasNewScene = true;
        next?.Invoke();
        Finished?.Invoke();
    }

    /// <summary>How fast it moves by itself: quickly at first, with two short stops, until it waits.</summary>
    static float Pace(float progress) => progress switch
    {
        < 0.4f => Between(0.2f, 1),
        < 0.41f => Between(0.02f, 0.1f),
        < 0.6f => Between(1, 1.4f),
        < 0.61f => Between(0.02f, 0.1f),
        < 1 => Between(0.8f, 1.2f),
        < Waiting => Between(1, 2),
        _ => 0,
    };

    static float Between(float least, float most) => least + Random.Shared.NextSingle() * (most - least);
}
