namespace GameClient;

/// <summary>
/// A formation: heroes in their places, the leader first and the pet last, with what it lends them for a battle.
/// Every way to fight keeps its own.
/// </summary>
public partial class TeamInfo
{
    public TeamInfo() => Reset();

    /// <summary>Reads what <see cref="ToJsonStrWithHeroID"/> writes.</summary>
    public TeamInfo(JObject json)
    {
        HerosLimit = json["HerosLimit"].AsInt();
        LoadHero(json["Heros"].OptArray(), true);
        LoadPet(json["Pet"].OptObject());
    }

    /// <summary>The same heroes in the same places, without the pet.</summary>
    public TeamInfo(TeamInfo other)
    {
        HerosLimit = other.HerosLimit;
        Heros = [.. other.Heros];
    }

    /// <summary>The places; null where nobody stands.</summary>
    public List<HeroInfo?> Heros
    {
        get
        {
            if (field is [.., PetInfo { IsGone: true }]) field[^1] = null;
            return field;
        }
        private set;
    } = [];

    public PetInfo? PetInfo { get => field is { IsGone: true } ? null : field; private set; }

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

    /// <summary>Whether heroes close up and are put in order, or else stay where they were put.</summary>
    public bool AutoArrange { get; init; } = true;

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
    public bool IsSame(TeamInfo other) =>
        Heros.Select(static hero => hero?.Data.ID).SequenceEqual(other.Heros.Select(static hero => hero?.Data.ID));

    /// <summary>Makes the other team like this one.</summary>
    public void ApplyTo(TeamInfo other)
    {
        other.HerosLimit = HerosLimit;
        other.PetInfo = PetInfo;
        other.Heros = [.. Heros];
    }
}
