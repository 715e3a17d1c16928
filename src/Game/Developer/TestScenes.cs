using ImGuiNET;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>Gives a scene that is opened by itself the interface.</summary>
public sealed class ClientTest : Component
{
    public bool LoadUI;

    protected override void OnCreate()
    {
        if (LoadUI && MainUICamera.instance == null) Template.Build("ui/UI")!.KeepAcrossScenes();
        Node.KeepAcrossScenes();
    }
}

/// <summary>Loads a scene when it is clicked.</summary>
public sealed class TestLoad : Component, IClickable
{
    public string SceneName = "Play";

    public void OnClick(Pointer pointer) => GameUIInterface.LoadScene(SceneName);
}

/// <summary>Turns an upright window on its side.</summary>
public sealed class TestScreen : Component
{
    protected override void OnStart()
    {
        var size = Window.Size;
        if (size.Y > size.X) Window.Resize((int)size.Y, (int)size.X);
    }
}

/// <summary>F12 shows a button that takes the color out of the picture on its node, and puts it back.</summary>
public sealed class TestUIGrey : Component
{
    public void Toggle() => Get<Visual>()!.SetGreyMaterail(!Get<Visual>()!.IsGrey());

    protected override void OnEnable() => World.Get<DebugWindows>().Add(Node.Path, () =>
    {
        if (ImGui.Button("Toggle")) Toggle();
    });

    protected override void OnDisable() => World.Get<DebugWindows>().Remove(Node.Path);
}
