namespace GameClient;

// Damage is the share of its life that somebody has lost, from 0 to 1; life is what is left. Pets go by their identity.
public sealed partial class ModConquest
{
    readonly Dictionary<int, float> herosDamage = [];
    readonly Dictionary<string, float> petsDamage = [];

    /// <summary>How much of the life that it has left a potion gives a hero.</summary>
    public float HeroRecoverHealthRatio => Client.System.GetMiscValue<float>("Immortality.recover");

    ConquestEnemy? Enemy => GetConquest()?.EnemyPlayer;

    /// <summary>Whether neither side has been wounded yet, so that a reset would change nothing.</summary>
    public bool IsUntouched => GetConquest() is { IsFirst: true, State: ConquestState.UnPass } stage
        && stage.EnemyPlayer.Damage.Concat(herosDamage.Values).Concat(petsDamage.Values).All(static damage => damage <= 0);

    public float GetHeroDamage(int heroID) => herosDamage.GetValueOrDefault(heroID);
    public float GetPetDamage(string identity) => petsDamage.GetValueOrDefault(identity);

    public float GetHeroLife(int heroID) => 1 - GetHeroDamage(heroID);
    public void SetHeroLife(int heroID, float life) => herosDamage[heroID] = 1 - life;
    public float GetPetLife(string identity) => 1 - GetPetDamage(identity);
    public void SetPetLife(string identity, float life) => petsDamage[identity] = 1 - life;

    /// <summary>Those of the stage that the player is at.</summary>
    public float GetEnemyLife(int heroID) => 1 - (Enemy?.GetDamage(heroID) ?? 0);
    public void SetEnemyLife(int heroID, float life) => Enemy?.SetDamage(heroID, 1 - life);
    public float GetEnemyPetLife(string identity) => 1 - (Enemy?.GetPetDamage(identity) ?? 0);
    public void SetEnemyPetLife(string identity, float life) => Enemy?.SetPetDamage(identity, 1 - life);

    /// <summary>[hero, damage] or null for each place of the team but the pet's.</summary>
    public JArray GetTeamDamage() =>
        JArray.From(Team.GetIDList(), id => id is { } hero ? new JArray { hero, GetHeroDamage(hero) } : new JNull());

    void ReadDamage(JArray heroes, JArray pets)
    {
        herosDamage.Clear();
        petsDamage.Clear();
        foreach (var hero in heroes) herosDamage[hero[0].AsInt()] = hero[1].AsFloat();
        foreach (var pet in pets) petsDamage[pet[0].AsString().Replace("_", "")] = pet[1].AsFloat();
    }
}
