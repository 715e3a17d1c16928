/*
 * Poses each boss in the lair at chosen moments of its moves and takes one picture of each pose.
 * For each pair of boss and move, Giants signs in afresh, builds the lair, poses the boss, sets
 * two heroes facing it, adds the camera, shoots and clears the scene again.
 */
using System.Numerics;

namespace Game.Tests.Features;

/// <summary>Those who stand in the lair's pit, as players see them. HEROES="9902" says who.</summary>
static class GiantSheets
{
    static readonly (string State, string Sets, float Moment)[] moves =
    [
        ("stand", "stand", 0.3f), ("attack0", "attack", 0.45f), ("attack0", "attack", 0.6f),
        ("skill0", "skill0", 0.45f), ("faint", "faint", 0.25f), ("death", "death", 0.35f),
    ];

    [Sheet]
    static void Giants(Studio studio)
    {
        // Unset, HEROES leaves three bosses with six moves each, so 18 pictures; "9901 9902" gives
        // 12. Split cuts at single spaces and int.Parse must read each piece.
        foreach (string boss in Environment.GetEnvironmentVariable("HEROES")?.Split(' ') ?? ["9901", "9902", "9903"])
            foreach (var (state, sets, moment) in moves)
            {
                studio.SignIn();
                Template.Build("parts/places/lair/BossLair");
                var animator = Build(int.Parse(boss), default).GetBelow<Animator>()!;
                animator.SetBool(sets, true);
                animator.Play(state, moment);
                // A step of no length applies the pose without moving past the chosen moment.
                animator.Step(0);
                Build(8001, new(4, 0, 6.2f)).LookAt(default);
                Build(8014, new(-8, 0, 8)).LookAt(default);
                AddCamera();
                studio.Shoot($"{boss} {state}");
                studio.Clear();
            }
    }

    static Node Build(int hero, Vector3 at)
    {
        var figure = GameUtils.LoadHeroTemplate(hero)!.Build();
        figure.Position = at;
        return figure;
    }

    // Where the fight's own begins.
    static void AddCamera()
    {
        var eye = new Node("Camera") { Position = new(0, 11, 33.2f) };
        eye.LookAt(new(0, 4, 3));
        eye.Add<Camera>();
    }
}
