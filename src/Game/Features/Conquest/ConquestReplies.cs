namespace GameClient;

/// <summary>How a player's fight has ended, as it is sent.</summary>
/// <param name="OnSuccess">Takes what it has brought, also when it arrives late.</param>
sealed record FightResult(string PlayerID, string Action, JArray Parameters, Action<JArray> OnSuccess);

/// <param name="HeroDamage">[[hero, damage], ...] for the wounded.</param>
/// <param name="Stage">The one that the player is at.</param>
/// <param name="PetDamage">[["pet_index", damage], ...].</param>
public sealed record ConquestReply(JArray HeroDamage, JObject Stage, JArray PetDamage) : ServerReply;
