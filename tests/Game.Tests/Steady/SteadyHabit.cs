namespace Game.Tests.Steady;

/// <summary>What a <see cref="SteadyPlayer"/> does with one feature whenever they sit down.</summary>
abstract class SteadyHabit
{
    public SteadyPlayer Player { get; set; } = null!;

    /// <summary>
    /// How often the player has pressed something: once for each request that went out, unless a screen sends it by itself or many at once.
    /// </summary>
    public static int Presses { get; private set; }

    /// <summary>Does all that can be done now.</summary>
    public abstract void Act();

    /// <summary>Counts the way into a battle and out of it: the level, the team and the result.</summary>
    public static void PressThroughBattle() => Presses += 3;

    protected static bool IsOpen(string feature) => Client.FuncMgr.GetFunc(feature) is { Unlocked: true };

    /// <summary>Uses one of these, if there is one.</summary>
    protected static void Drink(ItemType kind)
    {
        if (Client.Bag.FindItemByType(kind) is { Amount: > 0 } drink) Ask(onDone => drink.Use(1, [], onDone));
    }

    /// <summary>Sends what a screen asks for by itself, which takes no press.</summary>
    protected static bool Look(Action<Action<bool>> request)
    {
        int before = Presses;
        bool isGranted = Ask(request);
        Presses = before;
        return isGranted;
    }

    /// <summary>Does what one button does however much there is, and closes what that shows.</summary>
    protected static void AtOnce(Action act)
    {
        int before = Presses;
        act();
        Presses = Math.Min(Presses, before + 2);
    }

    /// <summary>Sends a request, waits, and says whether it was granted.</summary>
    protected static bool Ask(Action<Action<bool>> request)
    {
        bool isGranted = false;
        request(answer => isGranted = answer);
        if (Client.DataPack.FindPack(static _ => true) is not null) Presses++; // else the game has refused by itself
        SteadyPlayer.Settle();
        return isGranted;
    }

    /// <summary>The same for requests that also answer with what they brought.</summary>
    protected static bool Ask(Action<Action<bool, object?>> request) =>
        Ask((Action<bool> onDone) => request((isDone, _) => onDone(isDone)));
}
