namespace GameClient;

// What its team lends it for a battle, and the life it has left in the conquest.
public partial class HeroInfo
{
    const int FrontCareer = 1;

    /// <summary>The skills that it has together with others.</summary>
    public List<ComboSkillInfo> ComboSkillInfos { get; private set; } = [];

    public List<BuffInfo>? Buffs { get; private set; }
    public ArtifactInfo? Artifact { get; private set; }
    public BuffInfo? FrameBuff { get; private set; }
    public BuffInfo? TitleBuff { get; private set; }
    public PlayerHeadTitleBuffInfo? TitleBuffInfo { get; private set; }

    /// <summary>What it does in battles by itself, in words; empty for most.</summary>
    public string Trick =>
        Skills.Find(static skill => skill is { Unlocked: true, Data: { IsGameSkill: true, Initiative: false } }) is { } skill
        ? $"【{skill.Data.Name}】{skill.GetDescription()}" : "";

    /// <summary>
    /// Who comes first where a few fight at a time: by career; of the first career the strongest, of the others those with the shortest
    /// reach.
    /// </summary>
    public (int, double) Turn => Data.Career?.ID is FrontCareer
        ? (FrontCareer, -BattlePoint) : (Data.Career?.ID ?? 0, Data.AttackRange);

    /// <summary>The share of its life that the conquest has left it, from 0 to 1; as the player's hero, and as an enemy.</summary>
    public virtual float ConquestLife { get => GetConquestLife(Data.ID); set => SetConquestLife(Data.ID, value); }
    public virtual float ConquestEnemyLife { get => GetConquestEnemyLife(Data.ID); set => SetConquestEnemyLife(Data.ID, value); }

    public void LoadArtifact(ArtifactInfo? artifact) => Artifact = artifact;
    public void LoadBuffs(List<BuffInfo>? buffs) => Buffs = buffs;

    public void LoadDecorateBuff(BuffInfo? frameBuff, BuffInfo? titleBuff, PlayerHeadTitleBuffInfo? titleBuffInfo)
    {
        FrameBuff = frameBuff;
        TitleBuff = titleBuff;
        TitleBuffInfo = titleBuffInfo;
    }

    /// <summary>Takes these; the player's own heroes take what the player has.</summary>
    public void LoadComboSkills(List<ComboSkillInfo> comboSkillInfos)
    {
        ComboSkillInfos = Client.Me.GetMyHero(Data.ID) == this ? Client.Me.GetActiveComboSkills(Data.ID) : comboSkillInfos;
        CalcProperty();
    }

    /// <summary>Takes what the player has.</summary>
    public void FindComboSkills()
    {
        ComboSkillInfos = Client.Me.GetActiveComboSkills(Data.ID);
        CalcProperty();
    }

    /// <summary>The same for another hero by its number, and for a pet by its identity.</summary>
    public float GetConquestLife(int ID) => Client.Conquest.GetHeroLife(ID);
    public float GetConquestLife(string ID) => Client.Conquest.GetPetLife(ID);
    public void SetConquestLife(int ID, float value) => Client.Conquest.SetHeroLife(ID, value);
    public void SetConquestLife(string ID, float value) => Client.Conquest.SetPetLife(ID, value);
    public float GetConquestEnemyLife(int ID) => Client.Conquest.GetEnemyLife(ID);
    public float GetConquestEnemyLife(string ID) => Client.Conquest.GetEnemyPetLife(ID);
    public void SetConquestEnemyLife(int ID, float value) => Client.Conquest.SetEnemyLife(ID, value);
    public void SetConquestEnemyLife(string ID, float value) => Client.Conquest.SetEnemyPetLife(ID, value);
}

/// <summary>A hero of the tutorial's battles, whose attributes are given.</summary>
public sealed class TutorialHeroInfo(int heroID, int rank, int rating, int level, int exp)
    : HeroInfo(heroID, rank, rating, level, exp)
{
    /// <summary>What it fights with; like any hero's until it is set.</summary>
    public AttrBuff? fightAttrBuff;

    public override AttrBuff FightAttrBuff => fightAttrBuff ?? base.FightAttrBuff;
    public override void CalcProperty() { }
}
