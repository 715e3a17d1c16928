using System.Reflection;

namespace Realm.Actions;

/// <summary>
/// Marks a method that takes in items of a kind that doesn't lie in the bag: <c>internal JArray Receive(Item item, int amount)</c>.
/// It changes the player and gives the row that the game expects for that kind.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class ReceivesAttribute(ItemType kind) : Attribute
{
    public ItemType Kind => kind;
}

/// <summary>Finds who takes in an item.</summary>
static class Receivers
{
    public delegate JArray Receiver(Request request, Player player, Item item, int amount);

    static readonly Dictionary<ItemType, Receiver> all = new(
        from type in typeof(Receivers).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(ModuleActions))
        from method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from mark in method.GetCustomAttributes<ReceivesAttribute>()
        select KeyValuePair.Create(mark.Kind, Make(type, method)));

    public static Receiver? Find(ItemType kind) => all.GetValueOrDefault(kind);

    static Receiver Make(Type module, MethodInfo method) => (request, player, item, amount) =>
    {
        var receiver = (ModuleActions)Activator.CreateInstance(module)!;
        receiver.Request = request;
        receiver.Me = player;
        return method.CreateDelegate<Func<Item, int, JArray>>(receiver)(item, amount);
    };
}
