/*
 * Fills the rows of the region's list and holds what they share with the marks on the map:
 * MapTargets gives both the same name, icon and journey for an item, and starts that journey
 * through the open MapBoard.
 */
using Game;

namespace GameUI;

/// <summary>A row of what is to be found in a region; a click begins the journey there.</summary>
public sealed class MapFindItem : ListItem<BigMapItem>
{
    public Label TxtNpcName = null!;
    public Picture ImgIcon = null!;

    public override void RefreshData()
    {
        string name = MapTargets.NameOf(Info);
        TxtNpcName.Text = Info.Npc is { } npc && MainMenuNPC.CallingOf(npc) is { } calling
            ? $"{TownColors.Calling(calling)}\n{name}"
            : name;
        ImgIcon.Show(MapTargets.IconOf(Info));
    }

    public void Go() => MapTargets.Travel(Info);
}

static class MapTargets
{
    /// <summary>
    /// An item with neither character nor portal must have a chapter.
    /// </summary>
    public static string NameOf(BigMapItem item) => item.Npc?.Name ?? item.Portal?.Name ?? item.Chapter!.Name;

    public static SpriteData? IconOf(BigMapItem item) => item.Type switch
    {
        BigMapItemType.Npc => item.Npc!.icon,
        BigMapItemType.Portal => Client.Icon[Client.Scene.PortalIcons[item.Portal!.SceneId]],
        _ => Client.Campaign.GetFunc()?.Icon,
    };

    public static void Travel(BigMapItem item) => MapBoard.instance!.Travel(useShoes =>
    {
        // A portal comes first; otherwise the character's ID counts, and the chapter's NpcId only
        // where there is no character.
        if (item.Portal is { } portal) Client.Scene.MoveToNpc(portal.SceneId, ModScene.DefaultNpcId, useShoes, false);
        else UIInterface.GotoTaskNpc(item.Npc?.NPCID ?? item.Chapter!.NpcId, useShoes, false);
    });
}
