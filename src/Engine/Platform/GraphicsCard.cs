namespace Engine;

/// <summary>The card that draws the pictures. Without one the processor does its work, at a tenth of the speed.</summary>
public static class GraphicsCard
{
    /// <summary>Whether there is one and the system wants it used.</summary>
    public static bool IsThere { get; } =
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is not ("1" or "true")
        && (Directory.Exists("/dev/dri") || File.Exists("/dev/nvidia0") || File.Exists("/dev/dxg"));
}
