using System.Reflection;
using OrvPlugin.Security;

namespace Realm;

/// <summary>What a realm needs to start.</summary>
public sealed record RealmOptions
{
    /// <summary>Holds the accounts and players.</summary>
    public required string Folder { get; init; }

    /// <summary>The packed game data, the same file that the game reads.</summary>
    public required string GameData { get; init; }

    public string? GameDataPassword { get; init; }

    /// <summary>Enciphers the messages of the game server; must be set exactly when the game's configuration says "PackEncrypt".</summary>
    public CipherKey? MessageKey { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>
    /// Whether the game that runs the services remembers a visitor with this name and password. That opens their account, too: nobody has
    /// ever seen the password, and the accounts have another one once either side comes from a backup or another computer.
    /// </summary>
    public Func<string, string, bool> KnowsVisitor { get; init; } = static (_, _) => false;

    /// <summary>Makes chance repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>The name of an account that begins with everything there is. Editions for players leave it out.</summary>
    public string? TestAccount { get; init; }

    /// <summary>Whether accounts have to show an identity card, and minors may play only in their hours.</summary>
    public bool LimitsMinors { get; init; }

    /// <summary>Whether new players are spared the opening and the guide, and begin with the first of the leads.</summary>
    public bool SkipsGuide { get; init; }

    /// <summary>Whether nothing greets players by itself: no news before the game, no pop-ups on the main screen.</summary>
    public bool SkipsGreetings { get; init; }

    /// <summary>Whether the test account begins at the first chapter of the story, and without a pet, a mount and an artifact.</summary>
    public bool SkipsTravels { get; init; }

    /// <summary>Where the actions are; tests add their own.</summary>
    public Assembly[] Actions { get; init; } = [typeof(RealmOptions).Assembly];
}
