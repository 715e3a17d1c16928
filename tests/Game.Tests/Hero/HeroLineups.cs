using System.Numerics;
using Engine;
using GameClient;

namespace Game.Tests.Hero;

/// <summary>All heroes beside each other. Whoever can't be named from the shadow alone needs another one.</summary>
static class HeroLineups
{
    const int First = 8001, Last = 8030, InRow = 6;
    const float Apart = 2.6f, RowHeight = 3.1f;

    [Sheet] static void HeroShadows(Studio studio) => Draw(studio, "stand", 0.1f, Blacken);
    [Sheet] static void HeroStances(Studio studio) => Draw(studio, "stand", 0.1f);
    [Sheet] static void HeroGreetings(Studio studio) => Draw(studio, "greet", 0.85f);
    [Sheet] static void HeroBlows(Studio studio) => Draw(studio, "attack0", 0.5f, static figure => figure.Angles = new(0, 120, 0));

    static void Draw(Studio studio, string move, float seconds, Action<Node>? change = null)
    {
        studio.Resize(1920, 1920);
        studio.SignIn();
        foreach (var (i, id) in Enumerable.Range(First, Last - First + 1).Index())
        {
            var figure = GameUtils.LoadHeroTemplate(id)!.Build();
            figure.Position = new((i % InRow - (InRow - 1) / 2f) * Apart, -(i / InRow) * RowHeight, 0);
            figure.Angles = new(0, 180, 0);
            Move(figure.GetBelow<Animator>()!, move, seconds);
            change?.Invoke(figure);
        }
        AddLightAndCamera(new(0, RowHeight / 2 - (Last - First) / InRow * RowHeight / 2, 0));
        studio.Shoot();
    }

    static void Move(Animator animator, string move, float seconds)
    {
        const float step = 0.05f;
        animator.SetBool(move.TrimEnd('0'), true);
        animator.Play(move);
        for (float time = 0; time < seconds; time += step) animator.Step(step);
    }

    static void Blacken(Node figure)
    {
        foreach (var part in Studio.Find<Part>(figure)) part.Color = new(0, 0, 0);
    }

    static void AddLightAndCamera(Vector3 middle)
    {
        new Node("Sun") { Angles = new(30, 30, 0) }.Add<Sun>();
        var eye = new Node("Camera") { Position = middle - new Vector3(0, 0, 60) };
        eye.Add<Camera>(static camera =>
            (camera.FieldOfView, camera.Backdrop, camera.Background) = (15.6f, Backdrop.Color, new(0.86f, 0.82f, 0.74f)));
    }
}
