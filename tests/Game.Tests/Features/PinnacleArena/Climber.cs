/*
 * Gives the pinnacle arena tests quick ways to a wanted situation. Climber runs on the client's
 * side and sends requests to ClimberActions, which changes the realm's own data; the client is
 * then refreshed or patched to match. The usual order is Train or StandAt, then Challenge, then
 * Decide for the bouts, and UntilMenu for the screen that follows.
 */
using System.Collections;
using System.Reflection;
using Game.Tests.Battle;
using OrvPlugin.Tests;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Short ways up the pinnacle arena.</summary>
static class Climber
{
    public static ModPinnacleArena Arena => Client.PinnacleArena;
    public static PinnacleArenaInfo Match => Arena.PinnacleArenaInfo;

    /// <summary>Gives the player the heroes of a resident of this level, and tells them.</summary>
    public static List<HeroInfo> Train(int level)
    {
        JArray trained = [];
        Await(onDone => Client.DataPack.Ask("Climber", "Train", [level], onDone, reply => trained = reply));
        // The dictionary is private and is reached by its name, so renaming myHeros breaks this
        // only at run time.
        var owned = (IDictionary)typeof(MeInfo).GetField("myHeros", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(Client.Me)!;
        // Only heroes that are missing or of another level are replaced. The others remain the
        // same objects, so references held elsewhere stay valid.
        foreach (var hero in trained.Where(static hero => Client.Me.GetMyHero(hero["ID"].AsInt())?.Level.Level != hero["Level"].AsInt()))
        {
            owned.Remove(hero["ID"].AsInt());
            Client.Me.AddHero(new HeroInfo(hero.AsObject(), true));
        }
        return trained.ToList(static hero => Client.Me.GetMyHero(hero["ID"].AsInt())!);
    }

    public static void StandAt(int place)
    {
        // The realm moves the player first. Without the refresh after it the client would still
        // show the old place and rivals.
        Client.DataPack.Ask("Climber", "StandAt", [place], Assert.True);
        Await(Arena.RefreshInfo);
    }

    /// <summary>Deals heroes round to so many teams.</summary>
    public static List<TeamInfo> Deal(IEnumerable<HeroInfo> heroes, int count)
    {
        var teams = ModPinnacleArena.CopyTeams(null, count);
        // Heroes go round the teams in turn, at most three to each: four heroes in three teams
        // make 2, 1 and 1.
        foreach (var (turn, hero) in heroes.Take(3 * count).Index()) teams[turn % count].SetHero(hero, -1);
        return teams;
    }

    /// <summary>Begins a match against the best rival on offer, in which all bouts are played.</summary>
    public static void Challenge(IEnumerable<HeroInfo> heroes)
    {
        Await(Arena.RefreshInfo);
        // The rival decides the number of teams, so the rivals must have been refreshed before
        // this.
        var rival = Arena.EnemyPlayers![0];
        PlayedLevel.Enter(() => Arena.StartGame(Deal(heroes, rival.TeamInfos.Count), rival, Assert.True));
    }

    /// <summary>Strikes one side down in each bout: "WLW" wins the first and the third.</summary>
    public static void Decide(string bouts)
    {
        foreach (char bout in bouts)
        {
            // The count is taken before striking, so the wait ends with exactly this bout's result
            // and the next letter meets the next bout.
            int ended = Match.resultDetail.Count;
            PlayedLevel.Until(() => Match.resultDetail.Count > ended, () =>
            {
                foreach (var fighter in CharacterManager.Everybody(bout == 'W' ? CharacterUnion.Union_4 : CharacterUnion.Union_2).ToList())
                    PlayedLevel.Kill(fighter);
            });
        }
    }

    public static void UntilMenu(UIType menu) => PlayedLevel.Until(() => UI.Dialog.CurrentMenu == menu && !LoadingBar.IsShowing);

    static void Await(Action<Action<bool>> ask)
    {
        // Null means that no answer has come yet. The world is stepped until one does, and a
        // refusal then fails the test.
        bool? isDone = null;
        ask(answer => isDone = answer);
        World.Current.StepUntil(() => isDone is not null, static () => "the realm doesn't answer", 0);
        Assert.True(isDone);
    }
}

sealed class ClimberActions : ModuleActions
{
    public JArray Train(int level) => JArray.From(Residents.NearLevel(level, 1)[0].Heroes, grown =>
    {
        var hero = Heroes[grown.ID] ?? Heroes.Add(grown.ID);
        grown.WriteTo(hero);
        return hero.Json.Copy();
    });

    public void Rise(int level) => Me.Profile.Level = level;

    public void StandAt(int place)
    {
        var arena = My<PinnacleArenaActions>();
        arena.Settle();
        // The player has to be on the ladder before overtaking whoever holds the wanted place.
        arena.Ladder.Join(Me.ID);
        arena.Ladder.Overtake(Me.ID, arena.Ladder[place]);
    }
}
