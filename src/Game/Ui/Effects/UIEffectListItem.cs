/*
 * Grows an entry from 0.8 of its size in 0.15 seconds through PopEffect, and holds its
 * UIButtonScale off until OnEnd. OnDisable switches that off again, ready for the next appearance.
 */
namespace GameUI;

/// <summary>Lets an entry of a list pop up. It can't be pressed smaller meanwhile.</summary>
public class UIEffectListItem : PopEffect
{
    public enum UIAnimationType { None, Open, Close }

    UIButtonScale? butScale;

    public UIAnimationMode mode { get; set; } = UIAnimationMode.Open;

    public void PlayUIAnimation(UIAnimationType type)
    {
        // Step lists its values in the same order, so Open and Close keep their meaning in the
        // cast.
        if (type != UIAnimationType.None) Play((Step)type);
    }

    private protected override UIAnimationMode Mode => mode;
    private protected override (float, float) Beginning => (0.8f, 0.15f);

    private protected override void OnEnd(Step step)
    {
        if (butScale != null) butScale.Enabled = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        butScale = Get<UIButtonScale>();
        if (butScale != null) butScale.Enabled = false;
    }

    protected override void OnDisable()
    {
        if (butScale != null) butScale.Enabled = false;
    }
}
