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
    public void AddHero(int heroID) => AddHero(new HeroInfo(heroID, 1, 1, 1, 0, 0, 0, 0, true));
    public void AddHero(HeroInfo info) => throw new NotImplementedException();

    /// <summary>The player's hero of this number, or null.</summary>
    public HeroInfo? GetMyHero(int heroID) => myHeros.GetValueOrDefault(heroID);

    /// <summary>The player's heroes, the strongest first; or as they came, without making a list.</summary>
    public List<HeroInfo> GetMyHeros() => ModHero.SortHeroInfo([.. myHeros.Values]);
    public IEnumerable<HeroInfo> GetHeroEnumerator() => myHeros.Values;

    /// <summary>All heroes of a career there are, in the order of the player's lists; 0 for all careers.</summary>
    public List<HeroData> GetAllHeros(int careerID) => throw new NotImplementedException();

    public void AddComboSkill(int id) => throw new NotImplementedException();
    public void AddComboSkill(ComboSkillInfo info) => myComboSkills[info.Data.ID] = info;
    public List<ComboSkillInfo> GetComboSkills() => [.. myComboSkills.Values];

    /// <summary>Those that a hero could have, and those that it has.</summary>
    public List<ComboSkillInfo> GetComboSkills(int heroID) => throw new NotImplementedException();
    public List<ComboSkillInfo> GetActiveComboSkills(int heroID) => throw new NotImplementedException();

    /// <summary>The one that exactly these heroes have, or null.</summary>
    public ComboSkillInfo? GetComboSkill(List<HeroInfo?>? heroes) => throw new NotImplementedException();
    public ComboSkillInfo? GetComboSkill(List<HeroData?> heroes) => throw new NotImplementedException();
    public ComboSkillInfo? GetComboSkill(List<int> heroes) => throw new NotImplementedException();
}
