namespace GameUI;

/// <summary>Shows where an item can be got.</summary>
public sealed class GetPlaceDialog : DialogUI
{
    public static void Show(ItemData item, Action onDone) => throw new NotImplementedException();
}
