namespace OrvPlugin.Data.Json;

/// <summary>A name with what is stored under it.</summary>
internal struct Member(string name, Slot value)
{
    public readonly string Name = name;
    public Slot Value = value;

    public JToken Token => Value.Token(Name);
}

/// <summary>
/// The members of an object in the order in which they were added; a new member takes the place freed last.
/// Most objects are small: they are searched member by member, only larger ones get an index.
/// </summary>
internal struct MemberMap
{
    const int LargestWithoutIndex = 8;

    Member[] places;
    int used;
    Stack<int>? freed;
    NameIndex? index;

    public MemberMap() => places = [];

    /// <summary>Takes members as they were read; of two with one name, the later value wins at the first place.</summary>
    public MemberMap(ReadOnlySpan<Member> members)
    {
        places = members.Length == 0 ? [] : new Member[members.Length];
        foreach (ref readonly var member in members) Set(member.Name, member.Value);
    }

    public readonly int Count => used - (freed?.Count ?? 0);

    public readonly JToken? Find(string name)
    {
        var place = PlaceOf(name);
        return place < 0 ? null : places[place].Token;
    }

    public void Set(string name, Slot value)
    {
        var place = PlaceOf(name);
        var isNew = place < 0;
        if (isNew) place = NewPlace();
        places[place] = new Member(name, value);
        if (isNew && used > LargestWithoutIndex && index?.Add(name, place) != true) index = new NameIndex(places);
    }

    public void Remove(string name)
    {
        var place = PlaceOf(name);
        if (place < 0) return;
        places[place] = default;
        (freed ??= new Stack<int>()).Push(place);
    }

    public void Clear()
    {
        places = [];
        used = 0;
        freed = null;
        index = null;
    }

    /// <summary>Moves to the next member in order; start with a place of -1.</summary>
    public readonly bool Next(ref int place)
    {
        while (++place < used)
            if (places[place].Name is not null) return true;
        return false;
    }

    public readonly ref Member this[int place] => ref places[place];

    readonly int PlaceOf(string name)
    {
        if (index is not null) return index.Find(name, places);
        var taken = places.AsSpan(0, used);
        for (var i = 0; i < taken.Length; i++)
            if (taken[i].Name == name) return i;
        return -1;
    }

    int NewPlace()
    {
        if (freed is not null && freed.TryPop(out var place)) return place;
        if (used == places.Length) Array.Resize(ref places, Math.Max(4, used * 2));
        return used++;
    }
}
