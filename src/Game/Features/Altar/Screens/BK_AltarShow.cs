namespace GameUI;

/// <summary>The altar on which a new hero or mount appears: it lights, shakes, and there the figure stands.</summary>
public sealed class BK_AltarShow : Component
{
    const float StandSeconds = 0.2f;

    Action? onStopAnimation;
    DelayedCall? coming;

    public CharacterRotate figure = null!;

    /// <summary>What shines around the figure once it is there.</summary>
    public Node could = null!;

    public float delayShowHero = 1.1f;

    /// <summary>Presents the model at a path and calls back once, even if that is missing.</summary>
    public void ShowHero(string model, Action onDone)
    {
        CloseAltarShow();
        onStopAnimation = onDone;
        figure.ShowFigure(model);
        figure.Figure?.Active = false;
        figure.SetShown(false); // or it would take the taps that end the wait
        figure.ShowEffect("effects/Kindling");
        coming = After(delayShowHero, ShowEndEffect);
    }

    /// <summary>Ends the wait.</summary>
    public void ShowEndEffect()
    {
        if (could.Active || onStopAnimation is not { } onDone) return;
        coming?.Cancel();
        could.Active = true;
        onStopAnimation = null;
        figure.SetShown(true);
        figure.Figure?.Active = true;
        figure.Perform("show");
        figure.view.Stage.characterCamera.Get<CameraShake>()!.Shake();
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        coming = After(StandSeconds, onDone);
    }

    public void CloseAltarShow()
    {
        coming?.Cancel();
        could.Active = false;
        onStopAnimation = null;
        figure.Reset();
    }
}

/// <summary>A plain stage, on which a figure is there at once.</summary>
public sealed class BK_ChooseHeroShow : Component
{
    public CharacterRotate figure = null!;

    public void ShowHero(string model)
    {
        Node.Active = true;
        figure.ShowFigure(model);
    }

    public void CloseShow()
    {
        figure.Reset();
        Node.Active = false;
    }
}
