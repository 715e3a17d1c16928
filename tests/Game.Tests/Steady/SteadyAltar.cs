namespace Game.Tests.Steady;

/// <summary>Calls for free wherever that is possible, saves gems for ten calls at once, and gives the gold that is left over.</summary>
sealed class SteadyAltar : SteadyHabit
{
    const int GoldAltar = 1, GemAltar = 2;
    const int GoldToKeep = 4, GoldForTheNight = 2; // so many times the price stay in the purse

    /// <summary>The gems that are put by, which lie idle only beyond that.</summary>
    public static int Savings => Client.Altar[GemAltar]!.Data.Call_10.GetDiscountCost();

    public override void Act()
    {
        if (!IsOpen("Altar")) return;
        foreach (var altar in Client.Altar.GetAllAltars().Values.Where(static altar => altar.CanFreeCall).ToList())
            Ask(altar.FreeCall);
        while (Client.Altar[GemAltar]!.CanCall_10 && CallTen(GemAltar)) { }
        int reserve = (Player.IsEvening ? GoldForTheNight : GoldToKeep) * Client.Altar[GoldAltar]!.Data.Call_10.GetDiscountCost();
        while (Client.Me.Gold.Amount > reserve && CallTen(GoldAltar)) { }
    }

    static bool CallTen(int altar) => Ask(Client.Altar[altar]!.Call_10);
}
