/*
 * Tells listeners of ExpTower_Unlock which floor has been opened.
 */
namespace GameClient;

[Tells(EventEnum.ExpTower_Unlock)]
public sealed record TowerFloorOpened(int Floor) : Happening;
