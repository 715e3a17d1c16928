using Game.Tests.Features;
using Game.Tests.Tables;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;
using Xunit.Abstractions;

namespace Game.Tests.Battle;

/// <summary>Takes a player who is signed in through a level in its real scene.</summary>
static class PlayedLevel
{
    /// <summary>Those whom a steady player has early: two warriors, a guardian, a healer and a mage.</summary>
    static readonly int[] companions = [8001, 8009, 8010, 8002, 8011];
    const int Owl = 8108, Vase = 1006;

    public static readonly float Frame = FrameLength.Of(1 / 30f);

    public static GameManager Driver => GameManager.ins!;

    /// <summary>What was seen of the chief of the last fight that was fought out.</summary>
    public static ChiefWatch Chief { get; private set; } = null!;

    /// <summary>
    /// Opens a level of the campaign for these heroes of the player's, asks the realm, and waits until the fight may begin.
    /// </summary>
    public static void Start(int mapID, params int[] heroes)
    {
        var level = Client.Campaign[mapID]!;
        if (level.PrevCampaign is { } before) CampaignShortcuts.WinUpTo(before.Data.MapID);
        CampaignShortcuts.SaveTeam(heroes);
        SignedInStage.AwaitReplies();
        Enter(() => level.StartGame(Assert.True));
    }

    /// <summary>Enters a level with any team; the realm hears nothing of it.</summary>
    public static void Rehearse(MapInfo level, TeamInfo team, GameMode mode = GameMode.Campaign, float loadingFrame = 0.02f) => Enter(() =>
    {
        Client.Game.CloseMap();
        level.InitEnemy();
        Client.Game.SetUp(level, mode, team);
        Client.Game.StartGame(level.Data.SceneName);
    }, loadingFrame);

    /// <summary>Does what starts a battle, and waits until its loading screen has gone.</summary>
    public static void Enter(Action start, float loadingFrame = 0.02f)
    {
        var last = GameManager.ins;
        start();
        World.Current.StepUntil(() => GameManager.ins is { gameStarted: true } now && now != last, static () => "no battle begins",
            loadingFrame);
    }

    /// <summary>
    /// The team of a player who has kept to the table "Pace" up to a level, with the pet. The altar sends the first companion at level 2,
    /// and one more joins with every third level.
    /// </summary>
    /// <param name="ahead">
    /// By how much they are further in a column of that table, or in "Level"; "Heroes" is how many more there are.
    /// </param>
    /// <param name="heroes">Who they are, if not the usual five.</param>
    public static TeamInfo TeamAtPace(int level, Func<string, int>? ahead = null, int[]? heroes = null)
    {
        var team = new TeamInfo();
        heroes ??= companions;
        int found = 1 + level / 3 + (ahead?.Invoke("Heroes") ?? 0);
        int size = level < Client.Game.LastTeamPosUnlockLevel ? Math.Clamp(found, Math.Min(2, level), 4) : heroes.Length;
        foreach (int id in heroes.Take(size))
        {
            int firstPiece = 100001 + 100 * Pace("EquipStep") + (Client.Hero[id]!.Career!.ID is 1 or 4 ? 0 : 10);
            var worn = Enumerable.Range(firstPiece, Math.Min(level - 1, HeroInfo.EquipCount))
                .Select(piece => new JObject { ["ID"] = piece, ["Rating"] = Pace("EquipRating"), ["Level"] = Pace("Intensify") });
            var hero = new HeroInfo(new JObject
            {
                ["ID"] = id, ["Rank"] = Pace("Rank"), ["Rating"] = Pace("Rating"),
                ["Level"] = level + (ahead?.Invoke("Level") ?? 0), ["Equip"] = new JArray(worn),
                ["Talent"] = JArray.From(Client.Hero[id]!.Talents, _ => Pace("Talent")), ["SoulBadge"] = Pace("Badge"),
            }, true);
            foreach (var lesson in hero.Mantras.Values.SelectMany(static mantra => mantra.Buffs.Values))
                lesson.BuffInfo.Level = Pace("Mantra") / 2;
            hero.MaxAllSkills();
            team.SetHero(hero, -1);
        }
        if (Pace("Pet") > 0) team.SetPet(PetOf(Pace("Pet")), -1);
        return team;

        int Pace(string column) => PaceAt(level, column) + (ahead?.Invoke(column) ?? 0);
    }

    /// <summary>Gives the player what such a player has as an artifact; every team borrows it.</summary>
    public static void TakeArtifactAtPace(int level) => Client.Me.Artifact = PaceAt(level, "Artifact") is > 0 and var reached
        ? new(new JObject { ["ID"] = Vase, ["Level"] = reached, ["Exp"] = 0, ["MainSkill"] = Client.Artifact.Datas[Vase].MainSkillID }, 1)
        : null;

    static int PaceAt(int level, string column) => (int)ShippedTables.All.Number("Pace", column, ("Level", level));

    static PetInfo PetOf(int level)
    {
        var kind = Client.Pet.PetDatas[Owl];
        var pet = new JObject { ["ID"] = kind.ID, ["Index"] = 1, ["Level"] = level, ["PetStatus"] = 0 };
        float[] usual = [kind.Life_a, kind.PAttack_a, kind.PArmor_a, kind.MAttack_a, kind.MArmor_a, kind.AttackRate, 3.8f];
        for (var aptitude = QualityType.Life; aptitude <= QualityType.Growth; aptitude++)
            pet[aptitude.ToString()] = new JObject { ["Value"] = usual[aptitude - QualityType.Life] };
        return new(pet);
    }

    /// <summary>Plays on until something is so; fails when it takes longer than any level may.</summary>
    public static void Until(Func<bool> isSo, Action? eachFrame = null)
    {
        const float patience = 500;
        for (float seconds = 0; !isSo(); seconds += Frame)
        {
            if (seconds > patience) Assert.Fail($"Level {Client.Game.MapData?.MapID} is stuck with {Enemy.enemies.Count} enemies");
            eachFrame?.Invoke();
            World.Current.Step(Frame);
            HeroSlots.Check(Frame);
        }
        SignedInStage.AwaitReplies();
    }

    /// <summary>Lets the heroes fight by themselves to the end, and tells how it went. True for a win.</summary>
    public static bool FightsOut(int seed, string what, ITestOutputHelper output)
    {
        bool isWon = FightsOut(seed);
        output.WriteLine($"{what}: {(isWon ? "won" : "lost")} after {Driver.TotalTime:0} s with {Driver.AreaTime:0} s left, "
            + $"{Game.Hero.Party.Count(static hero => !hero.IsAlive)} fallen, "
            + $"{Game.Hero.Party.Average(static hero => hero.characterHealth.LifeFraction):P0} of the life{Chief}");
        return isWon;
    }

    /// <param name="presses">What the player does in each frame.</param>
    /// <param name="casts">Whether the leader casts by itself, as on automatic.</param>
    public static bool FightsOut(int seed, Action? presses = null, bool casts = true)
    {
        BattleRandom.Seed(Luck.Of(seed));
        bool isWon = false;
        GameEvent.Ins!.OnOutcome += won => isWon = won;
        Driver.AutoUseSkill = casts;
        Chief = new();
        Until(static () => Driver.gameIsOver, Chief.Look + presses);
        return isWon;
    }

    /// <summary>Some take less than they are dealt, and some rise again.</summary>
    public static void Kill(CharacterCom victim)
    {
        for (int blows = 0; blows < 5 && victim.IsAlive; blows++)
            victim.characterHealth.CauseDamage(victim.characterHealth.HPMax * 10, false, false, null, true);
    }

    /// <summary>Kills every enemy who is seen and has had its first frame.</summary>
    public static void KillEnemies() => KillEnemies(static _ => true);

    /// <summary>The same for some of them.</summary>
    public static void KillEnemies(Func<CharacterCom, bool> isChosen)
    {
        foreach (var enemy in CharacterManager.Everybody(CharacterUnion.Union_4).ToList().Where(isChosen)) Kill(enemy);
    }
}
