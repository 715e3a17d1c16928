using System.Collections.Concurrent;

namespace OrvPlugin.Http;

/// <summary>
/// The services that the configuration names, and those that they name in turn. Forms and requests go nowhere else, since they carry what
/// lets the player in, and much besides the configuration can set an address: a script, for instance.
/// </summary>
public static class KnownServices
{
    static readonly ConcurrentDictionary<string, bool> places = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Begins anew with the services of a configuration. What is no address is passed over.</summary>
    public static void Set(IEnumerable<string> urls)
    {
        places.Clear();
        foreach (string url in urls) Add(url);
    }

    /// <summary>Adds one that a known service has named.</summary>
    public static void Add(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address)) places[PlaceOf(address)] = true;
    }

    public static bool Has(Uri address) => places.ContainsKey(PlaceOf(address));

    static string PlaceOf(Uri address) => $"{address.IdnHost}:{address.Port}";
}
