using Game.Tests.Battle;
using OrvPlugin.Tests;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Steps of the conquest for a player who is signed in, each waiting for its answer.</summary>
static class March
{
    public static ConquestInfo Stage => Client.Conquest.GetConquest()!;

    /// <summary>Brings all of the player's heroes past the level that the conquest asks for.</summary>
    public static void Train() => Client.DataPack.Ask("March", "Train", null, Assert.True, static reply =>
    {
        foreach (var hero in reply) Client.Me.GetMyHero(hero["ID"].AsInt())!.Level.SetValue(hero["Level"].AsInt(), hero["Exp"].AsInt());
    });

    public static void SetOut(IEnumerable<HeroInfo>? heroes = null, PetInfo? pet = null)
    {
        Done(Client.Conquest.RefreshInfo);
        var team = new TeamInfo();
        foreach (var hero in (heroes ?? Client.Me.GetMyHeros()).Take(team.HeroCount)) team.SetHero(hero, -1);
        team.SetPet(pet, -1);
        Client.Conquest.SetTeam(team);
    }

    public static void Enter() => PlayedLevel.Enter(static () => Stage.StartGame(Assert.True));

    /// <summary>Begins a battle, and plays until nobody stands on the other side; their potions are on their way then.</summary>
    public static void FellTheHolders()
    {
        SetOut();
        Enter();
        PlayedLevel.Until(static () => !PlayedLevel.Driver.NotInBattle);
        PlayedLevel.Until(static () => GameModeConquest.Ins!.enemies.Count == 0, PlayedLevel.KillEnemies); // some cling to life for a while
    }

    /// <summary>Wins the stage without a battle.</summary>
    public static void Pass()
    {
        Done(onDone => Client.DataPack.Ask("Conquest", "Start",
            [Stage.Data.MapID, new JArray(Client.Conquest.Team.GetIDList()), new JObject()], onDone));
        Done(Stage.GameWin);
    }

    /// <summary>Opens the chest, and fetches the stage behind it.</summary>
    public static void GoOn()
    {
        var won = Stage;
        Done(onDone => won.GetReward((isDone, _) => onDone(isDone)));
        if (!won.IsLast) Done(onDone => Client.Conquest.GetNextConquest(won.Data.MapID, (isDone, _) => onDone(isDone)));
    }

    public static void ComeTo(int stage)
    {
        while (Stage.Data.MapID < stage)
        {
            if (!Stage.CanGetReward) Pass();
            GoOn();
        }
    }

    /// <summary>Gives the player the heroes of a resident, who keeps to the table "Pace", and answers with them and the pet.</summary>
    public static (HeroInfo[] Heroes, PetInfo? Pet) BecomeSteady(int level, int which)
    {
        JArray told = [];
        StoryShortcuts.RiseTo(level);
        Done(onDone => Client.DataPack.Ask("March", "Become", [level, which], onDone, reply => told = reply));
        return (told[0].AsArray().ToArray(static hero => new HeroInfo(hero.AsObject(), true)), told[1] is JObject pet ? new(pet) : null);
    }

    public static void Done(Action<Action<bool>> ask)
    {
        bool? isDone = null;
        ask(answer => isDone = answer);
        World.Current.StepUntil(() => isDone is not null, static () => "nobody answers", 0);
        Assert.True(isDone);
    }
}

sealed class MarchActions : ModuleActions
{
    public JArray Train() => JArray.From(Me["Hero"], hero =>
    {
        My<TeamActions>().GiveExp([hero["ID"].AsInt()], null, 20_000);
        return hero.Copy();
    });

    /// <summary>As from a time when the road had more stages.</summary>
    public void GoTooFar() => Me["_Conquest"]["Rivals"] = JArray.From(Enumerable.Range(5001, 9), static id => id);

    /// <summary>As from a time when the road had this one stage.</summary>
    public void ComeToTheEnd() => Me["_Conquest"]["State"] = (int)ConquestState.Rewarded;

    public JArray Become(int level, int which)
    {
        var resident = Residents.NearLevel(level, which + 1)[which];
        Me["Hero"].Clear();
        foreach (var growth in resident.Heroes) growth.WriteTo(Heroes.Add(growth.ID));
        if (resident.Pet is { } pet) Me["Pet"].OpenObject(pet.ID)[pet.Index] = pet.Json.Copy();
        return [JArray.From(resident.Heroes, hero => Heroes.Find(hero.ID).Json.Copy()), resident.Pet?.Json.Copy()];
    }
}
