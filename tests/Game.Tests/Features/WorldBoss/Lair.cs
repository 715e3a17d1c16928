using Game.Tests.Battle;

namespace Game.Tests.Features;

/// <summary>The way into the world boss's room, and time that passes for the game and the realm alike.</summary>
static class Lair
{
    /// <summary>The field that is open on Wednesday from 12:00 to 13:30.</summary>
    public const int Noon = 34;

    public static readonly int[] Heroes = [8001, 8014, 8004, 8009, 8010];

    public static GameModeFakeWorldBoss Room => GameModeFakeWorldBoss.Ins!;
    public static WorldBossInfo Field => Client.WorldBoss[Noon]!;
    public static WorldBossPlayBoard Board => (WorldBossPlayBoard)GameModeBase.gameUIInterface!;

    /// <summary>So many minutes after that field has opened.</summary>
    public static TestClock ClockAt(double minutes) => new() { Time = new DateTime(2024, 1, 3, 12, 0, 0).AddMinutes(minutes) };

    public static TeamInfo TeamOf(params int?[] heroes)
    {
        var team = new WorldBossTeamInfo();
        foreach (var (place, id) in heroes.Index()) team.Heros[place] = id is null ? null : Client.Me.GetMyHero(id.Value);
        return team;
    }

    /// <summary>Enters the field and starts, and waits until the first hero stands.</summary>
    public static void Fight(params int?[] heroes)
    {
        BossSceneSelecter.SetBossCGReaded();
        Start(heroes);
        PlayedLevel.Until(static () => GameModeFakeWorldBoss.Ins?.AliveLeader is not null && !LoadingBar.IsShowing);
    }

    public static void Start(params int?[] heroes)
    {
        Client.WorldBoss.SetTeam(TeamOf(heroes.Length > 0 ? heroes : [.. Heroes]), Assert.True);
        Field.Enter(Assert.True);
        Field.StartGame(Assert.True);
        PlayedLevel.Until(static () => UI.Interface.CurrentScene == Field.Data.SceneName);
    }

    /// <summary>Plays on with the clock running until something is so.</summary>
    public static void Until(this TestClock clock, Func<bool> isSo) =>
        PlayedLevel.Until(isSo, () => clock.Time = clock.Time.AddSeconds(PlayedLevel.Frame));

    public static void Pass(this TestClock clock, double seconds)
    {
        var end = clock.Time.AddSeconds(seconds);
        clock.Until(() => clock.Time >= end);
    }

    /// <summary>Takes a second player as far as the room.</summary>
    public static JArray JoinRoom(this OtherPlayer player)
    {
        int hero = player.Document["Player"]["Role"].AsInt();
        player.Do("WorldBoss", "SetTeam", new JArray { hero });
        player.Do("WorldBoss", "Start", Noon, new JArray());
        return player.Do("WorldBoss", "EnterRoom", Noon, hero, hero)[0].AsArray();
    }
}
