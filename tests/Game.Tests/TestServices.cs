using Realm;

namespace Game.Tests;

/// <summary>
/// What the services are started with in tests: their chance can be repeated, tests may ask more of them, and players find everything
/// untouched unless a <see cref="Guidance"/>, <see cref="Greetings"/> or <see cref="Travels"/> is held.
/// </summary>
static class TestServices
{
    /// <summary>With the shipped tables, and the accounts in a folder.</summary>
    public static RealmOptions In(string folder) =>
        Adapt(new() { Folder = folder, GameData = PackedTables.Location, GameDataPassword = PackedTables.Password });

    public static RealmOptions Adapt(RealmOptions options) => options with
    {
        Seed = Luck.Of(),
        Clock = options.Clock == TimeProvider.System ? Background.Clock : options.Clock,
        SkipsGuide = !Guidance.IsHeld,
        SkipsGreetings = !Greetings.IsHeld,
        SkipsTravels = !Travels.IsHeld,
        Actions = [typeof(RealmHost).Assembly, typeof(TestServices).Assembly],
    };
}
