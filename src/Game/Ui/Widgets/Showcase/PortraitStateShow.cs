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
