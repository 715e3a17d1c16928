/*
 * Tells listeners which mantra or mantra skill rose, from which level to which.
 */
namespace GameClient;

[Tells(EventEnum.Hero_UpgradeMantra)]
public sealed record MantraRaised(int Hero, int Mantra, int Old, int Now) : Happening;

[Tells(EventEnum.Hero_UpgradeMantraBuff)]
public sealed record MantraBuffRaised(int Hero, int Buff, int Old, int Now) : Happening;
