namespace GameUI;

/// <summary>Clouds that close over one scene and open over the next.</summary>
public sealed class LoadingCloud : LoadUI
{
    /// <summary>The work behind the clouds is done.</summary>
    public static bool IsTweenEnd { get; set; }

    /// <summary>Closes the clouds and then does the work.</summary>
    public static void Show(string updateText, Action? next) => throw new NotImplementedException();

    /// <summary>Closes a dialog and leads back to the city if the player isn't there.</summary>
    public static void CloseWithCloud(Action? onDone) => DialogCloseWithCloudButton.ReturnToCity(false, onDone);
}
