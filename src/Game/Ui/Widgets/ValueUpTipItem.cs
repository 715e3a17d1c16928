namespace GameUI;

/// <summary>A line such as "生命 +120" that floats up and is gone. Several follow one another.</summary>
public sealed class ValueUpTipItem : Component
{
    const float oneTime = 0.5f, Lag = 0.2f;

    public Label labTip = null!;
    public Motion tweAlpha = null!, twePosition = null!, tweScale = null!;

    /// <summary>Lets each line of a text float up from the middle of a node.</summary>
    public static void Show(Node place, string text)
    {
        foreach (var (index, line) in text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Index())
            UI.LoadMenuAsSceneObject(place, ListItemName.ValueUpTipItem)!.Get<ValueUpTipItem>()!.SetItemData(line, index);
    }

    public void SetItemData(string text, int index)
    {
        labTip.Text = text;
        twePosition.Delay = index * oneTime;
        tweAlpha.Delay = tweScale.Delay = index * oneTime + Lag;
        foreach (var motion in new[] { tweAlpha, twePosition, tweScale }) motion.Restart();
    }

    public void OnFinish() => Node.Destroy();

    protected override void OnDisable() => Node.DestroyAfter(0);
}
