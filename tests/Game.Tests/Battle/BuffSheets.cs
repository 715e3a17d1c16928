/*
 * Takes pictures of buffs to be judged by eye, and asserts nothing. One sheet stands figures in
 * rows, each wearing one effect from the buff folder; the other casts skills in real fights and
 * shoots a strip of each. Both sign in before they build anything.
 */
namespace Game.Tests.Battle;

static class BuffSheets
{
    const string Folder = "effects/buff/";

    /// <summary>Every look of a buff on a figure, in the order of the alphabet.</summary>
    [Sheet]
    static void Buffs(Studio studio)
    {
        studio.SignIn();
        Template.Build("scenes/Court");
        Studio.Find<Camera>(studio.World.Scene)[0].FieldOfView = 22; // close enough to judge them
        foreach (string[] looks in Resources.All<Template>().Where(static path => path.StartsWith(Folder)).Order().Chunk(4))
        {
            var row = new Node("Row");
            foreach (var (i, look) in looks.Index())
            {
                // Four figures stand at -4, -1.3, 1.4 and 4.1, so that a full row fits the narrow
                // view.
                var figure = GameUtils.LoadHeroTemplate(8001)!.Build(row);
                (figure.Position, figure.Angles) = (new(0, 0, i * 2.7f - 4), new(0, 70, 0));
                var buffs = figure.Get<CharacterBuff>()!;
                buffs.HideEffect(buffs.ShowEffect(look[Folder.Length..], 9)); // as it looks when it is used again
                buffs.ShowEffect(look[Folder.Length..], 9);
            }
            // The effects are shown for 9 seconds, so they are still there when the picture is
            // taken.
            studio.Run(1.3f);
            studio.Shoot(string.Join(" ", looks.Select(static look => look[Folder.Length..])));
            // The next row stands in the same places, so this one has to go first.
            row.Destroy();
        }
    }

    /// <summary>Skills that bring buffs, each at three moments.</summary>
    [Sheet]
    static void BuffSkills(Studio studio)
    {
        studio.SignIn();
        (int Hero, int Place)[] casts = [(8001, 2), (8005, 2), (8017, 1), (8018, 1), (8002, 1), (8008, 1), (8003, 1), (8006, 1)];
        foreach (var (hero, place) in casts)
        {
            using var fight = FightSheets.Begin(Fight.Team(hero, 8027), Fight.Team(9004, 9016, 9008), new() { Calm = true, Distance = 3 });
            fight.Mine[0].characterSkill.UseSkill(place, fight.Theirs[0].Position);
            // Counted after the order is given, so the strip begins when the cast brings its
            // skill.
            int before = fight.Mine[0].characterSkill.currentSkills.Count;
            fight.RunUntil(() => fight.Mine[0].characterSkill.currentSkills.Count > before);
            studio.Strip(3, 0.3f);
        }
    }
}
