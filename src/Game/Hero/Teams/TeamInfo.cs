namespace GameClient;

/// <summary>
/// A formation: heroes in their places, the leader first and the pet last, with what it lends them for a battle.
/// Every way to fight keeps its own.
/// </summary>
public partial class TeamInfo
{
    public TeamInfo() => Reset();

    /// <summary>Reads what <see cref="ToJsonStrWithHeroID"/> writes.</summary>
    public TeamInfo(JObject json) => throw new NotImplementedException();

    /// <summary>The same heroes in the same places, without the pet.</summary>
    public TeamInfo(TeamInfo other) => throw new NotImplementedException();

    /// <summary>The places; null where nobody stands.</summary>
    public List<HeroInfo?> Heros { get; private set; } = [];

    public PetInfo? PetInfo { get; private set; }

    /// <summary>How many places there are with the pet's; 0 for as many as there are heroes.</summary>
    public int HerosLimit
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            EnsureAmount();
        }
    } = 6;

    /// <summary>How many places heroes have.</summary>
    public int HeroCount => HerosLimit > 0 ? HerosLimit - 1 : HerosLimit;

    /// <summary>Whether heroes close up and are put in order.</summary>
    public bool AutoArrange => throw new NotImplementedException();

    public HeroInfo? Leader => GetHero(0);

    /// <summary>How many stand in it, the pet among them; and how many places there are.</summary>
    public int ActualCount => Heros.Count(static hero => hero is not null);
    public int TotalCount => Heros.Count;

    public int TotalBattlePoint => Heros.Sum(static hero => hero?.BattlePoint ?? 0);

    /// <summary>Whether one of them is away on a task.</summary>
    public bool HasWorkingHero => Heros.Exists(static hero => hero is { IsWorking: true });

    /// <summary>Who stands in a place, or null.</summary>
    public HeroInfo? GetHero(int index) => index >= 0 && index < Heros.Count ? Heros[index] : null;
    public PetInfo? GetPetInfo() => PetInfo;
    public bool IsInTeam(int heroId) => Heros.Exists(hero => hero?.Data.ID == heroId);

    /// <summary>Whether the same stand in the same places.</summary>
    public bool IsSame(TeamInfo other) => throw new NotImplementedException();

    /// <summary>Puts a hero into a place, or into the first free one for -1; gives the place, or -1 when there is none.</summary>
    public int SetHero(int heroID, int index) => SetHero(Client.Me.GetMyHero(heroID), index);
    public int SetHero(HeroInfo? hero, int index) => throw new NotImplementedException();
    public int SetPet(PetInfo? pet, int index) => throw new NotImplementedException();
    public void SetHeros(List<HeroInfo?> heros) => throw new NotImplementedException();

    /// <summary>Empties a place; false when nobody stood there.</summary>
    public bool RemoveHero(int index) => throw new NotImplementedException();
    public void RemovePet() => throw new NotImplementedException();

    /// <summary>Empties all places.</summary>
    public void Reset()
    {
        Heros.Clear();
        EnsureAmount();
    }

    /// <summary>Makes the other team like this one.</summary>
    public void ApplyTo(TeamInfo other) => throw new NotImplementedException();

    /// <summary>Moves the hero at j forward to i.</summary>
    public void SwapHeroPos(int i, int j) => throw new NotImplementedException();

    /// <summary>Puts those who fight at close quarters first.</summary>
    public virtual void SortHeros() => throw new NotImplementedException();

    // A team without a limit has no free places.
    void EnsureAmount()
    {
        if (HerosLimit < 1)
        {
            Heros.RemoveAll(static hero => hero is null);
            return;
        }
        while (Heros.Count < HerosLimit) Heros.Add(null);
        if (Heros.Count > HerosLimit) Heros.RemoveRange(HerosLimit, Heros.Count - HerosLimit);
    }
}
