namespace Engine;

/// <summary>
/// Moves the named parts below its node: by the states of its moves, or by a single clip.
/// Values such as "run" lead from state to state; <see cref="Play"/> and <see cref="CrossFade"/> go there at once.
/// </summary>
public sealed partial class Animator : Component
{
    /// <summary>The states it can be in.</summary>
    public Moves? Moves { get; set { field = value; bound = null; } }

    /// <summary>The clip it plays if it has no moves.</summary>
    public Clip? Clip { get; set { field = value; bound = null; } }

    /// <summary>How fast it plays: 1 as usual, 0 stopped.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether it goes on while the game is slowed or stopped.</summary>
    public bool RealTime { get; set; }

    /// <summary>The parts it moves and their rest, found by itself.</summary>
    public Skeleton? Skeleton { get; set; }

    /// <summary>The name of the state it is in.</summary>
    public string State => Bound ? states[state].Name : "";

    /// <summary>The clip that plays now.</summary>
    public Clip? PlayingClip => Bound ? playing?.Given : null;

    /// <summary>How far the clip has come: 0 at its start, 1 at its end, and on from 1 while it repeats.</summary>
    public float NormalizedTime => playing is null ? 1 : rounds + time / playing.Clip.Length;

    /// <summary>The length in seconds of the clip that plays now.</summary>
    public float Length => PlayingClip?.Length ?? 0;

    /// <summary>Counts up whenever a state is entered, so that one playing of a clip can be told from the next.</summary>
    public int Entries => entries;

    /// <summary>The clip under a name, or null.</summary>
    public Clip? ClipOf(string name)
    {
        int number = ClipNumber(name);
        return number >= 0 ? clips[number]?.Given : null;
    }

    /// <summary>The length in seconds of the clip under a name, 0 if it has none.</summary>
    public float ClipLength(string name) => ClipOf(name)?.Length ?? 0;

    /// <summary>Puts another clip under a name, for this figure alone.</summary>
    public void Replace(string name, Clip? clip)
    {
        int number = ClipNumber(name);
        if (number < 0) return; // figures may be given clips for moves that they don't have
        clips[number] = clip is null ? null : Bind(clip);
        if (states[state].Clip == number) Enter(state, 0, 0);
    }

    /// <summary>Goes to a state at once, to its start or to another part of it (0 to 1).</summary>
    public void Play(string state, float from = 0)
    {
        int number = StateNumber(state);
        if (number >= 0) Enter(number, 0, from);
    }

    /// <summary>Passes into a state over some seconds; one that plays already starts over.</summary>
    public void CrossFade(string state, float seconds)
    {
        int number = StateNumber(state);
        if (number >= 0) Enter(number, seconds, 0);
    }

    /// <summary>Sets a yes-or-no value, which may lead to another state.</summary>
    public void SetBool(string name, bool value) => SetInt(name, value ? 1 : 0);

    /// <summary>Reads a yes-or-no value.</summary>
    public bool GetBool(string name) => GetInt(name) != 0;

    /// <summary>Sets a number, which may lead to another state.</summary>
    public void SetInt(string name, int value) => Set(name, value, false);

    /// <summary>Reads a number.</summary>
    public int GetInt(string name)
    {
        int number = ValueNumber(name);
        return number >= 0 ? values[number] : 0;
    }

    /// <summary>Sets a value that goes out again as soon as it has led to another state.</summary>
    public void SetTrigger(string name) => Set(name, 1, true);

    /// <summary>Takes back a trigger that has led nowhere yet.</summary>
    public void ResetTrigger(string name) => Set(name, 0, true);

    /// <summary>Lets time pass for this figure alone; 0 shows its present pose at once.</summary>
    public void Step(float seconds)
    {
        if (!Bound) return;
        Advance(seconds * Speed * states[state].Speed);
        FollowWays();
        ShowPose(seconds);
    }

    protected internal override void OnEnable() => World.Get<Animation>().Add(this);

    protected internal override void OnDisable() => World.Get<Animation>().Remove(this);
}
