namespace GameUI;

/// <summary>A caption between the lines of a list.</summary>
public sealed class CommonSpline : ListItem<string>
{
    public Label labText { get; set; } = null!;

    public override void RefreshData() => labText.Write(Info);
}
