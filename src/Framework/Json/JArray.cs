/*
 * Keeps a JSON array as slots in a buffer that grows on demand, of which only the first count
 * entries are valid. Tokens are turned into slots on the way in and back into tokens on the way
 * out, with null stored as JNull. Indexed access passes through Place, which checks the range,
 * while copying and writing walk the slots directly through Items. DocumentBuilder hands over
 * finished slots instead of adding them singly.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A list of tokens.</summary>
public sealed class JArray : JCollection, IList<JToken>
{
    Slot[] slots = [];
    int count;

    public JArray() { }

    /// <summary>An array of the items, each made into a token.</summary>
    public JArray(IEnumerable items) => AddRange(items);

    /// <summary>
    /// The span must be copied, since it lies in the builder's pooled stack, which the next push
    /// overwrites.
    /// </summary>
    internal JArray(ReadOnlySpan<Slot> elements)
    {
        slots = elements.ToArray();
        count = elements.Length;
    }

    public override JType Type => JType.Array;
    public override int Count => count;

    /// <summary>Whether what would lie beyond the end reads as absent, like a member that an object lacks; else that is a fault.</summary>
    public bool HasOpenEnd { get; set; }

    public bool IsReadOnly => false;
    public JToken? First => Count > 0 ? this[0] : null;
    public JToken? Last => Count > 0 ? this[Count - 1] : null;

    [AllowNull]
    public override JToken this[int index]
    {
        // Only reading past the end is eased: with 3 items and an open end, index 5 gives JNone,
        // but -1 still throws, and so does setting index 5.
        get => HasOpenEnd && index >= count ? new JNone() : Place(index).Token();
        set => Place(index) = Slot.Of(value ?? new JNull());
    }

    [AllowNull]
    public override JToken this[string name]
    {
        get => TryPosition(name, out var index) ? this[index] : base[name];
        set
        {
            if (TryPosition(name, out var index))
                this[index] = value;
            else
                base[name] = value;
        }
    }

    public void Add(JToken? value) => Insert(count, value);

    public void AddRange(IEnumerable items)
    {
        foreach (var item in items) Add(Create(item));
    }

    public void Insert(int index, JToken? value)
    {
        // The cast turns a negative index into a huge number, so one comparison rejects both
        // sides. An index equal to count is allowed and appends.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)index, (uint)count, nameof(index));
        if (count == slots.Length) Array.Resize(ref slots, Math.Max(4, count * 2));
        // The length uses the old count, which is raised afterwards: with 5 items and index 2, 3
        // slots move up by one.
        Array.Copy(slots, index, slots, index + 1, count++ - index);
        slots[index] = Slot.Of(value ?? new JNull());
    }

    public bool Remove(JToken item)
    {
        var index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)count, nameof(index));
        // Here count drops first: with 5 items and index 1 it becomes 4, and 3 slots move down
        // over the gap.
        Array.Copy(slots, index + 1, slots, index, --count - index);
        // Clears the vacated slot, so that the buffer doesn't keep the removed token alive.
        slots[count] = default;
    }

    public void Clear()
    {
        slots = [];
        count = 0;
    }

    public bool Contains(JToken item) => IndexOf(item) >= 0;

    public int IndexOf(JToken item)
    {
        for (var i = 0; i < Count; i++)
            if (this[i].Equals(item)) return i;
        return -1;
    }

    public void CopyTo(JToken[] array, int arrayIndex)
    {
        foreach (var token in this) array[arrayIndex++] = token;
    }

    /// <summary>Merges position by position; what lies beyond this array's end is appended.</summary>
    public JArray Merge(JArray other)
    {
        if (ReferenceEquals(other, this)) return this;
        for (var i = 0; i < other.Count; i++)
        {
            // Copies are stored so that the two arrays don't share tokens. An entry that TryMerge
            // can't merge in place is replaced.
            if (i >= Count)
                Add(other[i].Copy());
            else if (!JObject.TryMerge(this[i], other[i]))
                this[i] = other[i].Copy();
        }
        return this;
    }

    public override JToken Copy()
    {
        // Duplicates the slots first, then replaces each one by its own copy, so that nested
        // containers aren't shared.
        var copy = new JArray(Items);
        foreach (ref var item in copy.Items) item = item.Copy();
        return copy;
    }

    public override void Write(JsonWriter writer)
    {
        writer.WriteArrayStart();
        foreach (ref var item in Items) item.Write(writer);
        writer.WriteArrayEnd();
    }

    public override IEnumerator<JToken> GetEnumerator()
    {
        // Count is read anew at each step, so items appended during the walk are visited too, and
        // removing the current one skips its successor.
        for (var i = 0; i < Count; i++) yield return this[i];
    }

    /// <summary>An array of the records' own descriptions.</summary>
    public static JArray From<T>(IEnumerable<T> records) where T : IToJson => From(records, record => record.ToJson());

    public static JArray From<T>(IEnumerable<T> items, Func<T, JToken?> convert)
    {
        var array = new JArray();
        foreach (var item in items) array.Add(convert(item));
        return array;
    }

    public T[] ToArray<T>(Func<JToken, T> convert) => [.. this.Select(convert)];

    public List<T> ToList<T>(Func<JToken, T> convert) => [.. this.Select(convert)];

    /// <summary>Reads a document; null when it isn't an array.</summary>
    public new static JArray? Parse(string json) => JToken.Parse(json) as JArray;

    /// <summary>Reads a document; an empty array when it isn't one or is damaged.</summary>
    public static JArray OptParse(string? json) => OptParse(json, null) ?? new JArray();

    public static JArray? OptParse(string? json, JArray? fallback) =>
        JToken.OptParse(json, null) as JArray ?? fallback;

    public static explicit operator JArray?(string json) => Parse(json);

    /// <summary>
    /// The Integer style also takes a sign and surrounding blanks: "2", "+2" and " 2 " all mean
    /// position 2, while "2.0" is treated as a name.
    /// </summary>
    static bool TryPosition(string name, out int index) =>
        int.TryParse(name, NumberStyles.Integer, CultureInfo.InvariantCulture, out index);

    /// <summary>
    /// Get it afresh after an insertion, which may have moved the items to a larger buffer.
    /// </summary>
    Span<Slot> Items => slots.AsSpan(0, count);

    ref Slot Place(int index)
    {
        if ((uint)index >= (uint)count) throw new JIndexOutOfRangeException(this, index);
        return ref slots[index];
    }
}
