using OrvPlugin.Data.Json;
using Realm.Actions;

namespace Game.Tests.State;

/// <summary>What only the random player can ask of the realm.</summary>
sealed class RandomPlayActions : ModuleActions
{
    public JArray Give(int item, int amount)
    {
        Bag.Give(item, amount);
        return [Bag.Rows];
    }
}
