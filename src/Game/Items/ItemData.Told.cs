/*
 * Adds to an item a counter that this assembly alone sets.
 */
namespace GameClient;

public partial class ItemData : IToldValue
{
    public int ToldTimes { get; internal set; }
}
