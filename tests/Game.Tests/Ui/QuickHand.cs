using System.Numerics;
using Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>Does things faster than frames pass; each frame hears what belongs to it, as from the window.</summary>
sealed class QuickHand(Action<float> run)
{
    readonly InputQueue queue = new(new FrameClock());

    public void Do(Stroke stroke) => queue.Add(stroke);
    public void Do(Touch touch) => queue.Add(touch);

    public void Click(Vector2 place)
    {
        foreach (bool isDown in new[] { true, false }) queue.Add(new Touch(place, PointerButton.Left, isDown));
    }

    public void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false }) queue.Add(new Stroke(key, isDown));
    }

    public void Play(int frames, float length = 1 / 60f)
    {
        for (; frames > 0; frames--)
        {
            queue.Feed(World.Current.Get<Input>());
            run(length);
        }
    }
}
