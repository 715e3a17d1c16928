namespace GameClient;

/// <summary>Counts the wins that have taken the first place from somebody.</summary>
public sealed class ArenaChampionChecker : CountingChecker
{
    public override string StatKey => "ArenaChampion";
    public override EventEnum[] EventEnums => [EventEnum.Game_Arena_End];

    protected override int Next(Happening? happening) =>
        happening is DuelEnded { IsWon: true } && Client.Arena is { Ranking: 1, ArenaInfo: var fight }
            && fight.EnemyPlayer?.Ranking < fight.OldRanking
            ? Plus(1) : TaskProgress;
}
