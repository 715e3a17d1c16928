/*
 * Checks the quads that Picture puts into a UiBatch: sliced frames, partial fills, masking, and
 * what happens when images are missing or replaced. The constructor writes a small sliced SVG into
 * a temporary folder and adds that folder to Resources, which is how "frame" is found; Dispose
 * removes it again. DrawQuads steps, draws and returns the corners in groups of four, and Area
 * turns them into a number that shows gaps, overlaps and cuts.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

public sealed class PictureTests : UiScene
{
    readonly UiBatch batch = new();
    readonly string folder = Directory.CreateTempSubdirectory("art").FullName;

    public PictureTests()
    {
        Directory.CreateDirectory($"{folder}/art");
        File.WriteAllText($"{folder}/art/frame.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" data-slice="10 12 10 8"><rect width="40" height="40"/></svg>""");
        Resources.AddFolder(folder);
    }

    public override void Dispose()
    {
        // The scene goes first, then the files it used. Resources are refreshed last, since an
        // earlier refresh would still find the folder.
        base.Dispose();
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    Picture MakePicture(float width, float height, Action<Picture> setup) => Make("Picture", 0, 0, width, height).Node.Add(setup);

    UiVertex[][] DrawQuads()
    {
        Step();
        Ui.Draw(batch);
        return [.. batch.Corners.ToArray().Chunk(4)];
    }

    static float Area(UiVertex[] q)
    {
        float sum = 0;
        // The shoelace formula, with its sign kept: a quad whose corners run the other way round
        // counts as negative, so a flipped one would spoil the sum.
        for (int i = 0; i < 4; i++) sum += q[i].Place.X * q[(i + 1) % 4].Place.Y - q[(i + 1) % 4].Place.X * q[i].Place.Y;
        return sum / 2;
    }

    [Theory]
    [InlineData(40, 40)]
    [InlineData(200, 61)]
    [InlineData(333, 250)]
    public void StretchedFramesKeepTheirCornersAndHaveNoGaps(float width, float height)
    {
        MakePicture(width, height, p => p.Path = "frame");
        var quads = DrawQuads();
        // Four corners, four edges and the middle, even at 40 by 40, where nothing is stretched.
        Assert.Equal(9, quads.Length);
        Assert.Equal(width * height, quads.Sum(Area), 0.5f);
        // Corners 0 and 2 lie diagonally opposite, so their difference is the size of the quad. It
        // stays as given in data-slice, however large the picture is.
        Assert.Equal(new Vector2(10, 8), quads[0][2].Place - quads[0][0].Place);
        Assert.Equal(new Vector2(10, 12), quads[8][2].Place - quads[8][0].Place);
        // Texels are fractions of an atlas page; multiplied by its size they must again be 10 by
        // 8, so the corner is drawn one to one. The sign is dropped, as the image may run the
        // other way in the atlas.
        var texels = Vector2.Abs(quads[0][2].Texel - quads[0][0].Texel) * new Vector2(Atlas.PageWidth, Atlas.PageHeight);
        Assert.Equal(0, Vector2.Distance(new(10, 8), texels), 0.01f);
    }

    [Fact]
    public void FillsInEveryWay()
    {
        foreach (var way in Enum.GetValues<FillWay>())
            foreach (float part in new[] { 0, 0.25f, 0.5f, 0.75f, 1 })
            {
                var picture = MakePicture(100, 100, p => (p.Filled, p.FillWay, p.Color) = (part, way, Color.White));
                Assert.Equal(part * 10000, DrawQuads().Sum(Area), 1f);
                // Each picture is removed before the next, or its area would be added to the
                // following sum.
                picture.Node.Destroy();
            }
        MakePicture(100, 100, p => (p.Filled, p.FillWay, p.FillStart) = (0.25f, FillWay.Clockwise, 90));
        Assert.All(DrawQuads().SelectMany(q => q), c => Assert.True(c.Place.X >= 639.9f && c.Place.Y <= 360.1f)); // the lower right quarter
    }

    /// <summary>
    /// The mask reaches from 590 to 690 and the picture's middle lies on its right edge, so half of
    /// the picture, 5000, is left. Turned by 45 degrees its tips reach 70.7 up and down but the
    /// mask only 50, which takes off two triangles with legs of 20.7, about 429 together.
    /// </summary>
    [Theory]
    [InlineData(0, 5000)]
    [InlineData(45, 4571)] // its upper and lower corners are cut off, too
    public void WhatAMaskLeavesOutIsCutOff(float turn, float left)
    {
        var mask = Make("Mask", 0, 0, 100, 100);
        mask.Node.Add<Mask>();
        var rect = Make("Picture", 50, 0, 100, 100, mask.Node);
        rect.Node.Angles = new(0, 0, turn);
        rect.Node.Add<Picture>(p => p.Image = PixelImage.FromPixels(new byte[16], 2, 2));
        var quads = DrawQuads();
        Assert.All(quads.SelectMany(q => q), c => Assert.InRange(c.Place.X, 589.99f, 690.01f));
        Assert.Equal(left, quads.Sum(Area), 1f);
        // The image is cut along with the quad: the 50 units that remain show 50 texels, not the
        // whole picture squeezed into them.
        if (turn == 0) Assert.Equal(50f / Atlas.PageWidth, quads[0][1].Texel.X - quads[0][0].Texel.X, 1e-6f);
    }

    [Fact]
    [Logs("no-such.svg")]
    public void AMissingPictureIsToldByContentFilesAndShowsNothing()
    {
        // A wrong name in content throws when it is read, whereas the same name set by code, as
        // below, is only logged and draws nothing.
        Assert.Throws<FormatException>(() => ValueReader.Read("no-such", typeof(ImagePath)));
        Assert.Equal("frame", ValueReader.Read("frame", typeof(ImagePath))?.ToString());
        MakePicture(10, 10, p => p.Path = "no-such");
        Assert.Empty(DrawQuads());
        Assert.Null(PixelImage.FromFile("no picture"u8));
    }

    [Fact]
    public void APictureGivenByCodeComesBackAfterAnotherTookItsPlace()
    {
        var photo = PixelImage.FromPixels(new byte[16], 2, 2);
        var picture = MakePicture(10, 10, p => p.Image = photo);
        picture.Instead = "frame";
        Assert.Equal(new Vector2(40), picture.PreferredSize);
        // The image set before was kept underneath, and emptying Instead shows the very same
        // object again. Setting Path, in contrast, replaces it.
        picture.Instead = default;
        Assert.Same(photo, picture.Image);
        picture.Path = "frame";
        Assert.Equal(new Vector2(40), picture.PreferredSize);
    }

    [Fact]
    public void ASteadyScreenAllocatesNothing()
    {
        var list = Make("List", 0, 0, 100, 100).Node;
        for (int i = 0; i < 50; i++)
        {
            Make("Row", i * 10 - 250, 0, 100, 60, list).Node.Add<Picture>(p => p.Path = "frame");
            Make("Text", i * 10 - 250, 0, 100, 60, list).Node.Add<Label>(l => (l.Text, l.OutlineWidth) = ($"第{i}行", 1));
        }
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // Uneven steps move everything in each frame, so the test covers a scrolling list
                // and not just a picture at rest.
                list.Position += new Vector3(0.3f, 1.7f, 0);
                World.Step(1 / 60f);
                Ui.Draw(batch);
            }
        }
        // The first frames may still allocate, for instance while the atlas fills; only the 50
        // after them are counted.
        Frames(70);
        Assert.Equal(0, Allocations.Of(() => Frames(50)));
    }
}
