/*
 * Waits for the battle's outcome, then ends any highlight and starts the slow motion and the view
 * curve.
 */
namespace Game;

/// <summary>Plays the driver's curves when a battle is won or lost.</summary>
public sealed class OutcomeEffects : Component
{
    protected override void OnStart() => GameEvent.Ins?.OnOutcome += Play;

    static void Play(bool isWon)
    {
        var battle = GameManager.ins!;
        HighLightCamera.Ins?.StopHighLight();
        TimeScaleTween.StartAnimation(battle.timeScaleCurve, battle.timeScaleTime);
        FOVTween.StartAnimation(battle.fovCurve, battle.fovTime);
        // False leaves the luminance effect on, so the curve's last value stays on the picture.
        if (!isWon && battle.failCurve is { } fading) MoxLuminanceHolder.Ins?.StartAnim(fading, battle.failCurveTime, false);
    }
}
