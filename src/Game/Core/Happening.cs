using System.Reflection;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>Which event a record tells of, or which several.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TellsAttribute(params EventEnum[] events) : Attribute
{
    public IReadOnlyList<EventEnum> Events => events;
}

/// <summary>
/// Names for what comes with an event: <c>[Tells(EventEnum.Item_Sell)] record ItemSold(int Item, int Amount, int Gold) : Happening</c> is
/// sent with <c>Client.EventMgr.Send(new ItemSold(7, 2, 100))</c> and heard with <c>Hear((ItemSold sold) => ...)</c>.
/// Scripts hear [7, 2, 100]: a member that is added goes to the end. With the default null it isn't there for them.
/// </summary>
public abstract record Happening
{
    static readonly Dictionary<Type, EventForm> forms = typeof(Happening).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Happening))).ToDictionary(static type => type, static type => new EventForm(type));

    static readonly Dictionary<EventEnum, EventForm> byEvent = forms.Values
        .SelectMany(static form => form.Events, static (form, what) => (what, form)).ToDictionary();

    protected Happening() => What = forms[GetType()].Events is [var only] ? only : EventEnum.None;

    /// <summary>Which event it is. The sender says it where one record tells of several.</summary>
    public EventEnum What { get; init; }

    /// <summary>All that a type tells of.</summary>
    public static IReadOnlyList<EventEnum> Of(Type type) => forms[type].Events;

    /// <summary>Refuses an event that comes without a value that it needs.</summary>
    public static void Check(EventEnum what, object?[] values) => byEvent.GetValueOrDefault(what)?.Check(what, values.Length);

    /// <summary>Gives the values of an event their names, or null to an event that has none.</summary>
    public static Happening? Read(EventEnum what, object?[] values) => byEvent.GetValueOrDefault(what)?.Read(what, values);

    /// <summary>Hears a type of event among the listeners to its members of <see cref="EventEnum"/>.</summary>
    public static Action<EventEnum, object[]> Listener<T>(Action<T> hear) where T : Happening =>
        (what, values) => hear((T)Read(what, values)!);

    /// <summary>Reads one of the values by its name, for tables that choose it.</summary>
    public static Func<Happening, object?> ReaderOf(EventEnum what, string name) =>
        byEvent.GetValueOrDefault(what)?.Type.GetProperty(name) is { } member
            ? member.GetValue : throw new InvalidDataException($"Nothing named {name} comes with the event {what}");

    /// <summary>What scripts hear.</summary>
    public object?[] ToValues() => forms[GetType()].Values.ValuesOf(this);

    sealed class EventForm(Type type)
    {
        public Type Type => type;
        public RecordForm Values { get; } = new(type);
        public IReadOnlyList<EventEnum> Events { get; } = type.GetCustomAttribute<TellsAttribute>()?.Events
            ?? throw new InvalidOperationException($"{type.Name} doesn't say which event it [Tells] of");

        public void Check(EventEnum what, int count)
        {
            if (Array.Find(Values.Members, member => member.Position >= count && !member.HasDefaultValue) is { } lacking)
                throw new ArgumentException($"{what} came without its {lacking.Name}");
        }

        public Happening Read(EventEnum what, object?[] values)
        {
            Check(what, values.Length);
            object?[] fitting = Array.ConvertAll(Values.Members, member => member.Position < values.Length
                ? HostValue.Need(values[member.Position], member.ParameterType, $"{type.Name}.{member.Name}")
                : member.DefaultValue);
            return (Happening)Values.Make(fitting) with { What = what };
        }
    }
}
