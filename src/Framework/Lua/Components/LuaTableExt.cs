using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>The host's side of the scripts' classes, which LuaMain/Class.lua defines.</summary>
public static class LuaTableExt
{
    /// <summary>Makes an object of a class; null when the class can't.</summary>
    public static LuaTable? New(this LuaTable @class) => @class.Call("new") as LuaTable;

    /// <summary>The fields that an object's class declares.</summary>
    public static List<LuaField> GetLFields(this LuaTable ins)
    {
        var fields = new List<LuaField>();
        if (ins.Call("GetLFields") is not LuaTable descriptors) return fields;
        while (descriptors[fields.Count + 1] is LuaTable descriptor) fields.Add(LuaField.Create(ins, descriptor));
        return fields;
    }

    public static int GetListSize(this LuaTable list) => list.Call("GetListSize") is long size ? (int)size : 0;

    /// <summary>Cuts a list, or fills it up with what a function makes.</summary>
    public static void SetListSize(this LuaTable list, int size, LuaFunction? def)
    {
        if (LuaApp.Ins.Global?["SetListSize"] is LuaFunction resize) ScriptCall.Run(resize, list, size, def);
    }

    public static string? GetClass(this LuaTable table) => table["Class"] as string;

    /// <summary>Calls a method and gives its first result; null when there is no such method.</summary>
    public static object? Call(this LuaTable table, string name, params object?[] args) =>
        table[name] is LuaFunction method && ScriptCall.Run(method, [table, .. args]) is [var result, ..] ? result : null;
}
