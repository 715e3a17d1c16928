namespace MergeBlock;

/// <summary>A sample for translators, of a text with a number in it. Nothing leads here.</summary>
public sealed class LocalizationBoard : UIBehaviour
{
    const int SampleNumber = 5;

    public Label dynamicText = null!;

    public static void Show() => Host.Menu.Cover("UI/Background", "UI/LocalizationBoard");

    public override void OnUIShow() => dynamicText.Text = "ONLINE_X".ToLocalized(SampleNumber);
}
