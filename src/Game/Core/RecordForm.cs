using System.Reflection;

namespace GameClient;

/// <summary>The members of a record in the order of its constructor, for records whose values travel as a plain list.</summary>
sealed class RecordForm
{
    readonly ConstructorInfo constructor;
    readonly PropertyInfo[] properties;

    public RecordForm(Type type)
    {
        constructor = type.GetConstructors()[0];
        Members = constructor.GetParameters();
        properties = Array.ConvertAll(Members, member => type.GetProperty(member.Name!)!);
    }

    public ParameterInfo[] Members { get; }

    public object Make(object?[] values) => constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, values, null);

    /// <summary>The values, without those at the end that may lack and are null.</summary>
    public object?[] ValuesOf(object record)
    {
        object?[] values = Array.ConvertAll(properties, property => property.GetValue(record));
        int count = values.Length;
        while (count > 0 && values[count - 1] is null && Members[count - 1].HasDefaultValue) count--;
        return values[..count];
    }
}
