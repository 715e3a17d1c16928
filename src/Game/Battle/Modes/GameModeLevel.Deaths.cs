namespace Game;

// What follows when a hero or an enemy falls.
public abstract partial class GameModeLevel
{
    const int GoldForACoin = 4, MostCoins = 40;

    /// <summary>Lets the player steer the first hero who lives; false when there is none.</summary>
    protected bool PassControl()
    {
        if (Hero.CurrentAliveLeader is not { } next) return false;
        next.SetControled();
        Events.OnCameraTarget?.Invoke(next, true);
        uiInterface?.SelectHero(next.index);
        return true;
    }

    /// <summary>Books what an enemy leaves, and shows it.</summary>
    protected void GiveKillReward(Enemy enemy)
    {
        if (enemy.enemyDef is null || Client.Game.OnKillEnemy(enemy.enemyDef) is not { } reward) return;
        Events.OnDropItems?.Invoke(enemy, reward.DroppedItems);
        if (SceneObjectManager.Ins?.coinEffectRes is { } coins)
        {
            var head = enemy.characterRenderer.Seen(enemy.characterSkill.mountPointsDic[MountPointType.Head].WorldPosition);
            Pool.SpawnEffect(coins, head).GetBelow<Particles>()!.Emit(Math.Min(reward.GoldReward / GoldForACoin, MostCoins));
        }
        uiInterface?.GetCoin(reward.GoldReward);
    }

    protected virtual void OnHeroDead(Hero hero)
    {
        Level.PetIsDead |= hero.c.heroInfo!.IsPet;
        notHurt = false;
        levelStar = CampaignInfo.AllStars - 1;
        if (!hero.isControled || PassControl()) return;
        levelStar = 0;
        gameManager.GameFail();
    }

    // Crates and the like call themselves enemies too.
    void OnCharacterDead(Type type, CharacterCom character, CharacterCom? murderer)
    {
        if (!inGame) return;
        if (type == typeof(Hero)) OnHeroDead(character.Get<Hero>()!);
        else if (type == typeof(Enemy) && character.Get<Enemy>() is { } enemy) OnEnemyDead(enemy);
    }

    void OnEnemyDead(Enemy enemy)
    {
        GiveKillReward(enemy);
        if (enemy.enemyDef is { IsBoss: true }) DealWithBoss();
        OnEnemyGone(enemy);
    }
}
