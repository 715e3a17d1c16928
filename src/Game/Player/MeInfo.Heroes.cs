namespace GameClient;

// The player's heroes, and the skills that several of them have together.
public sealed partial class MeInfo
{
    readonly OrderedDictionary<int, HeroInfo> myHeros = [];
    readonly OrderedDictionary<int, ComboSkillInfo> myComboSkills = [];

    public int MyHerosCount => myHeros.Count;

    /// <summary>The player's own of this number; null before it is there.</summary>
    public ComboSkillInfo? this[int skillID] => GetComboSkillInfo(skillID);
    public ComboSkillInfo? GetComboSkillInfo(int skillID) => myComboSkills.GetValueOrDefault(skillID);

    /// <summary>Gives the player a new hero, or one as it is.</summary>
    public void AddHero(int heroID) => AddHero(new HeroInfo(heroID, 1, 1, 1));
    public void AddHero(HeroInfo info)
    {
        int id = info.Data.ID;
        if (!myHeros.TryAdd(id, info))
        {
            Log.Error($"Already have hero {id} !");
            return;
        }
        info.NotifyEnabled = true;
        info.Data.NotifyEnabled = false;
        Client.EventMgr.Send(new HeroCame(id));
        info.Level.OnLevelChange += (old, now) => Client.EventMgr.Send(new HeroGrew(id, old, now) { What = EventEnum.Hero_UpgradeLevel });
        info.Rank.OnUpgrade += (old, now) => Client.EventMgr.Send(new HeroGrew(id, old, now) { What = EventEnum.Hero_UpgradeRank });
        info.Rating.OnUpgrade += (old, now) => Client.EventMgr.Send(new HeroGrew(id, old, now) { What = EventEnum.Hero_UpgradeRating });
    }

    /// <summary>The player's hero of this number, or null.</summary>
    public HeroInfo? GetMyHero(int heroID) => myHeros.GetValueOrDefault(heroID);

    /// <summary>The player's heroes, the strongest first; or as they came, without making a list.</summary>
    public List<HeroInfo> GetMyHeros() => ModHero.SortHeroInfo([.. myHeros.Values]);
    public IEnumerable<HeroInfo> GetHeroEnumerator() => myHeros.Values;

    /// <summary>All heroes of a career there are, in the order of the player's lists; 0 for all careers.</summary>
    public List<HeroData> GetAllHeros(int careerID)
    {
        string? name = Client.Hero.GetCareer(careerID)?.Name;
        var heroes = careerID == 0 ? Client.Hero.GetAllHeros(0, true)
            : [.. Client.Hero.GetAllCareers().Where(career => career.Name == name)
                .SelectMany(static career => Client.Hero.GetAllHeros(career.ID, true))];
        return ModHero.SortHeroData(heroes, true);
    }

    public void AddComboSkill(int id)
    {
        if (!myComboSkills.ContainsKey(id) && Client.Skill.GetComboSkillData(id) is { } data) Register(data);
    }

    public void AddComboSkill(ComboSkillInfo info) => myComboSkills[info.Data.ID] = info;
    public List<ComboSkillInfo> GetComboSkills() => [.. myComboSkills.Values];

    /// <summary>Those that a hero could have, and those that it has.</summary>
    public List<ComboSkillInfo> GetComboSkills(int heroID) =>
        [.. Client.Skill.GetComboSkillDatas(heroID).Select(data => FindActive(data) ?? new ComboSkillInfo(data, 1, 0))];
    public List<ComboSkillInfo> GetActiveComboSkills(int heroID) =>
        [.. Client.Skill.GetComboSkillDatas(heroID).Select(FindActive).OfType<ComboSkillInfo>()];

    /// <summary>The one that exactly these heroes have, or null; the list of numbers gets sorted.</summary>
    public ComboSkillInfo? GetComboSkill(List<HeroInfo?>? heroes) =>
        heroes is null ? null : GetComboSkill(heroes.ConvertAll(static hero => hero?.Data));
    public ComboSkillInfo? GetComboSkill(List<HeroData?> heroes) =>
        heroes.Contains(null) ? null : GetComboSkill(heroes.ConvertAll(static hero => hero!.ID));
    public ComboSkillInfo? GetComboSkill(List<int> heroes)
    {
        foreach (var combo in myComboSkills.Values) if (combo.Data.CheckHeros(heroes)) return combo;
        return Client.Skill.GetComboSkill(heroes) is { } data ? Register(data) : null;
    }

    // The player has it from the moment on in which all its heroes are there.
    ComboSkillInfo? FindActive(ComboSkillData data) => GetComboSkillInfo(data.ID) ?? (data.HasAllHero ? Register(data) : null);

    ComboSkillInfo Register(ComboSkillData data)
    {
        var combo = new ComboSkillInfo(data, 1, 0);
        AddComboSkill(combo);
        return combo;
    }
}
