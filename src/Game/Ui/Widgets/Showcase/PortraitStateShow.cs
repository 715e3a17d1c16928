using System.Numerics;

namespace GameUI;

/// <summary>Shows who speaks in a story, from close by. It sits beside a FigureStage.</summary>
public sealed class PortraitStateShow : Component
{
    public CharacterRotate figure = null!;

    /// <summary>Moves and turns every speaker, towards the words for example.</summary>
    public Vector3 offsetPos, offsetRotate;

    /// <summary>The camera's place is seen from the speaker's feet.</summary>
    public void ShowSingleHero(HeroData data, Vector3 cameraPos)
    {
        ShowNoHero();
        figure.ShowSingleHero(data);
        figure.Figure?.SetPose(offsetPos, Turn.FromAngles(offsetRotate), figure.Figure.Scale);
        figure.view.Stage.SetCameraPos(cameraPos);
    }

    public void ShowNoHero() => figure.Reset();

    protected override void OnDisable() => ShowNoHero();
}

/// <summary>Has a camera film onto the screen where a rectangle of the interface is.</summary>
public sealed class CharacterCamera : Component
{
    public Camera sourceCamera = null!;
    public UiRect topLeft = null!, bottomRight = null!;

    /// <summary>Half of what a camera without perspective would see if it filled the screen's height.</summary>
    public float fullSize = 1;

    public void SetCamera()
    {
        var window = World.Get<UiSystem>().WindowSize;
        Vector2 from = topLeft.ToScreen(default) / window, to = bottomRight.ToScreen(default) / window;
        sourceCamera.Area = new(from.X, to.Y, to.X - from.X, from.Y - to.Y);
        if (sourceCamera.FlatHeight > 0) sourceCamera.FlatHeight = 2 * fullSize * (from.Y - to.Y);
    }

    protected override void OnEnable() => SetCamera();
}
