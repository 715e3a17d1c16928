using System.Collections.Concurrent;
using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>How values are written and read that aren't mapped member by member.</summary>
internal sealed class Conversions
{
    readonly ConcurrentDictionary<Type, Action<object, JsonWriter>> exporters = new();
    readonly ConcurrentDictionary<(Type Json, Type Value), Func<object, object?>> importers = new();

    public static readonly Conversions BuiltIn = CreateBuiltIn();

    public void Export<T>(ExporterFunc<T> exporter) =>
        exporters[typeof(T)] = (value, writer) => exporter((T)value, writer);

    public void Import<TJson, TValue>(ImporterFunc<TJson, TValue> importer) =>
        importers[(typeof(TJson), typeof(TValue))] = value => importer((TJson)value);

    public Action<object, JsonWriter>? Exporter(Type type) => exporters.GetValueOrDefault(type);

    public Func<object, object?>? Importer(Type json, Type value) => importers.GetValueOrDefault((json, value));

    public void ClearExporters() => exporters.Clear();

    public void ClearImporters() => importers.Clear();

    static Conversions CreateBuiltIn()
    {
        var culture = CultureInfo.InvariantCulture;
        var table = new Conversions();
        table.Export<byte>((value, writer) => writer.Write((int)value));
        table.Export<sbyte>((value, writer) => writer.Write((int)value));
        table.Export<short>((value, writer) => writer.Write((int)value));
        table.Export<ushort>((value, writer) => writer.Write((int)value));
        table.Export<uint>((value, writer) => writer.Write((ulong)value));
        table.Export<ulong>((value, writer) => writer.Write(value));
        table.Export<decimal>((value, writer) => writer.Write(value));
        table.Export<char>((value, writer) => writer.Write(value.ToString()));
        table.Export<DateTime>((value, writer) => writer.Write(value.ToString(culture)));

        table.ImportNumber<int>();
        table.ImportNumber<long>();
        table.ImportNumber<ulong>();
        table.ImportNumber<float>();
        table.ImportNumber<double>();
        table.Import<string, char>(text => char.Parse(text));
        table.Import<string, DateTime>(text => DateTime.Parse(text, culture));
        return table;
    }

    // A number fits every numeric member that can hold it; the narrowest kind was only the reader's choice.
    void ImportNumber<TJson>()
    {
        Type[] targets =
        [
            typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long),
            typeof(ulong), typeof(float), typeof(double), typeof(decimal),
        ];
        var isFraction = typeof(TJson) == typeof(float) || typeof(TJson) == typeof(double);
        foreach (var target in isFraction ? targets[8..] : targets)
            importers[(typeof(TJson), target)] = value => Convert.ChangeType(value, target, CultureInfo.InvariantCulture);
    }
}
