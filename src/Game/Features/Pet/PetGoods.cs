namespace GameClient;

/// <summary>An egg in the bag.</summary>
public sealed record PetEggInfo(ItemData Data);

/// <summary>A kind of pet equipment, and how many the player has.</summary>
public sealed class PetEquipInfo(ItemData item)
{
    public int ItemID { get; } = item.ID;
    public PetEquipData Data { get; } = Client.Pet.PetEquipDatas[item.ItemParam];
    public int Amount => Client.Bag[ItemID]?.Amount ?? 0;
}

/// <summary>An amulet that the player has, in the bag or worn by a pet.</summary>
public sealed class AmuletInfo
{
    public AmuletInfo() { }

    /// <summary>Reads {"ID", "Skill"}.</summary>
    public AmuletInfo(JObject json, int index)
    {
        ID = json["ID"].OptInt(0);
        Index = index;
        Data = Client.Pet.AmuletDatas[ID];
        foreach (var skill in json["Skill"].OptArray())
            if (Client.Pet.SkillDatas.TryGetValue(skill.AsInt(), out var data)) Skills.Add(data);
            else Log.Error($"Pet skill {skill} not exist !");
    }

    public int ID { get; set; }
    public AmuletData Data { get; set; } = null!;

    /// <summary>Tells apart amulets of one kind; both numbers together name it.</summary>
    public int Index { get; set; }
    public string Identity => $"{ID}{Index}";
    public List<PetSkillData> Skills { get; } = [];

    public string GetSkillName() => string.Join(' ', Skills.Take(2).Select(static skill => skill.GetName()));
}
