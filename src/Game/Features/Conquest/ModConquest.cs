namespace GameClient;

public sealed partial class Client
{
    public static ModConquest Conquest => Find<ModConquest>();
}

/// <summary>The long march against other players' teams, on which nobody recovers between battles.</summary>
public sealed partial class ModConquest : ClientModule
{
    readonly Dictionary<int, float> heroDamage = [], enemyDamage = [];
    readonly Dictionary<string, float> enemyPetDamage = [];

    /// <summary>
    /// The share of its life that a hero has left, from 0 to 1: the player's, an enemy, and an enemy's pet by its identity.
    /// </summary>
    public float GetHeroLife(int heroID) => 1 - heroDamage.GetValueOrDefault(heroID);
    public void SetHeroLife(int heroID, float life) => heroDamage[heroID] = 1 - life;
    public float GetEnemyLife(int heroID) => 1 - enemyDamage.GetValueOrDefault(heroID);
    public void SetEnemyLife(int heroID, float life) => enemyDamage[heroID] = 1 - life;
    public float GetEnemyPetLife(string identity) => 1 - enemyPetDamage.GetValueOrDefault(identity);
    public void SetEnemyPetLife(string identity, float life) => enemyPetDamage[identity] = 1 - life;

    /// <summary>How much of the life that it has left a potion gives a hero.</summary>
    public float HeroRecoverHealthRatio => Client.System.GetMiscValue<float>("Immortality.recover");

    public override void ResetInfo()
    {
        heroDamage.Clear();
        enemyDamage.Clear();
        enemyPetDamage.Clear();
    }
}
