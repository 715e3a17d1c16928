namespace Game.Tests;

/// <summary>Figures beside each other in rows, so that one sees whether they can be told apart.</summary>
static class Lineup
{
    const float Distance = 60, Height = 3.1f;

    /// <summary>Each has so much room from side to side; scale makes a row lower or higher than people are.</summary>
    public static void Draw(Studio studio, IReadOnlyCollection<Node> figures, int inRow, float apart = 2.6f, float scale = 1)
    {
        int rows = (figures.Count + inRow - 1) / inRow;
        float height = Height * scale;
        studio.Resize(1920, (int)(1920 * (rows + 0.3f) * height / (inRow * apart)));
        foreach (var (i, figure) in figures.Index())
            figure.Position = new((i % inRow - (inRow - 1) / 2f) * apart, -(i / inRow) * height, 0);
        new Node("Sun") { Angles = new(30, 30, 0) }.Add<Sun>();
        var eye = new Node("Camera") { Position = new(0, height * (1 - rows / 2f) - 0.1f * height, -Distance) };
        float seen = MathF.Atan((rows + 0.3f) * height / 2 / Distance) * 2 * 180 / MathF.PI;
        eye.Add<Camera>(camera =>
            (camera.FieldOfView, camera.Backdrop, camera.Background) = (seen, Backdrop.Color, new(0.86f, 0.82f, 0.74f)));
        studio.Shoot();
    }

    /// <summary>Turns a figure and lets it do something for a while.</summary>
    public static Node Pose(Node figure, string move, float seconds, float turn = 180)
    {
        float step = seconds / MathF.Ceiling(seconds / 0.05f);
        figure.Angles = new(0, turn, 0);
        var animator = figure.GetBelow<Animator>()!;
        animator.SetBool(move.StartsWith("attack") ? "attack" : move, true);
        animator.Play(move);
        for (float time = 0; time < seconds - step / 2; time += step) animator.Step(step);
        return figure;
    }

    public static Node Blacken(Node figure)
    {
        foreach (var part in Studio.Find<Part>(figure)) part.Color = new(0, 0, 0);
        return figure;
    }
}
