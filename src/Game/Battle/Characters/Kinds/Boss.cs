namespace Game;

/// <summary>Stands beside <see cref="Enemy"/> on a level's boss, whom nothing stuns or throws.</summary>
public sealed class Boss : CharacterCom
{
    const float HeroScale = 1.2f;

    public static List<Boss> bossList { get; } = [];

    /// <summary>Set by the mode, which hears when a boss has its values; the boss is the last of the list then.</summary>
    public static Action? OnBossComAdd { get; set; }

    public Enemy EnmeyCom => Get<Enemy>()!;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!c.heroInfo!.Data.IsMonster) characterRenderer.BodyScale.Scale *= HeroScale; // the others are large by themselves
        characterHealth.doDeath += _ => OnDeath();
        characterHealth.hud.HideHud();
        if (SceneObjectManager.Ins?.bossIndicatorRes?.Build(Node) is { } mark) characterHealth.doDeath += _ => mark.Active = false;
        bossList.Add(this);
        BuffImmunityControl.ImmunityControl(this, BuffBase.Endless, "", 0);
    }

    protected override void OnDestroy() => bossList.Remove(this);

    void OnDeath()
    {
        bossList.Remove(this);
        GameManager.ins?.gameModeBase.OnTeamCampaignKillBoss(EnmeyCom.enemyDef!.ID);
    }
}
