using Game;

namespace GameUI;

/// <summary>A board over a duel: both players with the life of their whole side, their bonuses and their artifacts.</summary>
public abstract class DuelPlayBoard : PlayBoard, IArenaUI
{
    const float LowLife = 0.1f;

    public DuelSide mySide = null!, enemySide = null!;
    public SkillButton EnemyArtifactSkill = null!;
    public CommonArtifactIcon EnemyArtifactIcon = null!;
    public BuffIcon buffEnemy = null!;

    /// <summary>Throbs while little is left of the player's side.</summary>
    public Node tweWarning = null!;

    public override void SetData()
    {
        mySide.SetData(Client.Me);
        if (Client.Game.MapInfo is DuelInfo level) enemySide.SetData(level.Rival);
    }

    public void SetHpLeftMe(float hp)
    {
        mySide.Life = hp;
        tweWarning.Active = hp < LowLife;
    }
    public void SetHpLeftEnemy(float hp) => enemySide.Life = hp;

    public override void InitEnemyArtifactSkill(CharacterSkillSlot? skillInfo, ArtifactInfo? artifactInfo)
    {
        EnemyArtifactSkill.SetShown(skillInfo is not null);
        EnemyArtifactSkill.skillInfo = skillInfo;
        EnemyArtifactIcon.SetData(artifactInfo);
    }

    public override void HeroDied(int heroIndex, bool isEnemy)
    {
        if (!isEnemy) base.HeroDied(heroIndex, isEnemy);
    }

    /// <summary>Nobody is steered in a duel.</summary>
    public override void SelectHero(int heroIndex) { }

    protected override void OnStart()
    {
        base.OnStart();
        if (Client.Game.MapInfo is DuelInfo { RivalTeams: [var team, ..] }) ShowBuffs(buffEnemy, team.BuffInfos, -buffStep);
    }
}

/// <summary>One player at the upper edge of a duel, with the life of the whole side and a second bar that drains after it.</summary>
public sealed class DuelSide : Component
{
    /// <summary>What is left of the second bar's lead after a sixtieth of a second.</summary>
    const float Trailing = 0.85f;

    public CommonPlayerIcon icon = null!;
    public Picture hpBar = null!, centerBar = null!;

    /// <summary>The share that is left.</summary>
    [NotASetting] public float Life { get => hpBar.Filled; set => hpBar.Filled = value; }

    public void SetData(PlayerInfo player)
    {
        icon.SetData(player);
        hpBar.Filled = centerBar.Filled = 1;
    }

    protected override void OnFrame() => centerBar.Filled = float.Lerp(Life, centerBar.Filled, Time.Left(Trailing, Time.RealDelta));
}
