using HarmonyLib;

namespace Game.Tests.State;

/// <summary>Watches all replies: what the game is going to show as won has to come with them. Logs what is missing.</summary>
sealed class Winnings : IDisposable
{
    readonly Harmony harmony = new(nameof(Winnings));

    public Winnings() => harmony.Patch(typeof(ModBag).GetMethod(nameof(ModBag.ApplyItemAmount)),
        prefix: new(typeof(Winnings), nameof(Note)), postfix: new(typeof(Winnings), nameof(Compare)));

    public void Dispose() => harmony.UnpatchAll(harmony.Id);

    static void Note(List<RewardItemInfo>? shown, out List<(ItemData Item, int Won, int Held)> __state) =>
        __state = [.. (shown ?? []).Where(static reward => IsCounted(reward.Data)).GroupBy(static reward => reward.Data)
            .Select(static same => (same.Key, same.Sum(static reward => reward.Amount), same.Key.NowAmount))];

    static void Compare(List<(ItemData Item, int Won, int Held)> __state)
    {
        foreach (var (item, won, held) in __state)
            if (item.NowAmount - held < won && item.NowAmount < item.MaxAmount) // heroes may turn into more of it
                Log.Error($"[Tests] {won} of {item.ID} {item.Name} are shown as won, and {item.NowAmount - held} came");
    }

    // Heroes, amulets, experience and the like become something else, and a sweep that brings tickets is paid with tickets.
    static bool IsCounted(ItemData item) => item is { ItemClass: not ItemClass.Reward, ItemType: not ItemType.SweepTicket }
        && item.GetType().GetMethod(nameof(ItemData.Sync))!.DeclaringType == typeof(ItemData);
}
