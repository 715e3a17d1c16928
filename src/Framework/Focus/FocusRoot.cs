using Engine;

namespace OrvPlugin.Focus;

/// <summary>The top of a screen whose controls share the focus; the screen with the highest priority has it.</summary>
public sealed class FocusRoot : Component
{
    public int PriorityLevel { get; set; }
}
