using Engine;

namespace Bench;

static class WindowSize
{
    /// <summary>The size in which calls are measured, so that filling pixels in software doesn't hide the rest.</summary>
    public const int TinyWidth = 64, TinyHeight = 36;

    public static void SetTiny() => Set(TinyWidth, TinyHeight);

    public static void Set(int width, int height)
    {
        Window.Resize(width, height);
        for (int frame = 0; frame < 2; frame++) // it comes into force with the second one
        {
            Window.BeginFrame();
            Window.EndFrame();
        }
    }
}
