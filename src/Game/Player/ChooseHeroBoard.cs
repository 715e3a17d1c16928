namespace GameUI;

/// <summary>Lets new players choose their first hero.</summary>
public sealed class ChooseHeroBoard : DialogUI
{
    /// <summary>Shows or hides what is told of a hero.</summary>
    public static void ShowDescription(int index, bool show) => throw new NotImplementedException();
}
