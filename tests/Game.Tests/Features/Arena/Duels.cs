using Game.Tests.Battle;
using OrvPlugin.Tests;

namespace Game.Tests.Features;

/// <summary>Duels between any two teams on a real ground; the realm hears nothing of them.</summary>
static class Duels
{
    public static void Rehearse(TeamInfo mine, TeamInfo theirs, GameMode mode = GameMode.Arena, string scene = "ArenaDay") =>
        PlayedLevel.Rehearse(new Sparring(theirs, scene), mine, mode);

    /// <summary>The same level, not entered.</summary>
    public static DuelInfo With(TeamInfo theirs) => new Sparring(theirs, "ArenaDay");

    /// <summary>Fights to the end; true for a win, null when the time ran out.</summary>
    public static bool? FightOut()
    {
        PlayedLevel.Until(static () => PlayedLevel.Driver.gameIsOver);
        return PlayedLevel.Driver.AreaTime <= 0 ? null : Game.Hero.CurrentAliveLeader is not null;
    }

    /// <summary>Waits for the fight to begin, and strikes one side down with all who follow.</summary>
    public static void Decide(bool isWon)
    {
        PlayedLevel.Until(static () => GameManager.ins is { gameStarted: true, NotInBattle: false });
        PlayedLevel.Until(static () => PlayedLevel.Driver.gameIsOver, () =>
            CharacterManager.Everybody(isWon ? CharacterUnion.Union_4 : CharacterUnion.Union_2).ToList().ForEach(PlayedLevel.Kill));
    }

    /// <summary>Battles leave no city behind the boards that they return to; by now it has to be there again.</summary>
    public static void LeaveHubForCity(PlayedGame game)
    {
        game.Until(static () => UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None);
        game.Press(Key.Escape);
        game.Until(static () => MainUI.IsBare);
    }

    /// <summary>Sends a request of a module and waits; gives whether it was granted.</summary>
    public static bool Granted(Action<Action<bool>> ask)
    {
        bool? answer = null;
        ask(isDone => answer = isDone);
        World.Current.StepUntil(() => answer is not null, static () => "a request has no answer", 0);
        return answer!.Value;
    }

    /// <summary>Starts a battle and reports its end without playing it.</summary>
    public static void Report(Action<Action<bool>> start, bool isWon)
    {
        Assert.True(Granted(start));
        Assert.True(Granted(isWon ? Client.Game.MapInfo!.GameWin : Client.Game.MapInfo!.GameFail));
        Client.Game.CloseMap();
    }

    /// <summary>Challenges the best of the arena's rivals, with a ticket if it takes one.</summary>
    public static void InArena(bool isWon)
    {
        Assert.True(Granted(Client.Arena.RefreshInfo));
        if (Client.Arena.RemainPlayTimes == 0) Assert.True(Granted(Client.Arena.BuyTicket));
        Client.Arena.SetBattleTeam(Client.Arena.DefenceTeam);
        Report(static onDone => Client.Arena.StartGame(Client.Arena.EnemyPlayers![0], onDone), isWon);
    }

    /// <summary>Fights once in glory, with two defenders and four others.</summary>
    public static void InGlory(bool isWon)
    {
        Assert.True(Granted(Client.Glory.RefreshInfo));
        Assert.True(Granted(static onDone => Client.Glory.SaveDefenceTeam(GloryTeam(Client.Me.GetMyHeros()), onDone)));
        if (Client.Glory.RemainPlayTimes == 0) Assert.True(Granted(Client.Glory.BuyTicket));
        Assert.True(Granted(Client.Glory.RefreshEnemy));
        Report(Client.Glory.StartGame, isWon);
    }

    /// <summary>The first of these that glory's rules let into a team.</summary>
    public static TeamInfo GloryTeam(IEnumerable<HeroInfo> heroes)
    {
        List<HeroInfo> chosen = [];
        chosen.AddRange(heroes.Where(hero => new KeptGloryTeam().Refuse(chosen, hero) is null));
        var team = new TeamInfo { HerosLimit = 0 };
        team.SetHeros([.. chosen]);
        return team;
    }

    sealed class Sparring(TeamInfo team, string scene) : DuelInfo(new() { SceneName = scene })
    {
        public override PlayerInfo Rival => Client.Me;
        public override IReadOnlyList<TeamInfo> RivalTeams => [team];
        public override (string, int, int)? Standing => ("排名：", 1234, 12345);

        public override void StartGame(Action<bool>? onDone) => Enter(Data, GameMode.Arena, PlayedLevel.TeamAtPace(1));
        public override void GameWin(Action<bool>? onDone) => onDone?.Invoke(true);
        public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);
    }
}
