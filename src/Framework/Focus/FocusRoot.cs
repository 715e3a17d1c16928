using Engine;

namespace OrvPlugin.Focus;

/// <summary>The top of a screen that keeps the focus to itself while it is open, even though it doesn't cover what lies below it.</summary>
public sealed class FocusRoot : Component
{
    /// <summary>Of several such screens the one with the highest level has the focus.</summary>
    public int PriorityLevel { get; set; }
}
