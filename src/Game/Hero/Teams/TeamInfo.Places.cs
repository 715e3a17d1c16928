namespace GameClient;

// Who stands where.
public partial class TeamInfo
{
    const int LastFighter = 3; // careers up to here attack, those behind it protect

    /// <summary>Puts a hero into a place, or into the first free one for -1; gives the place, or -1 when there is none.</summary>
    public int SetHero(int heroID, int index) => SetHero(Client.Me.GetMyHero(heroID), index);
    public int SetHero(HeroInfo? hero, int index)
    {
        if (hero is null) return -1;
        return index < 0 ? SetFree(hero) : SetAt(hero, index) ? index : -1;
    }

    public int SetPet(PetInfo? pet, int index)
    {
        if (pet is null) return -1;
        int place = HerosLimit - 1;
        PetInfo = pet;
        SetHero(pet, index == -1 ? place : index);
        return place;
    }

    public void SetHeros(List<HeroInfo?> heros)
    {
        Heros = [.. heros];
        Arrange();
    }

    /// <summary>Empties a place; false when nobody stood there.</summary>
    public bool RemoveHero(int index)
    {
        if (index == HeroCount) PetInfo = null;
        if (GetHero(index) is null) return false;
        Heros[index] = null;
        Arrange();
        return true;
    }

    public void RemovePet()
    {
        PetInfo = null;
        Arrange();
    }

    /// <summary>Empties all places.</summary>
    public void Reset()
    {
        Heros.Clear();
        EnsureAmount();
    }

    /// <summary>Moves the hero at j forward to i.</summary>
    public void SwapHeroPos(int i, int j)
    {
        var hero = Heros[j];
        Heros.RemoveAt(j);
        Heros.Insert(i, hero);
    }

    /// <summary>Puts those first who protect, the strongest of them in front; then the others, by how near they fight.</summary>
    public virtual void SortHeros()
    {
        if (!AutoArrange) return;
        for (int i = 0; i < Heros.Count; i++)
            for (int j = i + 1; j < Heros.Count; j++)
                if (Heros[i] is { IsPet: false } first && Heros[j] is { IsPet: false } second && GoesBefore(second, first))
                    SwapHeroPos(i, j);
    }

    static bool GoesBefore(HeroInfo hero, HeroInfo other)
    {
        bool isFighter = hero.Data.Career?.ID <= LastFighter, isOtherFighter = other.Data.Career?.ID <= LastFighter;
        if (isFighter != isOtherFighter) return isOtherFighter;
        return isFighter ? hero.Data.AttackRange < other.Data.AttackRange : hero.BattlePoint > other.BattlePoint;
    }

    int SetFree(HeroInfo hero)
    {
        int place = Heros.IndexOf(null);
        if (place >= 0 && place < HeroCount)
        {
            Heros[place] = hero;
            Arrange();
            SortHeros();
            place = Heros.IndexOf(hero);
            return place < HeroCount ? place : -1;
        }
        if (HerosLimit > 0) return -1;
        Heros.Add(hero);
        return Heros.Count - 1;
    }

    bool SetAt(HeroInfo hero, int index)
    {
        if (index < HerosLimit) Heros[index] = hero;
        else if (HerosLimit > 0 || index > Heros.Count) return false;
        else Heros.Insert(index, hero);
        Arrange();
        return true;
    }

    // Heroes close up, and the pet stands last.
    void Arrange()
    {
        if (AutoArrange)
        {
            int free = Heros.RemoveAll(static hero => hero is null or { IsPet: true });
            for (int i = 1; i < free; i++) Heros.Add(null);
            while (Heros.Count < HerosLimit - 1) Heros.Add(null); // a short list mustn't leave the pet in a hero's place
            Heros.Add(PetInfo);
        }
        EnsureAmount();
    }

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
