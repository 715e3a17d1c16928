namespace GameClient;

// How teams travel to the server and back.
public partial class TeamInfo
{
    /// <summary>The heroes' numbers by place, as requests carry them; null where nobody stands.</summary>
    public List<int?> GetIDList()
    {
        var list = new List<int?>();
        foreach (var hero in HerosLimit > 0 ? Heros.SkipLast(1) : Heros)
            list.Add(hero is not null && !list.Contains(hero.Data.ID) ? hero.Data.ID : null);
        return list;
    }

    /// <summary>The pet as requests carry it; null without one.</summary>
    public JObject? PetToJson() => PetInfo?.ToJson();

    /// <summary>The team with all that its heroes have grown, for others to look at; what is kept has their numbers only.</summary>
    public JObject ToJson() => Write(static hero => hero.ToJson());
    public string ToJsonStr() => ToJson().ToString();

    /// <summary>The team with its heroes' numbers only, to be kept and read back.</summary>
    public string ToJsonStrWithHeroID()
    {
        var json = Write(static hero => hero.Data.ID);
        if (PetInfo is not null) json["Pet"] = PetToJson();
        return json.ToString();
    }

    /// <summary>Takes heroes: numbers are the player's own, objects somebody else's.</summary>
    public void LoadHero(JArray heros, bool calc)
    {
        Heros.Clear();
        foreach (var token in heros)
            if (token is JInt or JNull) Heros.Add(token.GetInt() is { } id ? Client.Me.GetMyHero(id) : null);
            else if (token is JObject json) Heros.Add(new HeroInfo(json, calc) is { Data: not null } hero ? hero : null);
        Arrange();
    }

    public void LoadHero(List<int?> heros)
    {
        Heros.Clear();
        foreach (int? id in heros)
            if (id is { } number) Heros.Add(Client.Me.GetMyHero(number));
        Arrange();
    }

    /// <summary>Takes one of the player's pets.</summary>
    public void LoadPet(JObject? pet)
    {
        PetInfo = pet is null ? null : Client.Pet.GetPetInfo(pet["ID"].OptInt(0), pet["Index"].OptInt(0));
        Arrange();
    }

    public void LoadPet(PetInfo? pet)
    {
        if (pet is null) return;
        PetInfo = pet;
        Arrange();
    }

    /// <summary>Takes somebody else's pet.</summary>
    public void LoadPetByFullInfo(JObject? pet)
    {
        if (pet is not null && Client.Pet.PetDatas.ContainsKey(pet["ID"].OptInt(0))) LoadPet(new PetInfo(pet));
    }

    JObject Write(Func<HeroInfo, JToken> write) => new()
    {
        ["AutoArrange"] = AutoArrange,
        ["HerosLimit"] = HerosLimit,
        ["Heros"] = JArray.From(Heros.OfType<HeroInfo>(), write),
    };
}
