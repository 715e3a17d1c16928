using ImGuiNET;

namespace GameUI;

/// <summary>Tells those who build the game what the connection is doing, in a plain window.</summary>
public static class NetDialog
{
    const string Title = "网络连接";

    static DebugWindows Windows => World.Current.Get<DebugWindows>();

    public static void ShowWaiting() => Show("连接中...", canClose: false);
    public static void OnError(string errMsg) => Show(errMsg, canClose: true);

    public static void CloseWaiting()
    {
        Windows.Remove(Title);
        Windows.Shown = false;
    }

    static void Show(string message, bool canClose)
    {
        Windows.Remove(Title);
        Windows.Shown = true;
        Windows.Add(Title, () =>
        {
            ImGui.TextUnformatted(message);
            if (canClose && ImGui.Button("关闭")) CloseWaiting();
        });
    }
}
