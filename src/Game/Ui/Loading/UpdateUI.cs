namespace GameUI;

/// <summary>The first screen: the game's name, and how far the update is.</summary>
public sealed class UpdateUI : LoadUI
{
    public const string ITEM_NAME = "UI/Load/Update";
    static readonly BaseUIInfo info = new(UIType.Load_Update, [ITEM_NAME]);

    public Label labTip { get; set; } = null!;
    public ProgressBar bar { get; set; } = null!;

    public static void Show(string text, float value) => UI.Load.ShowUI<UpdateUI>(info, screen => screen.SetData(text, value));

    public void SetData(string text, float value)
    {
        labTip.Text = text;
        bar.Value = value;
    }
}
