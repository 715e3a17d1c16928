using System.Collections;
using System.Numerics;
using Engine;
using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>One value in a script's table, which is loaded from stored JSON and saved there. This plain kind does neither.</summary>
public class LuaField
{
    static readonly Dictionary<Type, Func<LuaTable, LuaField>> kinds = new()
    {
        [typeof(int)] = static _ => new LuaFieldInt(), [typeof(long)] = static _ => new LuaFieldLong(),
        [typeof(float)] = static _ => new LuaFieldFloat(), [typeof(double)] = static _ => new LuaFieldDouble(),
        [typeof(bool)] = static _ => new LuaFieldBool(), [typeof(string)] = static _ => new LuaFieldString(),
        [typeof(Vector2)] = static _ => new LuaFieldVector2(), [typeof(Vector3)] = static _ => new LuaFieldVector3(),
        [typeof(Vector4)] = static _ => new LuaFieldVector4(), [typeof(Bounds)] = static _ => new LuaFieldRect(),
        [typeof(Color)] = static _ => new LuaFieldColor(), [typeof(Curve)] = static _ => new LuaFieldCurve(),
        [typeof(ArrayList)] = static descriptor => new LuaFieldList(descriptor["EType"] as LuaTable),
        [typeof(object)] = static descriptor => new LuaFieldLObject(descriptor["EType"] as LuaTable),
    };

    /// <summary>The table that holds the value.</summary>
    public LuaTable? Ins { get; set; }

    /// <summary>A field's name, or an element's place from 1 on.</summary>
    public object Key { get; set; } = "";

    public Type? Type { get; private set; }

    public string Name => Key.ToString()!;
    public int Index => Key is int index || int.TryParse(Name, out index) ? index : 0;

    /// <summary>The texts with which classes hold a field's place count as nothing.</summary>
    public object? Value
    {
        get
        {
            object? held = Ins![Key];
            return held is "null" or "LField" ? null : held;
        }
        set => Ins![Key] = value;
    }

    /// <summary>Makes the kind that a descriptor's "Type" asks for.</summary>
    public static LuaField Create(LuaTable? ins, LuaTable descriptor)
    {
        object? declared = descriptor["Type"];
        if (declared is not System.Type) Log.Error($"[Lua] The type of {descriptor["Name"]} is {declared ?? "nil"}, which is no class");
        var field = declared switch
        {
            Type type when type.IsAssignableTo(typeof(Thing)) => new LuaFieldObject(),
            Type { IsEnum: true } => new LuaFieldEnum(),
            Type type when kinds.TryGetValue(type, out var make) => make(descriptor),
            _ => new LuaField(),
        };
        field.Ins = ins;
        field.Key = descriptor["Name"] ?? "";
        field.Type = declared as Type;
        return field;
    }

    public virtual void Init(IData data) { }
    public virtual void Save(IData data) { }
}

/// <summary>A node or a component. A layout names nodes; a field that wants a component gets the one on that node.</summary>
public sealed class LuaFieldObject : LuaField
{
    public override void Init(IData data)
    {
        var stored = data.GetObject(data.GetJson(Name).OptInt(0));
        var node = stored as Node ?? (stored as Component)?.Node;
        Value = node == null || Type!.IsInstanceOfType(stored) ? stored
            : Type == typeof(Node) ? node : node.Get(Type);
    }

    public override void Save(IData data) => data.SetJson(Name, data.SetObject(Value as Thing));
}
