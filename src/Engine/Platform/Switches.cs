namespace Engine;

/// <summary>A row of keys or buttons: which are down, and which went down or up since the last frame, however briefly.</summary>
sealed class Switches(int count)
{
    [Flags] enum State : byte { Down = 1, Pressed = 2, Released = 4 }

    readonly State[] next = new State[count], now = new State[count];
    bool changed;

    public void Set(int index, bool down)
    {
        if ((uint)index >= (uint)next.Length || ((next[index] & State.Down) != 0) == down) return;
        next[index] = next[index] & ~State.Down | (down ? State.Down | State.Pressed : State.Released);
        changed = true;
    }

    public void ReleaseAll()
    {
        for (int i = 0; i < next.Length; i++) Set(i, false);
    }

    /// <summary>Makes what came in since the last frame the state of this one.</summary>
    public void TakeFrame()
    {
        if (!changed) return;
        changed = false;
        for (int i = 0; i < next.Length; i++)
        {
            now[i] = next[i];
            next[i] &= State.Down;
            changed |= now[i] != next[i]; // a press is over in the next frame
        }
    }

    public bool IsDown(int index) => Is(index, State.Down);
    public bool WasPressed(int index) => Is(index, State.Pressed);
    public bool WasReleased(int index) => Is(index, State.Released);

    bool Is(int index, State state) => (uint)index < (uint)now.Length && (now[index] & state) != 0;
}
