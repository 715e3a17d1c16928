namespace Engine.Tests;

public sealed class HurriedFramesTests
{
    public sealed class Counter : Component
    {
        [NotASetting] public int Frames;
        protected override void OnFrame() => Frames++;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyBehindALoadingScreenFramesDontWaitForTheirPictures(bool isHurried)
    {
        const int Pictures = 5;
        int frames = DrawnFrames.Run(() =>
        {
            using var world = new World();
            new Node().Add<Camera>();
            new Node { Position = new(0, 0, 5) }.Add<MeshDrawer>(static box => box.Mesh = Shapes.Box(new(1)));
            var counter = new Node().Add<Counter>();
            var drawn = new HashSet<int>();
            void Note(Shader shader) => drawn.Add(counter.Frames);
            Window.Drew += Note;
            Window.IsHurried = isHurried;
            try { while (drawn.Count < Pictures) Window.PlayFrame(world); }
            finally
            {
                Window.IsHurried = false;
                Window.Drew -= Note;
            }
            return counter.Frames;
        });
        if (isHurried) Assert.True(frames > Pictures * 2, $"{frames} frames");
        else Assert.Equal(Pictures, frames);
    }
}
