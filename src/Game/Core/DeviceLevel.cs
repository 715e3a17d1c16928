namespace GameClient;

/// <summary>How much this device can be asked to do; ornaments and crowds go by it.</summary>
public static class DeviceLevel
{
    const int LeastCores = 5, Strong = 80;

    static int? score;

    /// <summary>From 0 to 100.</summary>
    public static int Score
    {
        get => score ?? ByCores;
        set
        {
            score = value;
            Log.Info($"Set Device Performance Score: {value}");
        }
    }

    static int ByCores => Environment.ProcessorCount < LeastCores ? 0 : Strong;

    public static void CalcDeviceScore() => Score = ByCores;
}
