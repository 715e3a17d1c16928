/*
 * Builds the dusk scene anew for each effect, starts the effect in it, lets it run from one moment
 * to the next with a shot at each, and clears the studio before the following one. The moments are
 * shares of the length asked for, or of one second.
 */
namespace Game.Tests;

/// <summary>Effects at dusk, with a figure beside them for their size: one alone at eight moments, several at three.</summary>
static class EffectSheets
{
    public static void Draw(Studio studio, string[] paths)
    {
        bool isAlone = paths.Length == 1;
        float[] shares = isAlone ? [0.05f, 0.1f, 0.2f, 0.3f, 0.45f, 0.6f, 0.8f, 1] : [0.1f, 0.25f, 0.6f];
        if (isAlone) studio.Resize(480, 480);
        else studio.Resize(320, 280);
        foreach (string path in paths)
        {
            SetUp();
            Effect.Show(path, new(0, studio.Options.Lift, 0));
            float time = 0;
            foreach (float moment in shares.Select(share => share * (studio.Options.Seconds ?? 1)))
            {
                // Runs just the difference, as time goes on from the last shot: for 0.05 s and 0.1
                // s it runs 0.05 s twice. The caption below moves time on.
                studio.Run(moment - time);
                studio.Shoot($"{Path.GetFileName(path)}  {time = moment:0.0#} s");
            }
            studio.Clear();
        }
    }

    static void SetUp()
    {
        FigureSheets.AddGround(new(0.25f, 0.26f, 0.32f));
        var figure = Template.Build("models/hero/LingXiao")!;
        (figure.Position, figure.Angles) = (new(-2, 0, 1), new(0, 140, 0));
        var eye = new Node("Camera") { Position = new(0, 5, -9) };
        eye.LookAt(new(0, 1.3f, 0));
        eye.Add<Camera>(static camera =>
            (camera.FieldOfView, camera.Backdrop, camera.Background) = (40, Backdrop.Color, new(0.1f, 0.11f, 0.2f)));
        eye.Add<ScreenPass>();
    }
}
