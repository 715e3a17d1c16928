namespace GameUI;

/// <summary>Marks a dialog that celebrates something: features that open with it are presented once the player has closed it.</summary>
public sealed class GoodNews : Component
{
    public static bool IsShown => UI.Dialog.CurrentScreen?.Node.AllBelow<GoodNews>().Any() ?? false;
}
