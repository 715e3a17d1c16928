namespace GameClient;

// What its team lends it for a battle, and the life it has left in the conquest.
public partial class HeroInfo
{
    /// <summary>The skills that it has together with others.</summary>
    public List<ComboSkillInfo> ComboSkillInfos { get; private set; } = [];

    public List<BuffInfo>? Buffs { get; private set; }
    public ArtifactInfo? Artifact { get; private set; }
    public BuffInfo? FrameBuff { get; private set; }
    public BuffInfo? TitleBuff { get; private set; }
    public PlayerHeadTitleBuffInfo? TitleBuffInfo { get; private set; }

    /// <summary>The share of its life that is left, from 0 to 1.</summary>
    public float ConquestLife { get; set; }
    public float ConquestEnemyLife { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void LoadArtifact(ArtifactInfo? artifact) => Artifact = artifact;
    public void LoadBuffs(List<BuffInfo>? buffs) => Buffs = buffs;

    public void LoadDecorateBuff(BuffInfo? frameBuff, BuffInfo? titleBuff, PlayerHeadTitleBuffInfo? titleBuffInfo) =>
        (FrameBuff, TitleBuff, TitleBuffInfo) = (frameBuff, titleBuff, titleBuffInfo);

    /// <summary>Takes these; the player's own heroes take what the player has.</summary>
    public void LoadComboSkills(List<ComboSkillInfo> comboSkillInfos) => throw new NotImplementedException();

    /// <summary>Takes what the player has.</summary>
    public void FindComboSkills() => throw new NotImplementedException();

    /// <summary>The same for another hero, by number or text; enemies named by text are pets.</summary>
    public float GetConquestLife(int ID) => throw new NotImplementedException();
    public float GetConquestLife(string ID) => throw new NotImplementedException();
    public void SetConquestLife(int ID, float value) => throw new NotImplementedException();
    public void SetConquestLife(string ID, float value) => throw new NotImplementedException();
    public float GetConquestEnemyLife(int ID) => throw new NotImplementedException();
    public float GetConquestEnemyLife(string ID) => throw new NotImplementedException();
    public void SetConquestEnemyLife(int ID, float value) => throw new NotImplementedException();
    public void SetConquestEnemyLife(string ID, float value) => throw new NotImplementedException();
}

/// <summary>A hero of the tutorial's battles, whose attributes are given.</summary>
public sealed class TutorialHeroInfo(int heroID, int rank, int rating, int level, int exp) : HeroInfo(heroID, rank, rating, level, exp, 0, 0, 0, true)
{
    /// <summary>What it fights with; like any hero's until it is set.</summary>
    public AttrBuff? fightAttrBuff;

    public override AttrBuff FightAttrBuff => fightAttrBuff ?? base.FightAttrBuff;
    public override void CalcProperty() { }
}
