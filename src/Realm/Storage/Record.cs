using System.Runtime.CompilerServices;

namespace Realm.Storage;

/// <summary>
/// Gives the members of a JSON object their types. Each property is one line and has the member's name:
/// <c>public int Level { get => Get(1); set => Set(value); }</c>, where 1 stands for an absent member.
/// </summary>
abstract class Record(JObject json)
{
    public JObject Json => json;

    protected int Get(int absent, [CallerMemberName] string name = "") => json[name].OptInt(absent);
    protected long Get(long absent, [CallerMemberName] string name = "") => json[name].OptLong(absent);
    protected bool Get(bool absent, [CallerMemberName] string name = "") => json[name].OptBool(absent);
    protected string Get(string absent, [CallerMemberName] string name = "") => json[name].GetString() ?? absent;

    /// <summary>A member that is an array of at least so many places, or an object; made when it isn't there.</summary>
    protected JArray List(int places = 0, [CallerMemberName] string name = "")
    {
        if (json[name] is not JArray list) json[name] = list = new();
        while (list.Count < places) list.Add(null);
        return list;
    }

    protected JObject Group([CallerMemberName] string name = "") => json.OpenObject(name);

    protected void Set(JToken value, [CallerMemberName] string name = "") => json[name] = value;
}
