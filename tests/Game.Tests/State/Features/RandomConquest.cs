/*
 * Fights through the stages of the conquest, opens chests, looks back at earlier stages and now
 * and then resets everything. Every step but Reset and AskWrongly starts from FindStage, which
 * refreshes the state, moves on to the next stage if none is current, and may return null, in
 * which case the step does nothing. Win and Lose share Fight and differ only in the ending they
 * pass. Lives carry over between fights, so Describe lists them for both sides.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomConquest : RandomFeature
{
    public override void Prepare()
    {
        GiveHeroes();
        Play.Settle();
        March.Train();
    }

    public override Action[] Requests => [Win, Win, Lose, OpenChest, OpenChest, LookBack, Reset, AskWrongly];

    /// <summary>
    /// Sends requests through FindStage and can thereby open the next stage, so describing is not a
    /// pure reading.
    /// </summary>
    public override IEnumerable<string> Describe()
    {
        if (FindStage() is not { } stage) return [];
        return
        [
            $"conquest at {stage.Data.MapID}, {stage.State}, against {stage.Rival.PlayerID}: "
                + string.Join(",", stage.RivalTeams[0].Heros.OfType<HeroInfo>().Select(static hero => $"{hero.ConquestEnemyLife:0.00}")),
            $"conquest: {Conquest.TodayResetTimes} resets, {Client.Me.ConquestCoin.Amount} coins",
            .. Client.Me.GetMyHeros().Select(static hero => $"conquest's hero {hero.Data.ID}: {hero.ConquestLife:0.00}"),
        ];
    }

    static ModConquest Conquest => Client.Conquest;

    ConquestInfo? FindStage()
    {
        Conquest.RefreshInfo(null);
        Play.Settle();
        // Without a current stage, the one after the furthest is requested, and that must be
        // granted. If there is no furthest either, the result stays null.
        if (Conquest.GetConquest() is null && Conquest.Furthest is { } opened)
            Conquest.GetNextConquest(opened.Data.MapID, static (isDone, _) => Assert.True(isDone));
        Play.Settle();
        return Conquest.GetConquest();
    }

    void Win() => Fight(static stage => stage.GameWin(Assert.True));
    void Lose() => Fight(static stage => stage.GameFail(Assert.True));
    void OpenChest() => FindStage()?.GetReward(static (_, _) => { });

    void LookBack()
    {
        Conquest.ResetInfo();
        // Looking back must succeed on each stage but the first.
        if (FindStage() is { } stage) Conquest.GetPrevConquest(stage.Data.MapID, (isDone, _) => Assert.Equal(!stage.IsFirst, isDone));
    }

    void Reset()
    {
        if (Random.Next(4) == 0) Conquest.ResetConquest(null);
        Play.Settle();
    }

    void Fight(Action<ConquestInfo> end)
    {
        if (FindStage() is not { } stage) return;
        var team = new TeamInfo();
        // Takes 1 to 4 of the available heroes. If none is available the team has no leader, and
        // the start is expected to be refused.
        foreach (var hero in Conquest.GetAvailableHeros(true).OrderBy(_ => Random.Next()).Take(Random.Next(1, 5))) team.SetHero(hero, -1);
        bool mayEnter = stage.State == ConquestState.UnPass && team.Leader is not null;
        Conquest.SetTeam(team);
        stage.StartGame(isStarted => Assert.Equal(mayEnter, isStarted));
        Play.Settle();
        if (!mayEnter) return;
        // Sets each hero's life to a multiple of an eighth, from 0 to 1: a draw of 3 gives 0.375.
        // It has to happen before the ending is called, so that the ending finds these lives.
        foreach (var hero in team.Heros.OfType<HeroInfo>()) hero.ConquestLife = Random.Next(9) / 8f;
        // Multiplies by 0, 0.5 or 1, so a foe's life never rises: 0.5 can become 0, 0.25 or stay.
        // The draw does not depend on whether the fight is won or lost.
        foreach (var foe in stage.RivalTeams[0].Heros.OfType<HeroInfo>()) foe.ConquestEnemyLife *= Random.Next(3) / 2f;
        end(stage);
        Play.Settle();
        Client.Game.CloseMap();
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Conquest", "Start", 13, new JArray { 8001 }, new JObject()),
        () => Refused("Conquest", "Start", 1, new JArray { 9001 }, new JObject()),
        () => Refused("Conquest", "Win", 13, new JArray(), new JObject()),
        () => Refused("Conquest", "GetReward", 0),
        () => Refused("Conquest", "GetNextConquest", 12),
        () => Refused("Conquest", "GetPrevConquest", 1),
    ])!();
}
