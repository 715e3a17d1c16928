/*
 * Checks how many frames a world plays for each picture drawn: one normally, more while
 * Window.IsHurried is set. Both tests let CountFrames play a small world on DrawnFrames until five
 * different frames have been drawn.
 */
using System.Diagnostics;

namespace Engine.Tests;

public sealed class HurriedFramesTests
{
    const int Pictures = 5;

    public sealed class Counter : Component
    {
        [NotASetting] public int Frames;
        protected override void OnFrame() => Frames++;
    }

    [Fact]
    public void EachFrameWaitsForItsPicture() => Assert.Equal(Pictures, DrawnFrames.Run(CountFrames));

    [Fact]
    public void BehindALoadingScreenFramesGoOnBetweenPictures()
    {
        const double PatienceSeconds = 30; // while others keep the processor busy, a frame may take until the next picture is due
        int frames = DrawnFrames.Run(static () =>
        {
            // A static switch, so the finally below must put it back or later tests would run
            // hurried too.
            Window.IsHurried = true;
            try
            {
                int frames;
                var watch = Stopwatch.StartNew();
                // Each round plays a new world; one with more than 10 frames for its 5 pictures is
                // enough.
                do frames = CountFrames();
                while (frames <= Pictures * 2 && watch.Elapsed.TotalSeconds < PatienceSeconds);
                return frames;
            }
            finally { Window.IsHurried = false; }
        });
        Assert.True(frames > Pictures * 2, $"{frames} frames");
    }

    /// <summary>Gives how many frames a world has played by the time that some have been drawn.</summary>
    static int CountFrames()
    {
        using var world = new World();
        new Node().Add<Camera>();
        new Node { Position = new(0, 0, 5) }.Add<MeshDrawer>(static box => box.Mesh = Shapes.Box(new(1)));
        var counter = new Node().Add<Counter>();
        // A set, so that several draws within one frame count once.
        var drawn = new HashSet<int>();
        void Note(Shader shader) => drawn.Add(counter.Frames);
        Window.Drew += Note;
        try { while (drawn.Count < Pictures) Window.PlayFrame(world); }
        finally { Window.Drew -= Note; }
        return counter.Frames;
    }
}
