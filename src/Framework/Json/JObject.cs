using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A record that describes itself as a JSON object.</summary>
public interface IToJson
{
    JObject ToJson();
}

/// <summary>Named members in the order in which they were first added.</summary>
public sealed class JObject : JCollection, IToJson
{
    MemberMap members;

    public JObject() => members = new MemberMap();

    internal JObject(ReadOnlySpan<Member> members) => this.members = new MemberMap(members);

    public override JType Type => JType.Object;
    public override int Count => members.Count;

    /// <summary>The members' names in their order.</summary>
    public IEnumerable<string> Keys
    {
        get
        {
            for (var place = -1; members.Next(ref place);) yield return members[place].Name;
        }
    }

    [AllowNull]
    public override JToken this[string name]
    {
        get => members.Find(name) ?? new JNone(name);
        set
        {
            value ??= new JNull();
            value.Name = name;
            members.Set(name, Slot.Of(value));
        }
    }

    [AllowNull]
    public override JToken this[int index]
    {
        get => this[index.ToString(CultureInfo.InvariantCulture)];
        set => this[index.ToString(CultureInfo.InvariantCulture)] = value;
    }

    /// <summary>The object under a name; made and kept there when there is none.</summary>
    public JObject OpenObject(string name)
    {
        if (this[name] is not JObject held) this[name] = held = new();
        return held;
    }

    public JObject OpenObject(int name) => OpenObject(name.ToString(CultureInfo.InvariantCulture));

    /// <summary>Stores a member, replacing an earlier one of that name.</summary>
    public void Add(string name, JToken? value) => this[name] = value;

    public void Remove(string name) => members.Remove(name);

    public void Clear() => members.Clear();

    public JObject ToJson() => this;

    /// <summary>Takes over the other object's members; objects and arrays on both sides are merged in turn.</summary>
    public JObject Merge(JObject other)
    {
        if (ReferenceEquals(other, this)) return this;
        for (var place = -1; other.members.Next(ref place);)
        {
            ref var incoming = ref other.members[place];
            if (!TryMerge(members.Find(incoming.Name), incoming.Token)) this[incoming.Name] = incoming.Token.Copy();
        }
        return this;
    }

    internal static bool TryMerge(JToken? held, JToken incoming)
    {
        switch (held, incoming)
        {
            case (JObject mine, JObject theirs):
                mine.Merge(theirs);
                return true;
            case (JArray mine, JArray theirs):
                mine.Merge(theirs);
                return true;
            default:
                return false;
        }
    }

    public override JToken Copy()
    {
        var copy = new JObject();
        for (var place = -1; members.Next(ref place);) copy[members[place].Name] = members[place].Token.Copy();
        return copy;
    }

    // A token can be a member of several objects, so its own name may be another one.
    public override void Write(JsonWriter writer)
    {
        writer.WriteObjectStart();
        for (var place = -1; members.Next(ref place);)
        {
            ref var member = ref members[place];
            writer.WritePropertyName(member.Name);
            member.Value.Write(writer);
        }
        writer.WriteObjectEnd();
    }

    public override IEnumerator<JToken> GetEnumerator()
    {
        for (var place = -1; members.Next(ref place);) yield return members[place].Token;
    }

    /// <summary>Reads a document; null when it isn't an object.</summary>
    public new static JObject? Parse(string json) => JToken.Parse(json) as JObject;

    /// <summary>Reads a document; an empty object when it isn't one or is damaged.</summary>
    public static JObject OptParse(string? json) => OptParse(json, null) ?? new JObject();

    public static JObject? OptParse(string? json, JObject? fallback) =>
        JToken.OptParse(json, null) as JObject ?? fallback;

    public static explicit operator JObject?(string json) => Parse(json);
}
