/*
 * Shows a text for a moment, if an instance exists; a new one restarts the fade.
 */
namespace Shell;

/// <summary>The toast of the casual games.</summary>
public sealed class CommonTip : Overlay<CommonTip>
{
    public Label Content = null!;

    public static void Show(string text) => Ins?.OnShow(text);

    void OnShow(string text)
    {
        Content.Text = text;
        // Lasts 0.2 + 1.2 + 0.6 = 2 seconds, then End deactivates the node.
        Begin(0).Next(FadeGroup.FadeTo(1, 0.2f)).Wait(1.2f).Next(FadeGroup.FadeTo(0, 0.6f)).Then(End);
    }
}
