namespace Game;

/// <summary>A duel in which the player steers, and into which both sides come as their last fights have left them.</summary>
public sealed class GameModeConquest : GameModeDuel
{
    const float PotionSeconds = 1;

    /// <summary>The fallen too, who may have left the scene.</summary>
    CharacterKind[] heroes = [], rivals = [];
    PotionHp[] potions = [];

    public static GameModeConquest? Ins => GameManager.ins?.gameModeBase as GameModeConquest;

    protected override float TimeLimit => Client.Game.TimeLimit;
    protected override bool IsSteered => true;

    /// <summary>Notes what life everybody has left.</summary>
    public void SetConquestLife()
    {
        foreach (var hero in heroes) hero.c.heroInfo!.ConquestLife = LifeOf(hero);
        foreach (var rival in rivals) rival.c.heroInfo!.ConquestEnemyLife = LifeOf(rival);
    }

    // Whatever the player has switched, nobody waits for orders to walk.
    public override void OnAutoFindPathChange(bool on) => base.OnAutoFindPathChange(true);

    public override void OnStartGame()
    {
        base.OnStartGame();
        Wound(); // once more, since halos have raised everybody's life meanwhile, and would heal with each fight
        FillBars();
        MarkSteered();
        if (enemies.Count == 0) gameManager.GameWin(null); // the last of them fell in a fight that was lost all the same
    }

    public override void GameFail()
    {
        SetConquestLife();
        base.GameFail();
    }

    public override void GameTimeUp() => SetConquestLife();

    // Not at the win itself: the potions are still on their way then, and have to hurry only when the window closes.
    public override void GameWinDelay()
    {
        if (IsLeft) return;
        foreach (var potion in potions) potion.Hurry();
        SetConquestLife();
        base.GameWinDelay();
    }

    public override void KeepWinnings()
    {
        if (enemies.Count == 0) gameManager.GameWin(null);
    }

    protected override void SpawnSides()
    {
        gameManager.AutoFindPath = true;
        SpawnTeams(Client.Game.GameInfo.Team!, Level.LevelData.EnemyGroups[0].Enemys, checkHP: true);
        heroes = [.. Hero.Party];
        rivals = [.. enemies];
        Wound();
    }

    protected override void OnHeroDead(Hero hero)
    {
        if (enemies.Count == 0) return; // the fight is won, and only the potions are still on their way
        base.OnHeroDead(hero);
        MarkSteered();
    }

    protected override void OnArenaEnemyDead(Rival enemy)
    {
        if (enemies.Count > 0) return;
        gameManager.PauseTimer();
        float strength = Client.Conquest.HeroRecoverHealthRatio;
        potions = [.. Hero.Party.Where(static hero => hero.IsAlive).Select(hero => PotionHp.Spawn(enemy, hero, strength))];
        gameManager.After(PotionSeconds, () => gameManager.GameWin(enemy));
    }

    static void MarkSteered()
    {
        if (Hero.currentControledHero is { IsAlive: true } steered) gameUIInterface?.SelectHero(steered.index);
    }

    static float LifeOf(CharacterKind fighter) =>
        fighter is { IsDestroyed: false, IsAlive: true } ? Math.Clamp(fighter.characterHealth.LifeFraction, 0, 1) : 0;

    void Wound()
    {
        foreach (var hero in heroes) SetLife(hero, hero.c.heroInfo!.ConquestLife);
        foreach (var rival in rivals) SetLife(rival, rival.c.heroInfo!.ConquestEnemyLife);

        static void SetLife(CharacterKind fighter, float life) =>
            fighter.characterHealth.SetHPSafe(life * fighter.characterHealth.HPMax);
    }
}
