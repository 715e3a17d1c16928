using Game.Tests.Battle;
using GameClient;

namespace Game.Tests.Features;

/// <summary>Duels between any two teams on a real ground; the realm hears nothing of them.</summary>
static class Duels
{
    public static void Rehearse(TeamInfo mine, TeamInfo theirs, GameMode mode = GameMode.Arena, string scene = "ArenaDay") =>
        PlayedLevel.Rehearse(new Sparring(theirs, scene), mine, mode);

    /// <summary>Fights to the end; true for a win, null when the time ran out.</summary>
    public static bool? FightOut()
    {
        PlayedLevel.Until(static () => PlayedLevel.Driver.gameIsOver);
        return PlayedLevel.Driver.AreaTime <= 0 ? null : Game.Hero.CurrentAliveLeader is not null;
    }

    sealed class Sparring(TeamInfo team, string scene) : DuelInfo(new() { SceneName = scene })
    {
        public override PlayerInfo Rival => Client.Me;
        public override IReadOnlyList<TeamInfo> RivalTeams => [team];

        public override void StartGame(Action<bool>? onDone) => throw new NotSupportedException("It is only rehearsed");
        public override void GameWin(Action<bool>? onDone) => onDone?.Invoke(true);
        public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);
    }
}
