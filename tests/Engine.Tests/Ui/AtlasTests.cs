/*
 * Tests how the atlas gives out room on its pages, when it empties a page and what it keeps. Block
 * has a size but paints nothing, since only the places matter. Each UiBatch.Begin starts a new
 * frame, by which the atlas tells what was used lately, and a changed Version shows that a page
 * was emptied. The third number of a form only makes forms of one size differ.
 */
using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class AtlasTests
{
    sealed class Block : AtlasSource
    {
        protected override SKRectI Extent(AtlasForm form) => new(0, 0, form.Width, form.Height);
        protected override void Paint(SKBitmap pixels, AtlasForm form, SKPointI origin) { }
    }

    readonly Block source = new();

    [Fact]
    public void PagesFillWithoutOverlapAndTheOneUnusedForLongestIsEmptied()
    {
        var batch = new UiBatch();
        var atlas = batch.Atlas;
        var random = new Random(Luck.Of(7));
        batch.Begin(100, 100);
        var kept = atlas.Find(source, new(200, 200, -1));
        var living = new List<AtlasRegion> { kept };
        // Goes on until the first page is emptied. Marking the page of the first region in each
        // frame keeps it from being the one unused for longest.
        for (int i = 0; atlas.Version == 0; i++)
        {
            batch.Begin(100, 100);
            atlas.MarkUsed(kept.Page);
            living.Add(atlas.Find(source, new(random.Next(4, 150), random.Next(4, 150), i)));
        }
        Assert.Equal(Atlas.UsualPages, atlas.PageCount);
        Assert.Equal(kept, atlas.Find(source, new(200, 200, -1)));

        float area = living.Sum(r => r.Place.Size.X * r.Place.Size.Y);
        // At least three quarters of the room must have been filled before anything was thrown
        // out.
        Assert.InRange(area / (Atlas.UsualPages * Atlas.PageWidth * Atlas.PageHeight), 0.75f, 1);
        living.RemoveAt(living.Count - 1); // it lies where others were
        for (int a = 0; a < living.Count; a++)
            for (int b = 0; b < a; b++)
                Assert.False(living[a].Page == living[b].Page && Touch(living[a].Texels, living[b].Texels));
    }

    [Theory, InlineData(8), InlineData(24)]
    public void WhatIsSeenTogetherFindsRoomHoweverScatteredItLayAndHoweverMuchItIs(int more)
    {
        const int onAPage = 12, Side = 408;
        var batch = new UiBatch();
        int before = ShowAll(Enumerable.Range(0, onAPage * Atlas.UsualPages));
        // Four pictures each from the first two dozens, and new ones. With 8 more there are 16,
        // which need two pages at twelve to a page; with 24 more there are 32, which need three.
        int[] seen = [0, 1, 2, 3, onAPage, onAPage + 1, onAPage + 2, onAPage + 3, .. Enumerable.Range(100, more)];
        for (int frame = 0; frame < 3; frame++) ShowAll(seen);
        // Three frames are given for moving together. After that, showing the same pictures must
        // not empty a page again.
        int settled = ShowAll(seen);
        Assert.NotEqual(before, settled);
        Assert.Equal(settled, ShowAll(seen));

        int ShowAll(IEnumerable<int> pictures)
        {
            batch.Begin(100, 100);
            foreach (int picture in pictures) batch.Atlas.Find(source, new(Side, Side, picture));
            return batch.Atlas.Version;
        }
    }

    [Fact]
    public void BackdropsLeaveTheRestInItsPlaceAndDontGather()
    {
        var batch = new UiBatch();
        batch.Begin(100, 100);
        var icon = batch.Atlas.Find(source, new(50, 50));
        for (int screen = 0; screen < 40; screen++)
        {
            batch.Begin(100, 100);
            var backdrop = batch.Atlas.Find(source, new(1280, 720, screen));
            Assert.NotEqual(icon.Page, backdrop.Page);
            Assert.InRange(batch.Atlas.PageCount, 1, 8);
        }
        // The icon wasn't asked for during forty frames and must still lie where it was.
        Assert.Equal(icon, batch.Atlas.Find(source, new(50, 50)));
        Assert.InRange(batch.Atlas.Count, 2, 8);
    }

    /// <summary>
    /// The vertical comparison takes Min.Y as the larger number: Y from 10 down to 0 touches Y from
    /// 15 down to 5. Regions that only share an edge don't touch.
    /// </summary>
    static bool Touch(Bounds a, Bounds b) => a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Max.Y < b.Min.Y && b.Max.Y < a.Min.Y;
}
