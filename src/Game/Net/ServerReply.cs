using System.Collections.Concurrent;
using System.Reflection;

namespace GameClient;

/// <summary>
/// Names for the values of an answer, which comes as a plain list: <c>record FeedReply(int Energy, int FoodLeft) : ServerReply</c> is
/// [80, 3] on the way. The realm's action gives it, and the game asks <c>Ask("Pet", "Feed", [id], onDone, (FeedReply reply) => ...)</c>.
/// What the server tells by itself is read the same way, with <see cref="Read{T}"/>.
/// A missing value is a fault, unless its member may be null or has a default. With the default null it isn't sent at the end.
/// </summary>
public abstract record ServerReply
{
    static readonly ConcurrentDictionary<Type, Form> known = new();

    /// <summary>Gives the values of a reply their names. What a server adds at the end is left out.</summary>
    public static T Read<T>(JArray values) where T : ServerReply => (T)FormOf(typeof(T)).Read(values);

    /// <summary>The values as they are sent.</summary>
    public JArray ToValues() => FormOf(GetType()).Write(this);

    public static implicit operator JArray(ServerReply reply) => reply.ToValues();

    static Form FormOf(Type type) => known.GetOrAdd(type, static type => new(type, new(type)));

    /// <summary>The members of one kind of reply, in the order of its constructor.</summary>
    sealed class Form(Type type, RecordForm form)
    {
        readonly Member[] members = Array.ConvertAll(form.Members, static parameter => new Member(parameter));

        public object Read(JArray values)
        {
            object?[] read = new object?[members.Length];
            for (int i = 0; i < read.Length; i++)
                if (!members[i].TryRead(i < values.Count ? values[i] : new JNone(), out read[i]))
                    throw new JsonException($"{type.Name}.{members[i].Name} is missing or of another kind in {values}");
            return form.Make(read);
        }

        public JArray Write(ServerReply reply) =>
            JArray.From(form.ValuesOf(reply), static value => value is Enum ? Convert.ToInt32(value) : JToken.Create(value));
    }

    sealed class Member(ParameterInfo parameter)
    {
        readonly Func<JToken, object?> valueOf = ReaderOf(Nullable.GetUnderlyingType(parameter.ParameterType) ?? parameter.ParameterType);
        readonly bool mayBeNull = new NullabilityInfoContext().Create(parameter).WriteState == NullabilityState.Nullable;

        public string Name => parameter.Name!;
        public bool MayLack => parameter.HasDefaultValue;

        public bool TryRead(JToken token, out object? value)
        {
            value = valueOf(token) ?? (MayLack ? parameter.DefaultValue : null);
            return value is not null || mayBeNull;
        }
    }

    static Func<JToken, object?> ReaderOf(Type type) => type.IsEnum
        ? token => token.GetInt() is { } number ? Enum.ToObject(type, number) : null
        : kinds.GetValueOrDefault(type) ?? throw new NotSupportedException($"Replies have no members of the type {type.Name}");

    static readonly Dictionary<Type, Func<JToken, object?>> kinds = new()
    {
        [typeof(int)] = static token => token.GetInt(),
        [typeof(long)] = static token => token.GetLong(),
        [typeof(float)] = static token => token.GetFloat(),
        [typeof(double)] = static token => token.GetDouble(),
        [typeof(bool)] = static token => token.GetBool(),
        [typeof(string)] = static token => token.GetString(),
        [typeof(JArray)] = static token => token.GetArray(),
        [typeof(JObject)] = static token => token.GetObject(),
        [typeof(JToken)] = static token => token.IsValid ? token : null,
    };
}
