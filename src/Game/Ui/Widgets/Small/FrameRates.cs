namespace GameUI;

/// <summary>Shows the frames a second in a label; the one on its own node if none is given.</summary>
public class ShowFPSOnUICanvas : Component
{
    public float updateInterval = 0.5f;
    public Label text = null!;

    float accum;
    int frames;

    protected virtual (string Text, ColorEnum Color) Tell(float fps) =>
        ($"fps:{fps:F2}", fps < 10 ? ColorEnum.Red : fps < 30 ? ColorEnum.Yellow : ColorEnum.Green);

    protected override void OnCreate() => text ??= Node.GetOrAdd<Label>();

    protected override void OnFrame()
    {
        frames++;
        accum += Time.RealDelta;
        if (accum < updateInterval) return;
        var told = Tell(frames / accum);
        text.Text = told.Text;
        text.Color = ColorEx.GetColorByEnum(told.Color);
        accum = 0;
        frames = 0;
    }
}

/// <summary>The same for a scene without an interface: it brings a label of its own, in the lower left corner.</summary>
public sealed class ShowFPS : ShowFPSOnUICanvas
{
    public int fontSize = 16;

    public ShowFPS() => updateInterval = 0.1f;

    protected override (string, ColorEnum) Tell(float fps) => ($"fps {fps:F2}", fps < 30 ? ColorEnum.Red : ColorEnum.Green);

    protected override void OnCreate()
    {
        text = Template.Build("ui/Common/FrameRate", Node)!.GetBelow<Label>()!;
        text.Size = fontSize;
    }
}
