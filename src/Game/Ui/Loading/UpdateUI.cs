namespace GameUI;

/// <summary>Shows how an update goes.</summary>
public sealed class UpdateUI : LoadUI
{
    public static void Show(string text, float value) => throw new NotImplementedException();
}
