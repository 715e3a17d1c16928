/*
 * Carries the energy before and after a change, sent by PetEnergy.
 */
namespace GameClient;

[Tells(EventEnum.Pet_EnergyChange)]
public sealed record PetEnergyChanged(int Old, int Now) : Happening;
