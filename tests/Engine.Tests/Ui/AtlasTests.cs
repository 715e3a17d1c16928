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
        for (int i = 0; atlas.Version == 0; i++)
        {
            batch.Begin(100, 100);
            atlas.MarkUsed(kept.Page);
            living.Add(atlas.Find(source, new(random.Next(4, 300), random.Next(4, 300), i)));
        }
        Assert.Equal(Atlas.MostPages, atlas.PageCount);
        Assert.Equal(kept, atlas.Find(source, new(200, 200, -1)));

        float area = living.Sum(r => r.Place.Size.X * r.Place.Size.Y);
        Assert.InRange(area / (Atlas.MostPages * Atlas.PageSize * Atlas.PageSize), 0.6f, 1);
        living.RemoveAt(living.Count - 1); // it lies where others were
        for (int a = 0; a < living.Count; a++)
            for (int b = 0; b < a; b++)
                Assert.False(living[a].Page == living[b].Page && Touch(living[a].Texels, living[b].Texels));
    }

    [Fact]
    public void WhatIsSeenTogetherFindsRoomHoweverScatteredItLay()
    {
        const int onAPage = 4, Large = 1000;
        var batch = new UiBatch();
        int before = ShowAll(Enumerable.Range(0, onAPage * Atlas.MostPages));
        int[] seen = [.. Enumerable.Range(0, Atlas.MostPages).SelectMany(static page => new[] { page * onAPage, page * onAPage + 1 }),
            100, 101, 102, 103, 104, 105];
        for (int frame = 0; frame < 3; frame++) ShowAll(seen);
        int settled = ShowAll(seen);
        Assert.NotEqual(before, settled);
        Assert.Equal(settled, ShowAll(seen));

        int ShowAll(IEnumerable<int> pictures)
        {
            batch.Begin(100, 100);
            foreach (int picture in pictures) batch.Atlas.Find(source, new(Large, Large, picture));
            return batch.Atlas.Version;
        }
    }

    static bool Touch(Bounds a, Bounds b) => a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Max.Y < b.Min.Y && b.Max.Y < a.Min.Y;
}
