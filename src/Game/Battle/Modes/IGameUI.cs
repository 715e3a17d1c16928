namespace Game;

/// <summary>What a battle tells the board that lies over it. A hero's index is its place in the team.</summary>
public interface IGameUI
{
    /// <summary>The hero has ended a cast, or it came to nothing: its button may be pressed again.</summary>
    void UnlockSkill(int heroIndex);

    void InitHeroHpProgress(int heroIndex, CharacterHealth characterHealth, bool isEnemy);
    void InitHeroSkill(int heroIndex, int slotId, CharacterSkillSlot skillInfo);
    void InitTeamSkill(CharacterSkillSlot skillInfo);

    /// <summary>Both are null for a side without an artifact.</summary>
    void InitArtifactSkill(CharacterSkillSlot? skillInfo, ArtifactInfo? artifactInfo);
    void InitEnemyArtifactSkill(CharacterSkillSlot? skillInfo, ArtifactInfo? artifactInfo);

    void InitBuffIconManager(int heroIndex, CharacterBuff characterBuff, CharacterSkill characterSkill, CharacterHealth characterHealth);
    void SetHeroInfo(HeroInfo heroInfo, int heroIndex);
    void HeroDied(int heroIndex, bool isEnemy);
    void SelectHero(int heroIndex);

    /// <summary>Something that was dropped has reached the bag.</summary>
    void GetPackage();

    void ShowPlayUi(bool show);
}

/// <summary>The board of levels with waves, bosses and gold.</summary>
public interface ICampaignUI : IGameUI
{
    void ShowBossHP(EnemyDef bossInfo, CharacterHealth characterHealth);
    void HideBossHP();
    void GetCoin(int count);

    /// <param name="waveCount">The wave that begins, from 1.</param>
    void UpdateWave(int waveCount);

    void ShowAutoWalk(bool isShow);
    void OnControlHeroChanged();
}

/// <summary>The board of a duel, with a bar for each whole side.</summary>
public interface IArenaUI : IGameUI
{
    /// <param name="hp">The share of its life that the side has left.</param>
    void SetHpLeftMe(float hp);
    void SetHpLeftEnemy(float hp);
}

/// <summary>The board of a duel in which the fallen are replaced.</summary>
public interface IGloryUI : IArenaUI
{
    /// <summary>How many the player (0) or the rival (1) has struck down.</summary>
    void ChangeIntergral(int id, int intergal);

    void ShowReserves(IEnumerable<HeroInfo> mine, IEnumerable<HeroInfo> theirs);
}

/// <summary>The board of the conquest, which has no waves.</summary>
public interface IConquestUI : IGameUI;

/// <summary>A mode that the board's <see cref="SkipButton"/> can end.</summary>
public interface ISkippableMode
{
    void SkipTutorial();
}
