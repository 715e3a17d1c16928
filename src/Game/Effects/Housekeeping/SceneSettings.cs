namespace GameClient;

/// <summary>Leaves out what is far from the camera on its node, layer by layer.</summary>
public sealed class CameraLayerCull : Singleton<CameraLayerCull>
{
    [TemplateRecord]
    public record struct LayerCullData(GameLayer Layer, int Distance);

    public LayerCullData[] LayerCull = [];

    /// <summary>A factor on all distances; it counts from the next <see cref="SetData"/>.</summary>
    public static float Bias { get; set; } = 1;

    public void SetData()
    {
        float[] distances = new float[32];
        foreach (var (layer, distance) in LayerCull) distances[(int)layer] = Bias * distance;
        Get<Camera>()!.LayerReach = distances;
    }

    protected override void OnStart() => SetData();
}

/// <summary>Sets how many frames a second the game shows at most.</summary>
public sealed class CommonPlayerSetting : Component
{
    public int targetFrameRate = 60;

    protected override void OnCreate() => Window.LimitFrameRate(targetFrameRate);
}

/// <summary>Marks where the camera of a battle begins.</summary>
public sealed class CameraStartPos : Singleton<CameraStartPos>;
