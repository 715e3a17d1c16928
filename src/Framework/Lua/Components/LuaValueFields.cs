using System.Globalization;
using System.Numerics;
using Engine;
using OrvPlugin.Data.Json;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// A number, a text or a switch. After loading it has a value of its kind: the stored one, the class's own, or nothing's.
/// </summary>
public abstract class LuaScalarField<T>(T nothing, Func<JToken, T, T> read) : LuaField where T : notnull
{
    public new T Value => base.Value is { } held ? (T)Convert.ChangeType(held, typeof(T), CultureInfo.InvariantCulture) : nothing;

    public override void Init(IData data) => base.Value = read(data.GetJson(Name), Value);
    public override void Save(IData data) => data.SetJson(Name, JToken.Create(Value));
}

public class LuaFieldInt() : LuaScalarField<int>(0, static (token, own) => token.OptInt(own));
public sealed class LuaFieldLong() : LuaScalarField<long>(0, static (token, own) => token.OptLong(own));
public sealed class LuaFieldFloat() : LuaScalarField<float>(0, static (token, own) => token.OptFloat(own));
public sealed class LuaFieldDouble() : LuaScalarField<double>(0, static (token, own) => token.OptDouble(own));
public sealed class LuaFieldBool() : LuaScalarField<bool>(false, static (token, own) => token.OptBool(own));
public sealed class LuaFieldString() : LuaScalarField<string>("", static (token, own) => token.OptString(own)!);

/// <summary>A choice, which the script holds as its number.</summary>
public sealed class LuaFieldEnum : LuaFieldInt
{
    public new Enum Value => (Enum)Enum.ToObject(Type!, base.Value);
}

/// <summary>A value that is stored as so many numbers; any other count leaves it as it is.</summary>
public abstract class LuaNumbersField<T>(int count, Func<float[], T> join, Func<T, float[]> split) : LuaField where T : struct
{
    public new T Value => base.Value is T held ? held : default;

    public override void Init(IData data)
    {
        if (data.GetJson(Name) is JArray stored && Fits(stored.Count)) base.Value = join(stored.ToArray(static n => n.OptFloat(0)));
    }

    public override void Save(IData data) => data.SetJson(Name, new JArray(split(Value)));

    private protected virtual bool Fits(int stored) => stored == count;
}

public sealed class LuaFieldVector2() : LuaNumbersField<Vector2>(2, static n => new(n), static v => [v.X, v.Y]);
public sealed class LuaFieldVector3() : LuaNumbersField<Vector3>(3, static n => new(n), static v => [v.X, v.Y, v.Z]);
public sealed class LuaFieldVector4() : LuaNumbersField<Vector4>(4, static n => new(n), static v => [v.X, v.Y, v.Z, v.W]);

/// <summary>Stored as a corner, width and height.</summary>
public sealed class LuaFieldRect() : LuaNumbersField<Bounds>(4,
    static n => new(new(n[0], n[1]), new(n[0] + n[2], n[1] + n[3])), static r => [r.Min.X, r.Min.Y, r.Size.X, r.Size.Y]);

public sealed class LuaFieldColor() : LuaNumbersField<Color>(4, static n => new(n[0], n[1], n[2], n[3]), static c => [c.R, c.G, c.B, c.A])
{
    private protected override bool Fits(int stored) => stored >= 4;
}

/// <summary>
/// Stored as what it does before its keys and after them, then each key with its slopes. Before its first key a curve always holds.
/// </summary>
public sealed class LuaFieldCurve : LuaField
{
    const int Holds = 1, Loops = 2;

    public override void Init(IData data)
    {
        if (data.GetJson(Name) is not JArray { Count: >= 2 } stored) return;
        CurveKey[] keys =
        [
            .. from key in stored.OfType<JArray>()
               where key.Count == 4 && key.All(static part => part.IsNumber)
               select new CurveKey(key[0].AsFloat(), key[1].AsFloat(), key[2].AsFloat(), key[3].AsFloat()),
        ];
        Value = new Curve(keys.Length > 0 ? keys : [new(0, 0)]) { Loops = stored[1].OptInt(0) == Loops };
    }

    public override void Save(IData data)
    {
        var curve = Value as Curve;
        JArray stored = [Holds, curve is { Loops: true } ? Loops : Holds];
        for (int i = 0; i < curve?.Keys.Count; i++)
        {
            var (slopeIn, slopeOut) = curve.SlopesAt(i);
            stored.Add(new JArray { curve.Keys[i].Time, curve.Keys[i].Value, slopeIn, slopeOut });
        }
        data.SetJson(Name, stored);
    }
}
