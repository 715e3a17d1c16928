namespace GameClient;

// Its skills: the one that only its kind has, those that it learned, and those of its amulet, which it may have learned as well.
public partial class PetInfo
{
    int[] learned = [];

    /// <summary>The pet skills' numbers, in the order of the skills.</summary>
    public List<int> PetSkillIDs { get; } = [];

    public AmuletInfo? AmuletInfo { get; private set; }

    /// <summary>Takes what it has learned. The amulet's skills aren't there until <see cref="SetAmuletSkills"/>.</summary>
    public void UpdateSkillList(JArray? skills)
    {
        learned = [.. (skills ?? []).Select(static skill => skill.AsInt())];
        SetOwnSkills();
    }

    /// <summary>Takes another amulet, or none.</summary>
    public void UpdateAmuletinfo(JObject? json)
    {
        int id = json?["ID"].OptInt(0) ?? 0;
        bool isKnown = json is not null && KnownData.Has(Client.Pet.AmuletDatas.GetValueOrDefault(id), "Amulet", id);
        Wear(isKnown ? new(json!, 0) : null);
    }

    /// <summary>Adds the amulet's skills that it doesn't have itself.</summary>
    public void SetAmuletSkills()
    {
        foreach (var skill in AmuletInfo?.Skills ?? [])
            if (!PetSkillIDs.Contains(skill.PetSkillID)) AddSkill(skill.PetSkillID);
    }

    /// <summary>"护符" or "专属" for a skill that it hasn't learned, by its place.</summary>
    public string GetSkillOrigin(int place) =>
        AmuletInfo?.Skills.Exists(skill => skill.PetSkillID == PetSkillIDs[place]) == true ? "护符"
        : Kind.ExclusiveSkillID == PetSkillIDs[place] ? "专属" : "";

    internal void Wear(AmuletInfo? amulet)
    {
        AmuletInfo = amulet;
        SetOwnSkills();
        SetAmuletSkills();
    }

    void SetOwnSkills()
    {
        Skills.Clear();
        PetSkillIDs.Clear();
        if (Kind.ExclusiveSkillID is { } exclusive) AddSkill(exclusive);
        foreach (int skill in learned) AddSkill(skill);
    }

    void AddSkill(int petSkillID)
    {
        if (Client.Pet.GetSkill(petSkillID) is not { } skill)
        {
            Log.Error($"Pet skill {petSkillID} not exist !");
            return;
        }
        Skills.Add(new(this, skill, Skills.Count));
        PetSkillIDs.Add(petSkillID);
    }
}
