/*
 * Adds the honour a task brings to what the base item shows; it takes only an ImmortalTaskInfo, as
 * the cast demands.
 */
namespace GameUI;

/// <summary>A journey's scroll.</summary>
public sealed class ImmortalTaskItem : DispatchItem
{
    public Label txtHonour = null!;

    protected override FightPrepareClass Class => FightPrepareClass.ImmortalTask;

    public override void SetItemData(DispatchInfo task)
    {
        base.SetItemData(task);
        txtHonour.Text = $"侠义 +{((ImmortalTaskInfo)task).Honour}";
    }
}
