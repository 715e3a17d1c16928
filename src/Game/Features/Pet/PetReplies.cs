namespace GameClient;

/// <param name="Result">The pet as it would be, until it is saved.</param>
/// <param name="LocksLeft">Of the goods that this way of washing takes.</param>
public sealed record PetWashingReply(JObject Result, int PotionsLeft, int LocksLeft) : ServerReply;

/// <param name="KnownKinds">All that the player has had.</param>
public sealed record HatchedReply(JObject Pet, int Gold, JArray KnownKinds) : ServerReply;

/// <param name="CurrencyLeft">Of what was paid with.</param>
public sealed record PetPlaceReply(int Bought, int CurrencyLeft, int BoughtForGold) : ServerReply;

/// <param name="SunTries">Compositions since the last lucky one.</param>
public sealed record AmuletReply(JObject Amulet, int SunTries, int RainbowTries, int Gold, int Index) : ServerReply;
