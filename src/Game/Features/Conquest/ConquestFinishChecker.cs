/*
 * Adds 1 when Game_Conquest_End brings a won duel while the current stage is the last; a lost
 * fight or an opened chest adds 0.
 */
namespace GameClient;

/// <summary>Wins of the last stage.</summary>
public sealed class ConquestFinishChecker : CountingChecker, INotShowInTaskList
{
    public const string Key = "ConquestFinish";

    public override string StatKey => Key;
    public override EventEnum[] EventEnums => [EventEnum.Game_Conquest_End];

    protected override int Next(Happening? happening) =>
        Plus(happening is DuelEnded { IsWon: true } && Client.Conquest.GetConquest() is { IsLast: true } ? 1 : 0);
}
