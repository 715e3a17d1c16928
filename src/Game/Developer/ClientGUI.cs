/*
 * Keeps the open windows' owners in a list and draws them with ImGui through the overlay of
 * DebugWindows. ShowWindow sets that overlay to Draw, and closing the last window clears it.
 * OnFrame compares the list with the touch state it last set and switches the game's touch input
 * to match. Positions and sizes are kept in design units and become pixels only in Draw.
 */
using System.Numerics;
using ImGuiNET;

namespace GameClient;

/// <summary>Which side of the design fills the screen.</summary>
public enum ScreenFixMode { FixedWidth, FixedHeight }

/// <summary>Shows developers' windows over a darkened game, which takes no presses meanwhile.</summary>
public sealed class ClientGUI : Component
{
    readonly List<IWindowOwner> owners = [];
    int nowWinID;
    bool uiDisabled;

    public static ClientGUI Ins { get; private set; } = null!;

    public ScreenFixMode ScreenMode { get; set; } = ScreenFixMode.FixedHeight;
    public Vector2 DesignResolution { get; private set; } = new(800, 600);

    public bool ShowGUI => owners.Count > 0;

    /// <summary>How dark the game is behind the windows; the first of them decides.</summary>
    public float BlackAlpha => owners is [var first, ..] ? first.Window.BlackAlpha : 0;

    /// <summary>The screen's size, its upper left corner and its middle, in the units of the design.</summary>
    public Vector2 VisibleSize => ScreenSize / Scale;
    /// <summary>
    /// Negative where the screen shows more than the design: 800x600 on 1920x1080 with fixed height
    /// gives scale 1.8, a visible width of 1066.7 and an origin of (-133.3, 0).
    /// </summary>
    public Vector2 OriginPos => (DesignResolution - VisibleSize) / 2;
    public Vector2 CenterPos => DesignResolution / 2;

    /// <summary>Pixels for each unit of the design.</summary>
    public float Scale => ScreenMode == ScreenFixMode.FixedHeight ? ScreenSize.Y / DesignResolution.Y : ScreenSize.X / DesignResolution.X;

    Vector2 ScreenSize => World.Get<UiSystem>().WindowSize;

    public bool IsWindowOpen(IWindowOwner owner) => owners.Contains(owner);
    public GUIWindow? GetWindow(IWindowOwner owner) => IsWindowOpen(owner) ? owner.Window : null;
    public void ChangeDesignResolution(float width, float height) => DesignResolution = new(width, height);

    public void ShowWindow(IWindowOwner owner, bool isModel = false)
    {
        var window = owner.Window;
        window.WinID = nowWinID++;
        if (IsWindowOpen(owner)) return;
        window.IsModel = isModel;
        window.Position = CenterPos - window.Size / 2;
        // Runs before the owner is in the list, so IsWindowOpen is still false for it during this
        // call.
        owner.OnWinOpen();
        owners.Add(owner);
        World.Get<DebugWindows>().Overlay = Draw;
    }

    public void CloseWindow(IWindowOwner owner)
    {
        // Removing it first means that a second close from within OnWinClose finds nothing and
        // returns.
        if (!owners.Remove(owner)) return;
        owner.Window.WinID = -1;
        owner.OnWinClose();
        if (!ShowGUI) World.Get<DebugWindows>().Overlay = null;
    }

    public void CloseAllWindow()
    {
        while (owners is [var first, ..]) CloseWindow(first);
    }

    protected override void OnCreate()
    {
        if (Ins != null) Log.Error("ClientDebugGUI has been created mutiple times!");
        else Ins = this;
    }

    protected override void OnFrame()
    {
        if (World.Get<DebugWindows>().Overlay is null) CloseAllWindow(); // where they can't be drawn, or the game would take no presses
        // Without a camera uiDisabled stays as it was, so the switch is tried again next frame.
        if (uiDisabled == ShowGUI || MainUICamera.instance == null) return;
        uiDisabled = ShowGUI;
        MainUICamera.instance.EnableTouchUI(!uiDisabled);
    }

    void Draw()
    {
        ImGui.GetBackgroundDrawList().AddRectFilled(default, ScreenSize, ImGui.GetColorU32(new Vector4(0, 0, 0, BlackAlpha)));
        var modal = owners.Find(static owner => owner.Window.IsModel);
        // The first modal owner alone takes input. The copy lets a window's function open or close
        // windows during the loop.
        foreach (var owner in owners.ToArray()) Draw(owner, takesInput: modal is null || modal == owner);
    }

    void Draw(IWindowOwner owner, bool takesInput)
    {
        var window = owner.Window;
        var flags = ImGuiWindowFlags.NoCollapse | ImGuiWindowFlags.NoResize;
        if (!window.Dragable) flags |= ImGuiWindowFlags.NoMove;
        if (!takesInput) flags |= ImGuiWindowFlags.NoInputs;
        // A dragable window is placed only when it appears, or dragging would be undone each
        // frame.
        ImGui.SetNextWindowPos((window.Position - OriginPos) * Scale, window.Dragable ? ImGuiCond.Appearing : ImGuiCond.Always);
        ImGui.SetNextWindowSize(window.Size * Scale);
        // ImGui takes its identity from the part after ###, so the title may change while the
        // window stays the same.
        if (ImGui.Begin($"{window.WinTitle}###{window.WinID}", flags))
        {
            ImGui.SetWindowFontScale(Scale * 0.8f);
            owner.WinFunc();
        }
        // Turns the pixels back into design units, so a dragged position is kept.
        window.Position = ImGui.GetWindowPos() / Scale + OriginPos;
        ImGui.End();
    }
}
