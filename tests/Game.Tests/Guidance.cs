namespace Game.Tests;

/// <summary>In tests a new player has a hero and meets no guide, but in the realms that are started while one of these is held.</summary>
sealed class Guidance : IDisposable
{
    public Guidance() => IsHeld = true;

    public static bool IsHeld { get; private set; }

    public void Dispose() => IsHeld = false;
}

/// <summary>The same for the news before the game and the pop-ups on the main screen.</summary>
sealed class Greetings : IDisposable
{
    public Greetings() => IsHeld = true;

    public static bool IsHeld { get; private set; }

    /// <summary>Gives the player heroes, of whom only the game knows: nothing greets those who have no team yet.</summary>
    public static void FormTeam()
    {
        foreach (int hero in (int[])[8001, 8002, 8008, 8009, 8010])
            if (Client.Me.GetMyHero(hero) is null) Client.Me.AddHero(hero);
    }

    public void Dispose() => IsHeld = false;
}

/// <summary>The same for the road that the test account has behind it, and for whom it has met there.</summary>
sealed class Travels : IDisposable
{
    public Travels() => IsHeld = true;

    public static bool IsHeld { get; private set; }

    public void Dispose() => IsHeld = false;
}
