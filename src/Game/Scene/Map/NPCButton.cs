using Game;

namespace GameUI;

/// <summary>A character or a portal where it stands on the map.</summary>
public sealed class NPCButton : Component
{
    BigMapItem item = null!;

    public Label txtName = null!;
    public Picture imgIcon = null!;

    public void SetData(BigMapItem target)
    {
        item = target;
        txtName.Text = MapTargets.NameOf(item);
        if (item.Portal is not null) txtName.Color = TownColors.Portal;
        imgIcon.Show(MapTargets.IconOf(item));
    }

    public void Go() => MapTargets.Travel(item);
}
