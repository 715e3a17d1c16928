/*
 * Loads and saves the script fields that hold other fields: lists and nested objects. Each hands
 * its inner fields an IData of its own, which reads and writes inside the JSON stored under the
 * outer field's name. A write climbs level by level: the inner value is put into its array or
 * object, which is then set in the next one out, up to the component's serializer.
 */
using System.Globalization;
using Engine;
using NLua;
using OrvPlugin.Data.Json;

namespace OrvPlugin.ScriptHost;

/// <summary>A list, which is filled in place; one field stands for each of its elements in turn.</summary>
public sealed class LuaFieldList(LuaTable? element) : LuaField
{
    public LuaField Field { get; } = element is null ? new() : Create(null, element);

    public int Count
    {
        get => (Value as LuaTable)?.GetListSize() ?? 0;
        set => (Value as LuaTable)?.SetListSize(value, element?["Def"] as LuaFunction);
    }

    public override void Init(IData data)
    {
        int count = data.GetJson(Name).OptArray().Count;
        foreach (var each in Elements(count)) each.Init(new DataImpl(this, data));
        // The size is set after loading: with two stored values and five in the list, places 1 and
        // 2 are loaded, then the other three are cut.
        Count = count;
    }

    public override void Save(IData data)
    {
        // With no elements nothing is set, so an empty list leaves no entry under its name.
        foreach (var each in Elements(Count)) each.Save(new DataImpl(this, data));
    }

    /// <summary>
    /// Yields the same Field each time with a new Key, so a caller must finish with it before
    /// taking the next.
    /// </summary>
    IEnumerable<LuaField> Elements(int count)
    {
        if (Value is not LuaTable list) yield break;
        for (int place = 1; place <= count; place++)
        {
            Field.Ins = list;
            Field.Key = place;
            yield return Field;
        }
    }

    sealed class DataImpl(LuaField field, IData idata) : InnerData(idata)
    {
        public override JToken GetJson(string name)
        {
            var stored = Outer.GetJson(field.Name).OptArray();
            int place = PlaceOf(name);
            return place < stored.Count ? stored[place] : new JNone(name);
        }

        /// <summary>
        /// Names count from 1 and the array from 0: writing "3" into an empty array adds three
        /// nulls, then replaces the one at 2.
        /// </summary>
        public override void SetJson(string name, JToken token)
        {
            var stored = Outer.GetJson(field.Name).OptArray();
            while (stored.Count <= PlaceOf(name)) stored.Add(new JNull());
            stored[PlaceOf(name)] = token;
            Outer.SetJson(field.Name, stored);
        }

        static int PlaceOf(string name) => int.Parse(name, CultureInfo.InvariantCulture) - 1;
    }
}

/// <summary>An object of another of the scripts' classes, made anew when it is loaded.</summary>
public sealed class LuaFieldLObject(LuaTable? @class) : LuaField
{
    public List<LuaField> Fields { get; private set; } = [];

    public void InitFields() => Fields = (Value as LuaTable)?.GetLFields() ?? [];

    public override void Init(IData data)
    {
        Value = @class?.New();
        // Fields are bound to the table they were read from, so a new object needs new ones;
        // without an object there are none.
        InitFields();
        foreach (var each in Fields) each.Init(new DataImpl(this, data));
    }

    public override void Save(IData data)
    {
        InitFields(); // in a list it stands for another object each time
        foreach (var each in Fields) each.Save(new DataImpl(this, data));
    }

    sealed class DataImpl(LuaField field, IData idata) : InnerData(idata)
    {
        public override JToken GetJson(string name) => Outer.GetJson(field.Name).OptObject()[name];

        public override void SetJson(string name, JToken token)
        {
            var stored = Outer.GetJson(field.Name).OptObject();
            stored[name] = token;
            Outer.SetJson(field.Name, stored);
        }
    }
}

/// <summary>What is stored inside another value. Nodes and components are in the one list of the component, at any depth.</summary>
abstract class InnerData(IData outer) : IData
{
    protected IData Outer => outer;

    public abstract JToken GetJson(string name);
    public abstract void SetJson(string name, JToken token);
    public Thing? GetObject(int index) => outer.GetObject(index);
    public int SetObject(Thing? obj) => outer.SetObject(obj);
}
