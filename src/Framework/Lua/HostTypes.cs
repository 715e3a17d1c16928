using System.Reflection;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// The classes that scripts can use. Scripts come from outside, so only what is listed is open to them: a new class of the engine or the
/// framework is closed. Objects of closed classes they can keep and hand on, but neither read nor call.
/// Files, processes, connections, ciphers and whatever calls by name stay out: what a script needs of them, a feature offers.
/// </summary>
public static class HostTypes
{
    static readonly HashSet<string> listed =
    [
        .. In("System", "Object Array Enum String Boolean Byte Int32 Int64 Single Double Math DateTime DateTimeOffset TimeSpan Nullable`1"),
        .. In("System.Collections.Generic", "List`1 Dictionary`2 OrderedDictionary`2 SortedList`2 SortedDictionary`2 KeyValuePair`2"),
        .. In("System.Collections.Generic", "HashSet`1 Queue`1 Stack`1"),
        "System.Collections.ArrayList",
        .. In("System.Collections.ObjectModel", "ReadOnlyCollection`1 ReadOnlyDictionary`2"),
        .. In("System.Numerics", "Vector2 Vector3 Vector4 Quaternion Matrix4x4"),
        .. In("Engine", "Thing Node Component Color Layers Log Time Turn Wait Routine DelayedCall Signal Signal`1"),
        .. In("Engine", "Camera Lamp Sun Sky Mist Part MeshDrawer Skin Effect Particles Trail Beam CameraShake SoundSource Playback"),
        .. In("Engine", "Animator Motion TimedMotion Tween Tweens TweenExtensions Sequence Curve"),
        .. In("Engine", "Agent Collider BoxCollider SphereCollider CapsuleCollider PhysicsBody RayHit"),
        .. In("Engine", "Bounds UiRect UiGroup Visual Widget Label Picture Button Toggle ToggleGroup Slider ProgressBar Mask ScrollView"),
        .. In("OrvPlugin.Common", "ErrorCode RangeFloat"),
        .. In("OrvPlugin.Data.Json",
            "JToken JValue JCollection JArray JObject JBool JNumber JInt JLong JFloat JDouble JString JNull JNone"),
        .. In("OrvPlugin.ScriptHost", "LuaComponent LuaUIEvent LuaGUIComponent LuaDelegate"),
        "OrvPlugin.Login.LoginInfo", "OrvPlugin.Pack.PackItem", "OrvPlugin.UI.AtlasManager", "OrvPlugin.Update.TextResource",
    ];

    static readonly HashSet<Assembly> mended = [];
    static readonly Dictionary<Type, bool> known = [];

    /// <summary>Gives scripts the classes that they are there to mend, with their private members, but for what is marked.</summary>
    public static void Open(Assembly game)
    {
        lock (known)
            if (mended.Add(game)) known.Clear();
    }

    /// <summary>Whether scripts can use objects of this class.</summary>
    public static bool IsOpen(Type type)
    {
        lock (known)
        {
            if (!known.TryGetValue(type, out bool isOpen)) known[type] = isOpen = Decide(type);
            return isOpen;
        }
    }

    /// <summary>
    /// Whether scripts can use a member of an open class. What the compiler adds, such as a property's field, they can't.
    /// </summary>
    public static bool IsOpen(MemberInfo member) =>
        !member.Name.StartsWith('<') && !IsMarked(member) && !(PropertyOf(member) is { } property && IsMarked(property));

    /// <summary>The open class of this full name, or null.</summary>
    public static Type? Find(string fullName)
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (assembly.GetType(fullName) is { } type) return IsOpen(type) ? type : null;
        return null;
    }

    /// <summary>Whether it is one of the game's own classes, whose inner parts scripts may use and mend too.</summary>
    internal static bool IsOwn(Type type)
    {
        lock (known) return mended.Contains(type.Assembly);
    }

    /// <summary>
    /// Every value passes here on its way to a script. No reflection object gets through, since the host would call or read it for whoever
    /// hands it back; only an open class itself, which stands for its static members.
    /// </summary>
    internal static object? LetPass(object? value) => value switch
    {
        Type type when IsOpen(type) => value,
        MemberInfo or Assembly or Module or RuntimeTypeHandle or RuntimeMethodHandle or RuntimeFieldHandle or nint => throw Barred(value),
        not null when IsOfReflection(value.GetType()) => throw Barred(value),
        _ => value,
    };

    static bool Decide(Type type)
    {
        if (type.IsArray) return IsOpen(type.GetElementType()!);
        if (type.IsByRef || type.IsPointer || IsOfReflection(type) || type.Name.StartsWith('<') || IsMarked(type)) return false;
        if (type.IsEnum || type.IsSubclassOf(typeof(Delegate)) || type.IsAssignableTo(typeof(Exception))) return true;
        if (type.IsConstructedGenericType && !type.GenericTypeArguments.All(IsOpen)) return false;
        if (type.DeclaringType is { } outer) return IsOpen(outer);
        return IsOwn(type) || listed.Contains($"{type.Namespace}.{type.Name}");
    }

    static bool IsOfReflection(Type type) => type.Namespace?.StartsWith("System.Reflection", StringComparison.Ordinal) == true;

    static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(NotForScriptsAttribute), inherit: true);

    static PropertyInfo? PropertyOf(MemberInfo accessor) => accessor is not MethodInfo { IsSpecialName: true } ? null
        : accessor.DeclaringType!.GetProperties(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static)
            .FirstOrDefault(property => property.Name == accessor.Name["get_".Length..]);

    static MemberAccessException Barred(object value) => new($"{value} is not open to scripts");

    static IEnumerable<string> In(string space, string classes) => classes.Split(' ').Select(name => $"{space}.{name}");
}
