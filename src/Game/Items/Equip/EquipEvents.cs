/*
 * Equipment news as records, each tied by Tells to an EventEnum value and sent through
 * Client.EventMgr, as EquipData.Fuse does.
 */
namespace GameClient;

/// <summary>
/// Index is the piece's own, not its place on the hero.
/// </summary>
[Tells(EventEnum.Hero_WearEquipment)]
public sealed record EquipmentWorn(int Hero, int Index) : Happening;

[Tells(EventEnum.Hero_IntensifyEquipment)]
public sealed record EquipmentIntensified(int Equipment, int Index, int Old, int Now) : Happening;

[Tells(EventEnum.Hero_BuildEquipment)]
public sealed record EquipmentBuilt(int Equipment) : Happening;

[Tells(EventEnum.Task_BreakupEquip)]
public sealed record EquipmentMelted(List<EquipInfo> Melted) : Happening;
