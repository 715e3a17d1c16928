/*
 * Takes pictures of skills for people to look at; nothing here asserts anything. A sheet signs in,
 * begins a fight, casts, and then alternates between running the studio and shooting. The numbers
 * given for the shots are gaps, not times from the start, so changing one moves all the later
 * pictures. Film does this for a hero's own skills, while SkillRows spawns a row directly, whoever
 * owns it.
 */
namespace Game.Tests.Battle;

static class SkillSheets
{
    /// <summary>The three skills of each hero, the last at two moments. HEROES="8001 9005" says of which; foes have one.</summary>
    [Sheet]
    static void HeroSkills(Studio studio)
    {
        studio.SignIn();
        // The IDs must be parted by single spaces, since int.Parse throws on an empty piece.
        foreach (int hero in Environment.GetEnvironmentVariable("HEROES")?.Split(' ').Select(int.Parse) ?? FightWorld.Heroes)
        {
            Film(studio, hero, 0, 0.16f);
            // IDs above 9000 are foes, which stop after their first skill.
            if (hero > 9000) continue;
            Film(studio, hero, 1, 0.25f);
            // Shot 0.42 and 0.77 seconds after the skill has come off.
            Film(studio, hero, 2, 0.42f, 0.35f);
        }
    }

    /// <summary>The great blows that send a wave through the picture, step by step.</summary>
    [Sheet]
    static void ShockWaves(Studio studio)
    {
        studio.SignIn();
        // Nine pictures, the first after 0.2 seconds and the last after 0.76.
        foreach (int hero in (int[])[8001, 8009, 8024]) Film(studio, hero, 2, [0.2f, .. Enumerable.Repeat(0.07f, 8)]);
    }

    /// <summary>What pets and artifacts can do, cast by a hero. SKILLS="731004 710002" says which rows.</summary>
    [Sheet]
    static void SkillRows(Studio studio)
    {
        studio.SignIn();
        var wanted = Environment.GetEnvironmentVariable("SKILLS")?.Split(' ').Select(int.Parse).ToHashSet();
        foreach (var row in Client.Skill)
        {
            // A list in SKILLS replaces the whole usual condition, so it can also ask for rows
            // without Initiative or outside 710001 to 739999.
            if (!(wanted?.Contains(row.ID) ?? row is { Initiative: true, ID: > 710000 and < 740000 })) continue;
            using var fight = FightSheets.Begin(Fight.Team(8010), Fight.Team(9001, 9005, 9011), new() { Calm = true, Distance = 5 });
            var (user, foe) = (fight.Mine[0], fight.Theirs[0]);
            var slot = new CharacterSkillSlot();
            // The slot is made for the row alone, so hero 8010 need not have the skill.
            slot.InitData(new GameClient.SkillInfo(row.ID), 0, user);
            var sample = SceneObjectUtility.LoadSkillFromUpdate(row.Prefab)!;
            SkillBase.SpawnSkill(sample, new(slot, foe.Position, System.Numerics.Quaternion.Identity, user, foe,
                user.characterSkill.mountPointsDic[sample.mpType], false), true);
            foreach (float seconds in (float[])[0.3f, 0.5f])
            {
                studio.Run(seconds);
                studio.Shoot(row.Name);
            }
        }
    }

    /// <summary>The great blows of bosses: the warning, and what follows it.</summary>
    [Sheet]
    static void GroundWarnings(Studio studio)
    {
        studio.SignIn();
        foreach (int boss in (int[])[9022, 9023, 9004, 9071])
        {
            using var fight =
                FightSheets.Begin(Fight.Team(8009, 8001), Fight.Team(boss), new() { Calm = true, Distance = 5, Mode = GameMode.Campaign });
            fight.Theirs[0].characterSkill.UseSkill(0, fight.Mine[0].Position);
            // Shots at 0.3, 0.75, 1.65 and 2.25 seconds after the order to cast.
            foreach (float seconds in (float[])[0.3f, 0.45f, 0.9f, 0.6f])
            {
                studio.Run(seconds);
                studio.Shoot(Client.Hero[boss]!.Name);
            }
        }
    }

    static void Film(Studio studio, int hero, int place, params float[] moments)
    {
        // Whoever reaches further than 3 is filmed from 7 away; a reach of exactly 3 still gives
        // 3.
        float distance = Client.Hero[hero]!.AttackRange > 3 ? 7 : 3;
        using var fight = FightSheets.Begin(Fight.Team(hero), Fight.Team(9001, 9005, 9011), new() { Calm = true, Distance = distance });
        var (skills, hasComeOff) = (fight.Mine[0].characterSkill, false);
        foreach (var foe in fight.Theirs) foe.characterHealth.ResetLife(1e5f);
        fight.Run(0.1f);
        // Subscribed before the cast, so that a skill spawned at once is not missed. The moments
        // count from this event, which keeps the time spent on approach or wind-up out of the
        // pictures.
        skills.OnSkillSpawned += _ => hasComeOff = true;
        skills.UseSkill(place, fight.Theirs[0].Position);
        fight.RunUntil(() => hasComeOff);
        foreach (float seconds in moments)
        {
            studio.Run(seconds);
            studio.Shoot($"{Client.Hero[hero]!.Name} {skills.skillSlots[place].clientInfo!.Data.Name}");
        }
    }
}
