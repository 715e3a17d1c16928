namespace GameUI;

/// <summary>A caption between the lines of a list.</summary>
public sealed class CommonSpline : BaseLoopListItem
{
    public Label labText { get; set; } = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        labText.Write((string)data);
    }
}
