namespace GameClient;

// The red dots of equipment that can be made: one for every 20 hero levels, below it one for each kind, below that each piece.
public sealed partial class ModEquip
{
    public NotifyMark notifyMark { get; } = new();
    public List<NotifyMark> notifyMarks { get; } = [];
    public Dictionary<int, Dictionary<int, NotifyMark>> typeNotifyMarks { get; } = [];

    /// <summary>Makes them for the equipment of the game data.</summary>
    public void SetNotify() => throw new NotImplementedException();
}
