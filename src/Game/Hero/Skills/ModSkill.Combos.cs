namespace GameClient;

// Finding the skills that heroes have together.
public sealed partial class ModSkill
{
    public ComboSkillData? GetComboSkillData(int skillId) => comboSkillDatas.GetValueOrDefault(skillId);

    /// <summary>All of them, or those that a hero takes part in.</summary>
    public List<ComboSkillData> GetComboSkillDatas() => [.. comboSkillDatas.Values];
    public List<ComboSkillData> GetComboSkillDatas(int heroId) => [.. comboSkillDatas.Values.Where(combo => combo.CheckHero(heroId))];

    /// <summary>The one that exactly these heroes have, or null; the list of numbers gets sorted.</summary>
    public ComboSkillData? GetComboSkill(List<int> heroID) => comboSkillDatas.Values.FirstOrDefault(combo => combo.CheckHeros(heroID));
    public ComboSkillData? GetComboSkill(List<HeroInfo?> heros) => GetComboSkill(heros.ConvertAll(static hero => hero?.Data));
    public ComboSkillData? GetComboSkill(List<HeroData?> heros) =>
        heros.Contains(null) ? null : GetComboSkill(heros.ConvertAll(static hero => hero!.ID));

    /// <summary>What each of their levels takes, in order.</summary>
    public IReadOnlyDictionary<int, ComboSkillLevelData> GetIntensifyData() => comboSkillLevelDatas;
}
