using System.Diagnostics;
using Engine;

namespace Vexa;

/// <summary>A cool-down on the clock of the scene.</summary>
public sealed class CDTimer(float cdTime, bool isCoolingDownAtTheBegining = false)
{
    const float Never = -10000;

    float startTime = isCoolingDownAtTheBegining ? Now : Never;

    public bool IsCoolingDown => TimeSinceEnterCoolingDown < cdTime;

    public float TimeSinceEnterCoolingDown => Now - startTime;

    /// <summary>Below 0 once it is over.</summary>
    public float RemainingCoolingDownTime => cdTime - TimeSinceEnterCoolingDown;

    static float Now => World.Current.SceneTime;

    public void EnterCoolingDown() => startTime = Now;

    public void Reset() => startTime = Never;
}

/// <summary>Measures by the computer's own clock how long ago one of these was last switched on.</summary>
public sealed class SystemTimer : Component
{
    public static DateTime StartTime { get; private set; }

    public static void ResetStartTime() => StartTime = DateTime.Now;

    public static TimeSpan ReturnTimeSpan() => DateTime.Now - StartTime;

    protected override void OnEnable() => ResetStartTime();
}

/// <summary>Named stopwatches that write to the log.</summary>
public static class StopWatchUtil
{
    static readonly Dictionary<string, Stopwatch> stopwatchs = [];

    public static void Start(string name, bool printInfo = true)
    {
        if (printInfo) Log.Info(stopwatchs.ContainsKey(name) ? $"stopWatch {name} 的时间已重置" : $"实例化一个新的stopWatch  {name}");
        stopwatchs[name] = Stopwatch.StartNew();
    }

    public static void StopAndPrint(string name, string? introduction = null)
    {
        var watch = stopwatchs.GetValueOrDefault(name);
        watch?.Stop();
        Log.Info(watch is null ? "未找到该stopWatch" : $"{introduction}   stopWatch {name} 此次计时结果为：{watch.ElapsedMilliseconds}ms");
    }
}
