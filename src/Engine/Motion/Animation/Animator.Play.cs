/*
 * Plays an animator's states on the bones of its figure. Reading Bound prepares the arrays from
 * the moves or the single clip and enters state 0; the methods that step, follow ways or show a
 * pose index those arrays, so it must have been true before them. Advance runs the time on and
 * makes the clip's calls, FollowWays picks the next state from the values that Set has stored, and
 * ShowPose writes the pose to the bones.
 */
using System.Numerics;

namespace Engine;

public sealed partial class Animator
{
    static readonly MoveState[] noStates = [];

    object? bound; // the moves or the clip for which all below holds
    MoveState[] states = noStates;
    MoveWay[] fromAny = [];
    ClipInUse?[] clips = [];
    int[] values = [];
    bool[] isTrigger = [];
    Node?[] bones = [];
    BonePose[] left = []; // the pose that a cross-fade comes from
    readonly List<Node> switched = []; // those that the clip has shown or hidden
    ClipInUse? playing;
    int state, rounds, entries;
    /// <summary>
    /// entries goes up with each Enter, which shows a running loop that the state was changed under
    /// it. calledUntil is the time up to which the clip's calls are made.
    /// </summary>
    float time, calledUntil, fade, faded;

    /// <summary>A clip together with what this figure needs to play it.</summary>
    sealed class ClipInUse(Clip given, Clip clip, Animator owner)
    {
        public readonly Clip Given = given, Clip = clip; // the second fits the figure's stance
        public readonly NamedCall[] Calls = [.. clip.Events.Select(its => new NamedCall(owner, its.Call))];
        public int[] Parts = []; // for each of the skeleton's parts, its place in the clip
    }

    bool Bound
    {
        get
        {
            if (bound is not null) return true;
            var moves = Moves ?? (Clip is null ? null : Moves.Of(Clip));
            if (moves is null || Node is null) return false;
            bound = moves;
            Skeleton ??= new();
            states = moves.States;
            fromAny = moves.FromAny;
            playing = null;
            values = new int[moves.Values.Length];
            isTrigger = new bool[moves.Values.Length];
            clips = new ClipInUse?[moves.Clips.Length];
            for (int i = 0; i < clips.Length; i++) if (moves.Clips[i].Clip is { } clip) clips[i] = Bind(clip);
            Enter(0, 0, 0);
            return true;
        }
    }

    ClipInUse Bind(Clip clip, Clip? fitted = null)
    {
        Skeleton!.Include(fitted ?? clip, Node);
        if (bones.Length != Skeleton.Names.Count)
        {
            bones = [.. Skeleton.Names.Select(Node.Find)];
            Array.Resize(ref left, bones.Length);
            // The new places in left hold no pose yet, so nothing can fade from them; 0 makes
            // ShowPose take the clip's pose at once. Enter must set fade before it calls Fit, or
            // this would be undone.
            fade = 0;
        }
        return new(clip, fitted ?? clip, this);
    }

    /// <summary>Shared clips are fitted to the figure's stance when they are first played.</summary>
    ClipInUse? Fit(ClipInUse? its)
    {
        if (its is null || Moves is null) return its;
        var fitted = Moves.Fit(its.Given);
        return fitted == its.Clip ? its : Bind(its.Given, fitted);
    }

    void Enter(int to, float fadeSeconds, float from)
    {
        RestoreSwitches();
        if (fadeSeconds > 0) for (int i = 0; i < bones.Length; i++)
            if (bones[i] is { } bone) left[i] = new(bone.Position, bone.Rotation, bone.Scale);
        fade = fadeSeconds;
        faded = 0;
        state = to;
        playing = clips[states[to].Clip] = Fit(clips[states[to].Clip]);
        time = from * (playing?.Clip.Length ?? 0);
        rounds = 0;
        // CallUntil leaves out its start: from -1 a call at 0 is still made, while a start amid
        // the clip passes over all up to that time.
        calledUntil = time > 0 ? time : -1;
        entries++;
    }

    void Advance(float seconds)
    {
        if (playing is not { } its) return;
        float length = its.Clip.Length;
        bool loops = states[state].Loops ?? its.Clip.Loops;
        time += seconds;
        // With a length of 1, a loop that gets from 0.9 to 1.2 makes the calls up to 1, goes back
        // to 0.2 and makes those from 0 to 0.2. A long step may go round several times.
        while (true)
        {
            int entry = entries;
            CallUntil(its, Math.Min(time, length));
            if (entry != entries) return; // what was called has led to another state
            if (time < length) return;
            if (!loops)
            {
                time = length;
                return;
            }
            time -= length;
            calledUntil = -1;
            rounds++;
        }
    }

    /// <summary>The first way that is open counts, those from everywhere before the state's own.</summary>
    void FollowWays()
    {
        var from = states[state];
        // A final state is left here only by its own ways. In others, an open way to the state
        // that already plays ends the search all the same, so the state's own ways aren't tried.
        if (!from.Final)
            foreach (var way in fromAny)
                if (IsOpen(way, out bool triggered))
                {
                    if (way.To != state || triggered) Follow(way); // only a trigger starts the same state over
                    return;
                }
        foreach (var way in from.Ways) if (IsOpen(way, out _))
        {
            Follow(way);
            return;
        }
    }

    bool IsOpen(MoveWay way, out bool triggered)
    {
        triggered = false;
        if (way.AtEnd && NormalizedTime < 1) return false;
        foreach (var (value, wanted, differs) in way.Conditions)
        {
            // Equality fails where the condition wants a difference, and the other way round: 2
            // against a wanted 2 passes with differs false and fails with it true.
            if (values[value] == wanted == differs) return false;
            triggered |= isTrigger[value];
        }
        return true;
    }

    void Follow(MoveWay way)
    {
        // A trigger is spent by the way that used it; others that are set stay so.
        foreach (var condition in way.Conditions) if (isTrigger[condition.Value]) values[condition.Value] = 0;
        Enter(way.To, way.Fade, 0);
    }

    void ShowPose(float seconds)
    {
        faded += seconds;
        // A fade of 0 gives 1 without a division. The next line then eases both ends: 0.25 becomes
        // 0.156.
        float blend = faded >= fade ? 1 : faded / fade;
        blend *= blend * (3 - 2 * blend);
        ReadOnlySpan<BonePose> rest = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Skeleton!.Rest);
        ClipFrames.Moment moment = default;
        int[]? parts = null;
        if (playing is not null)
        {
            moment = playing.Clip.At(time);
            if (playing.Parts.Length != rest.Length) playing.Parts = Skeleton.PartsOf(playing.Clip);
            parts = playing.Parts;
        }
        for (int i = 0; i < bones.Length; i++)
        {
            if (bones[i] is not { } bone) continue;
            var (position, turn, size) = rest[i];
            int part = parts is null ? -1 : parts[i];
            if (part >= 0) moment.Move(part, ref position, ref turn, ref size);
            if (blend < 1)
            {
                ref readonly var from = ref left[i];
                position = Exact.Lerp(from.Position, position, blend);
                turn = Quaternion.Slerp(from.Turn, turn, blend);
                size = Exact.Lerp(from.Size, size, blend);
            }
            bone.SetPose(position, turn, size);
        }
    }

    /// <summary>Does what the clip has to call and to switch up to a time.</summary>
    void CallUntil(ClipInUse its, float until)
    {
        float from = calledUntil;
        // Noted before anything is called, for a call may enter another state, and the value that
        // Enter sets then mustn't be overwritten.
        calledUntil = until;
        foreach (var (at, part, on) in its.Clip.Switches)
            if (at > from && at <= until && Node.Find(part) is { } node && node.Active != on)
            {
                node.Active = on;
                // The list holds the nodes that differ from how the clip found them: a second
                // switch takes one out again, so RestoreSwitches has only to flip what is left.
                if (!switched.Remove(node)) switched.Add(node);
            }
        int entry = entries;
        // The switches are all done before the first call. Once a call enters another state, the
        // rest of this clip's calls are dropped.
        for (int i = 0; i < its.Calls.Length && entry == entries; i++)
        {
            var (at, call) = its.Clip.Events[i];
            if (at <= from || at > until) continue;
            try { its.Calls[i].Find(mustExist: false)?.Call(); } // figures that share a clip needn't all answer all its calls
            catch (Exception fault)
            {
                Log.Exception($"[Animation] {call}, called by the clip {its.Clip.Name} of {Node.Path}, failed", fault);
            }
        }
    }

    /// <summary>Whatever a clip shows or hides is back as it was when the clip is left.</summary>
    void RestoreSwitches()
    {
        while (switched.Count > 0)
        {
            var node = switched[^1];
            switched.RemoveAt(switched.Count - 1);
            node.Active = !node.Active;
        }
    }

    void Set(string name, int value, bool trigger)
    {
        int number = ValueNumber(name);
        if (number < 0) return; // not every figure has a move for every value
        values[number] = value;
        isTrigger[number] = trigger;
    }

    /// <summary>
    /// A name that the moves don't have gives -1 too, which Set passes over. The cast holds because
    /// Bound stores a Moves even for a single clip.
    /// </summary>
    int ValueNumber(string name) => Bound ? Array.IndexOf(((Moves)bound!).Values, name) : -1;

    int StateNumber(string name)
    {
        if (!Bound) return -1;
        for (int i = 0; i < states.Length; i++) if (states[i].Name == name) return i;
        Log.Error($"[Animation] {Node.Path} has no state \"{name}\"");
        return -1;
    }

    int ClipNumber(string name)
    {
        if (!Bound) return -1;
        var names = ((Moves)bound!).Clips;
        for (int i = 0; i < names.Length; i++) if (names[i].Name == name) return i;
        return -1;
    }
}
