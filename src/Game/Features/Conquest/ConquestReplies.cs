namespace GameClient;

/// <summary>How a player's fight has ended, as it is sent.</summary>
/// <param name="OnSuccess">Takes what it has brought, also when it arrives late.</param>
sealed record FightResult(string PlayerID, string Action, JArray Parameters, Action<JArray> OnSuccess)
{
    bool isTaken;

    /// <summary>Uses the first reply: where the line was lost on the way, it is sent again and gets another.</summary>
    public void Take(JArray reply)
    {
        if (isTaken) return;
        isTaken = true;
        OnSuccess(reply);
    }
}

/// <param name="HeroDamage">[[hero, damage], ...] for the wounded.</param>
/// <param name="Stage">The one that the player is at.</param>
/// <param name="PetDamage">[["pet_index", damage], ...].</param>
public sealed record ConquestReply(JArray HeroDamage, JObject Stage, JArray PetDamage) : ServerReply;
