namespace GameClient;

public enum BigMapItemType { Npc, Portal, Chapter }

/// <summary>The region that a portal leads to.</summary>
public sealed record PortalInfo(PortalEnum SceneId, string Name);

/// <summary>Something that can be looked for on the map of a region.</summary>
public sealed class BigMapItem(BigMapItemType type, int id)
{
    public BigMapItemType Type => type;
    public NPCData? Npc { get; } = type == BigMapItemType.Npc ? Client.Scene.Npcs[id] : null;
    public PortalInfo? Portal { get; } = type == BigMapItemType.Portal
        ? new((PortalEnum)id, Client.Scene.PortalNames[(PortalEnum)id])
        : null;
    public ChapterData? Chapter { get; } = type == BigMapItemType.Chapter ? Client.Campaign.GetChapter(id) : null;
}
