namespace GameClient;

// How teams travel to the server and back.
public partial class TeamInfo
{
    /// <summary>The heroes' numbers by place, as requests carry them; null where nobody stands.</summary>
    public List<int?> GetIDList() => throw new NotImplementedException();

    /// <summary>The pet as requests carry it; null without one.</summary>
    public JObject? PetToJson() => PetInfo?.ToJson();

    /// <summary>The team with all that its heroes have grown.</summary>
    public JObject ToJson() => throw new NotImplementedException();
    public string ToJsonStr() => ToJson().ToString()!;

    /// <summary>The team with its heroes' numbers only, to be kept and read back.</summary>
    public string ToJsonStrWithHeroID() => throw new NotImplementedException();

    /// <summary>Takes heroes: numbers are the player's own, objects somebody else's.</summary>
    public void LoadHero(JArray heros, bool calc) => throw new NotImplementedException();
    public void LoadHero(List<int?> heros) => throw new NotImplementedException();

    /// <summary>Takes one of the player's pets.</summary>
    public void LoadPet(JObject? pet) => throw new NotImplementedException();
    public void LoadPet(PetInfo? pet) => throw new NotImplementedException();

    /// <summary>Takes somebody else's pet.</summary>
    public void LoadPetByFullInfo(JObject? pet) => throw new NotImplementedException();
}
