using GameClient;

namespace Game.Tests.Steady;

/// <summary>What a <see cref="SteadyPlayer"/> does with one feature whenever they sit down.</summary>
abstract class SteadyHabit
{
    public SteadyPlayer Player { get; set; } = null!;

    /// <summary>How many requests have been sent; each is at least one press.</summary>
    public static int Presses { get; private set; }

    /// <summary>Does all that can be done now.</summary>
    public abstract void Act();

    protected static bool IsOpen(string feature) => Client.FuncMgr.GetFunc(feature) is { Unlocked: true };

    /// <summary>Uses one of these, if there is one.</summary>
    protected static void Drink(ItemType kind)
    {
        if (Client.Bag.FindItemByType(kind) is { Amount: > 0 } drink) Ask(onDone => drink.Use(1, [], onDone));
    }

    /// <summary>Sends a request, waits, and says whether it was granted.</summary>
    protected static bool Ask(Action<Action<bool>> request)
    {
        bool isGranted = false;
        Presses++;
        request(answer => isGranted = answer);
        SteadyPlayer.Settle();
        return isGranted;
    }

    /// <summary>The same for requests that also answer with what they brought.</summary>
    protected static bool Ask(Action<Action<bool, object?>> request) =>
        Ask((Action<bool> onDone) => request((isDone, _) => onDone(isDone)));
}
