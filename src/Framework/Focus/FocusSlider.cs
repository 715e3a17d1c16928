using Engine;

namespace OrvPlugin.Focus;

/// <summary>A slider under the focus: the arrows along it move it, the confirm key takes it to its least and back.</summary>
public sealed class FocusSlider : FocusItem
{
    const float Steps = 20;
    float? before;

    [NotASetting] public override bool IsActive { get => base.IsActive && Get<Slider>() is { Usable: true }; set => base.IsActive = value; }

    public override FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        if (!Keeps(dir)) return base.Get(dir, list);
        var slider = Get<Slider>()!;
        float step = slider.Step > 0 ? slider.Step : (slider.Max - slider.Min) / Steps;
        slider.MoveTo(slider.Value + (dir == FocusDirType.Right ? step : -step));
        return this;
    }

    public override void OnPointerDown()
    {
        if (!TakesConfirm()) return;
        var slider = Get<Slider>()!;
        bool isLeast = slider.Value == slider.Min;
        if (!isLeast) before = slider.Value;
        slider.MoveTo(isLeast ? before ?? slider.Max : slider.Min);
    }

    /// <summary>At its end the arrow leads on.</summary>
    internal override bool Keeps(FocusDirType way)
    {
        var slider = Get<Slider>()!;
        return way == FocusDirType.Right && slider.Value < slider.Max || way == FocusDirType.Left && slider.Value > slider.Min;
    }
}
