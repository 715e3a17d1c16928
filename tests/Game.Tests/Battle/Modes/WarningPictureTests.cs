/*
 * Measures in drawn pictures whether the red edge of a warning circle can be told from the floor,
 * in one level for each scene of the normal campaign. The test sets up the level and a narrow
 * camera, and ContrastIn shoots each of five yards twice, without the warning and with it. Both
 * pictures must come from the same camera and the same moment, as they are compared pixel by
 * pixel. Yards below the wanted contrast are gathered, so that one run names them all.
 */
using System.Numerics;
using Engine.Tests;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

public sealed class WarningPictureTests
{
    const int Yards = 5, Points = 36;
    const float Width = 5, Lift = 0.12f, Enough = 1.7f;
    const float CloseUp = 12; // degrees, so that a small picture shows the edge and little else has to be drawn

    /// <summary>Where a warning's two outermost lines lie, as shares of its width.</summary>
    static readonly float[] edge = [0.476f, 0.496f];

    static Camera Camera => World.Current.Get<Drawing>().MainCamera!;

    /// <summary>Or one wouldn't know where to step.</summary>
    [Fact]
    public void TheEdgeOfAWarningStandsOutFromEveryFloor() => DrawnFrames.Run(static () =>
    {
        DrawnFrames.Resize(new(320, 180));
        using var stage = new SignedInStage(drawn: new World());
        var faint = new List<string>();
        var levels = Client.Campaign.GetAllChapters(CampaignType.Normal).SelectMany(static chapter => chapter.Campaigns.Values)
            .DistinctBy(static level => level.Data.SceneName);
        foreach (var level in levels.ToList())
        {
            Rehearse(level, TeamAtPace(20));
            Driver.HoldGame();
            // The camera's own script would move it away from the places that ContrastIn gives it.
            MoxCamera.Ins!.Enabled = false;
            Camera.FieldOfView = CloseUp;
            Camera.LayerMask &= ~LayerManager.CharacterLayer;
            for (int yard = 0; yard < Yards; yard++)
                if (ContrastIn(yard) is < Enough and var contrast) faint.Add($"{level.Data.SceneName}, yard {yard}: {contrast:0.00}");
        }
        Assert.Empty(faint);
        return true;
    });

    /// <summary>Between the edge and the same ground without it, at half of its points or more.</summary>
    static float ContrastIn(int yard)
    {
        var eye = MoxCamera.Ins!;
        var middle = eye.Node.Parent!.Find($"Yard{yard}")!.WorldPosition;
        eye.Node.WorldPosition = middle + new Vector3(0, eye.Height, eye.Distance);
        eye.Node.LookAt(middle);
        var bare = Shoot();
        var warning = Template.Build("parts/battle/CircleWarning")!.Get<RunePreWarnBase>()!;
        warning.Node.WorldPosition = middle;
        warning.red.Scale = new(Width, 1, Width);
        // With the white part shrunk to nothing, only the red one is measured.
        warning.white.Scale = default;
        var marked = Shoot();
        // Otherwise it would still lie there in the next yard's bare picture.
        warning.Node.Destroy();
        // One point for every ten degrees, each with the better of the two lines. Of 36 sorted
        // values the one at index 18 is taken, so 18 points reach it or more.
        return Enumerable.Range(0, Points).Select(point => edge.Max(share => ContrastAt(point * 360 / Points, share)))
            .Order().ElementAt(Points / 2);

        float ContrastAt(float degrees, float share)
        {
            // With a width of 5 the lines lie 0.476 * 5 = 2.38 and 2.48 from the middle.
            var seen = Camera.ToScreen(middle + Vector3.Transform(new(0, Lift, share * Width), Turn.About(Vector3.UnitY, degrees)));
            // Screen heights count from the bottom and the picture's rows from the top, so y is
            // turned over.
            var (x, y) = ((int)seen.X, marked.Height - 1 - (int)seen.Y);
            float one = Luminance(marked[x, y]) + 0.05f, other = Luminance(bare[x, y]) + 0.05f;
            return Math.Max(one, other) / Math.Min(one, other);
        }
    }

    static Shot Shoot()
    {
        // A step of no length brings the world up to date without letting time pass between the
        // two pictures.
        World.Current.Step(0);
        return DrawnFrames.Take(World.Current);
    }

    /// <summary>
    /// The weights add up to 1, so black gives 0 and white 1; the contrast then runs from 1 to 21.
    /// </summary>
    static float Luminance(Color color) => 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);
    static float Linear(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
}
