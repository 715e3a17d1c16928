using System.Numerics;
using ImGuiNET;

namespace Game;

/// <summary>Buttons in the developers' windows that give orders to the agent of its node, for trying out a scene's ground.</summary>
[Needs(typeof(Agent))]
public sealed class TestAgent : Component
{
    public Node? target;

    protected override void OnEnable() => World.Get<DebugWindows>().Add(Node.Path, FillDebugWindow);
    protected override void OnDisable() => World.Get<DebugWindows>().Remove(Node.Path);

    void FillDebugWindow()
    {
        var agent = Get<Agent>()!;
        if (ImGui.Button("SetDes")) agent.SetTarget(Node.WorldPosition + Vector3.UnitZ * 40);
        if (ImGui.Button("agentMove")) agent.Move(Vector3.UnitZ * 10);
        if (ImGui.Button("setPath")) agent.ClearPath();
        if (ImGui.Button("goToTarget") && target != null) agent.SetTarget(target.WorldPosition);
        if (ImGui.Button("stop")) agent.Stop();
        if (ImGui.Button("Resume")) agent.Resume();
    }
}

/// <summary>Walks its node to a target, or without one on and on along Z.</summary>
[Needs(typeof(Agent))]
public sealed class TestGo : Component
{
    public Node? target;

    protected override void OnStart()
    {
        if (target != null) Get<Agent>()!.SetTarget(target.WorldPosition);
    }

    protected override void OnFixedStep()
    {
        if (target == null) Get<Agent>()!.SetTarget(Node.WorldPosition + Vector3.UnitZ * 20);
    }
}
