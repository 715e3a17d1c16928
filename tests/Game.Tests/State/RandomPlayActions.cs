using OrvPlugin.Data.Json;
using Realm.Actions;
using Realm.Players;

namespace Game.Tests.State;

/// <summary>What only the random player can ask of the realm.</summary>
sealed class RandomPlayActions : ModuleActions
{
    public JArray Rise()
    {
        (Me.Profile.Level, Me.Profile.VipLevel) = (60, 15);
        return [60];
    }

    public JArray GiveEquip(int id, int rating, int level, int exp) =>
        [new Pieces(Me).Add(new(new()) { ID = id, Rating = rating, Level = level, Exp = exp })];

    public JArray Give(int item, int amount)
    {
        Bag.Give(item, amount);
        return [Bag.Rows];
    }
}
