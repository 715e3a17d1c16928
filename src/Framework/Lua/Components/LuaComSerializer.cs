using Engine;
using OrvPlugin.Data.Json;

namespace OrvPlugin.ScriptHost;

/// <summary>Where a field's value is stored: a component, a list, or an object inside either.</summary>
public interface IData
{
    JToken GetJson(string name);
    void SetJson(string name, JToken token);
    Thing? GetObject(int index);

    /// <summary>Gives the index under which it is stored; 0 for none.</summary>
    int SetObject(Thing? obj);
}

/// <summary>A node or component that a script's fields name by a number: <c>- _objects index=1 obj=Title</c>.</summary>
[TemplateRecord]
public sealed class ObjectSet
{
    public int index;
    public Thing? obj;
    [NotASetting] public bool used;
}

/// <summary>The stored values of one component.</summary>
public sealed class LuaComSerializer(LuaComponent luaCom) : IData
{
    readonly JObject root = JObject.OptParse(luaCom._json);
    readonly List<ObjectSet> objList = luaCom._objects;

    public JToken GetJson(string name) => root[name];

    public void SetJson(string name, JToken token)
    {
        if (token.IsNone) root.Remove(name);
        else root[name] = token;
    }

    public Thing? GetObject(int index)
    {
        if (index < 1 || objList.Find(entry => entry.index == index) is not { } found) return null;
        found.used = true;
        return found.obj;
    }

    public int SetObject(Thing? obj)
    {
        if (obj == null) return 0;
        var found = objList.Find(entry => ReferenceEquals(entry.obj, obj));
        if (found is null)
        {
            found = new() { index = objList.Count == 0 ? 1 : objList[^1].index + 1, obj = obj };
            objList.Add(found);
        }
        found.used = true;
        return found.index;
    }

    /// <summary>Writes what was set back into the component.</summary>
    public void Flush() => luaCom._json = root.ToString();

    public void ResetUsedFlag() => objList.ForEach(static entry => entry.used = false);

    /// <summary>Drops the objects that no field has asked for since <see cref="ResetUsedFlag"/>, and tells how many.</summary>
    public int CleanObjList() => objList.RemoveAll(static entry => !entry.used);
}
