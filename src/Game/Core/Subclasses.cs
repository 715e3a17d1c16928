namespace GameClient;

/// <summary>Finds what the features have made from a common base, so that none of them has to be entered in a list.</summary>
static class Subclasses
{
    /// <summary>The game's classes that derive from one and can be made, by their names.</summary>
    public static Type[] Of<T>() =>
    [
        .. typeof(Subclasses).Assembly.GetTypes()
            .Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(T)))
            .OrderBy(static type => type.Name, StringComparer.Ordinal),
    ];
}
