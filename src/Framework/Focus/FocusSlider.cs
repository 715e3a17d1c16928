using Engine;

namespace OrvPlugin.Focus;

/// <summary>A slider under the focus: the arrows along it move it.</summary>
public sealed class FocusSlider : FocusItem
{
    const float Steps = 20;

    [NotASetting] public override bool IsActive { get => base.IsActive && Get<Slider>() is { Usable: true }; set => base.IsActive = value; }

    public override FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        var slider = Get<Slider>()!;
        int way = (dir, slider.Upwards) switch
        {
            (FocusDirType.Right, false) or (FocusDirType.Up, true) => 1,
            (FocusDirType.Left, false) or (FocusDirType.Down, true) => -1,
            _ => 0,
        };
        if (way == 0) return base.Get(dir, list);
        slider.MoveTo(slider.Value + way * (slider.Step > 0 ? slider.Step : (slider.Max - slider.Min) / Steps));
        return this;
    }
}
