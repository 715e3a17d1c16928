using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Clouds that close over one scene and open over the next.</summary>
public sealed class LoadingCloud : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_LoadingCloud, ["UI/Load/LoadingCloud"]);
    bool isClosing;

    /// <summary>The work behind the clouds is done; they open once <see cref="LoadingBar.IsLoaded"/> says so as well.</summary>
    public static bool IsTweenEnd { get; set; }

    /// <summary>Whether the back key has brought those that are there: who presses it once more means the same.</summary>
    public static bool IsWayBack { get => field && UI.Load.CurrentLoad == info.Type; private set; }

    /// <summary>Closes and opens the whole; its end counts.</summary>
    public TimedMotion tweAlpha { get; set; } = null!;

    /// <summary>The ways of the single clouds: every other motion below.</summary>
    [NotASetting] public List<TimedMotion> twePostions { get; } = [];

    /// <summary>What happens behind the closed clouds.</summary>
    [NotASetting] public Action? Next { get; private set; }

    /// <summary>Closes the clouds and then does the work.</summary>
    public static void Show(string updateText, Action? next)
    {
        IsTweenEnd = false;
        IsWayBack = RemoteKey.Back.WasReleased(World.Current.Get<Input>());
        WaitingTip.Show(updateText);
        UI.Load.ShowUI<LoadingCloud>(info, cloud => cloud.OnNext(next));
    }

    /// <summary>Closes the uppermost screen and leads back to the city if the player isn't there.</summary>
    public static void CloseWithCloud(Action? onDone) => DialogCloseWithCloudButton.ReturnToCity(UI.Dialog.CurrentScreen, false, onDone);

    public void OnNext(Action? action)
    {
        Next = action;
        isClosing = true;
        tweAlpha.PlayForward();
        foreach (var way in twePostions) way.PlayForward();
    }

    public void OnForwardFinish() => Next?.Invoke();

    public void OnReverseFinish() => CloseScreen();

    protected override void OnCreate()
    {
        Node.GetAllBelow(twePostions);
        twePostions.Remove(tweAlpha);
        foreach (var way in twePostions) way.ResetToStart();
        tweAlpha.Finished.Add(() =>
        {
            if (isClosing) OnForwardFinish();
            else OnReverseFinish();
        });
    }

    protected override void OnFrame()
    {
        if (!LoadingBar.IsLoaded || !IsTweenEnd) return;
        IsTweenEnd = isClosing = false;
        WaitingTip.Close(); // what can be seen again is ready
        tweAlpha.PlayBackward();
        foreach (var way in twePostions) way.PlayBackward();
    }
}
