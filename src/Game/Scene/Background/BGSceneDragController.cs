using System.Numerics;

namespace GameUI;

/// <summary>Keeps a scroll view from being pulled farther beyond its ends than a margin.</summary>
public sealed class BGSceneDragController : Singleton<BGSceneDragController>
{
    public ScrollView rectContent = null!;

    /// <summary>The margins, as parts of the whole way.</summary>
    public float horizontalPlus, verticalPlus;

    public void SetBGRectPos(float posX, float posY) => rectContent.Progress = new(posX, posY);

    public void DragControll(Vector2 position)
    {
        var margin = new Vector2(horizontalPlus, verticalPlus);
        var allowed = Vector2.Clamp(position, -margin, Vector2.One + margin);
        if (allowed != position) rectContent.Progress = allowed;
    }

    protected override void OnStart() => rectContent.Scrolled.Add(DragControll);
}
