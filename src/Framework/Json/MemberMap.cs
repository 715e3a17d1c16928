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

    Member[] _places;
    int _used;
    Stack<int>? _freed;
    NameIndex? _index;

    public MemberMap() => _places = [];

    /// <summary>Takes members as they were read; of two with one name, the later value wins at the first place.</summary>
    public MemberMap(ReadOnlySpan<Member> members)
    {
        _places = members.Length == 0 ? [] : new Member[members.Length];
        foreach (ref readonly var member in members)
            Set(member.Name, member.Value);
    }

    public readonly int Count => _used - (_freed?.Count ?? 0);

    public readonly JToken? Find(string name)
    {
        var place = PlaceOf(name);
        return place < 0 ? null : _places[place].Token;
    }

    public void Set(string name, Slot value)
    {
        var place = PlaceOf(name);
        var isNew = place < 0;
        if (isNew)
            place = NewPlace();
        _places[place] = new Member(name, value);
        if (isNew && _used > LargestWithoutIndex && _index?.Add(name, place) != true)
            _index = new NameIndex(_places);
    }

    public void Remove(string name)
    {
        var place = PlaceOf(name);
        if (place < 0)
            return;
        _places[place] = default;
        (_freed ??= new Stack<int>()).Push(place);
    }

    public void Clear()
    {
        _places = [];
        _used = 0;
        _freed = null;
        _index = null;
    }

    /// <summary>Moves to the next member in order; start with a place of -1.</summary>
    public readonly bool Next(ref int place)
    {
        while (++place < _used)
        {
            if (_places[place].Name is not null)
                return true;
        }
        return false;
    }

    public readonly ref Member this[int place] => ref _places[place];

    readonly int PlaceOf(string name)
    {
        if (_index is not null)
            return _index.Find(name, _places);
        var places = _places.AsSpan(0, _used);
        for (var i = 0; i < places.Length; i++)
        {
            if (places[i].Name == name)
                return i;
        }
        return -1;
    }

    int NewPlace()
    {
        if (_freed is not null && _freed.TryPop(out var place))
            return place;
        if (_used == _places.Length)
            Array.Resize(ref _places, Math.Max(4, _used * 2));
        return _used++;
    }
}
