/*
 * One shared instance serves all the static calls, so a later message replaces the earlier one,
 * and an error turns the waiting notice into one that can be dismissed.
 */
using ImGuiNET;

namespace GameUI;

/// <summary>Tells those who build the game what the connection is doing, in a plain window.</summary>
public sealed class NetDialog : IWindowOwner
{
    static readonly NetDialog ins = new();

    string message = "";
    bool canClose;

    public GUIWindow Window { get; } = new("网络连接", 200, 100, dragable: false) { BlackAlpha = 0.2f };

    public static void ShowWaiting() => ins.Show("连接中...", canClose: false);
    public static void OnError(string errMsg) => ins.Show(errMsg, canClose: true);
    public static void CloseWaiting() => ClientGUI.Ins.CloseWindow(ins);

    public void WinFunc()
    {
        ImGui.Spacing();
        // Centres the text: 120 wide in a window of 200 starts at 40, and text wider than the
        // window starts at 0.
        ImGui.SetCursorPosX(MathF.Max(0, (ImGui.GetWindowWidth() - ImGui.CalcTextSize(message).X) / 2));
        ImGui.TextUnformatted(message);
        if (canClose && ImGui.Button("关闭", new(-1, 0))) CloseWaiting();
    }

    void Show(string message, bool canClose)
    {
        this.message = message;
        this.canClose = canClose;
        ClientGUI.Ins.ShowWindow(this, isModel: !canClose);
    }
}
