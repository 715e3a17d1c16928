using System.Numerics;

namespace Engine;

enum Channel { Turn, Move, Size }

/// <summary>The written keys of one part of a clip, and the way between them.</summary>
sealed class PartKeys
{
    readonly SortedList<float, (Vector3 Value, Easing? Ease)>[] channels = [[], [], []];
    readonly Curve[]?[] curves = new Curve[]?[3];

    /// <summary>Whether the part does more than turn.</summary>
    public bool Shifts => channels[(int)Channel.Move].Count > 0 || channels[(int)Channel.Size].Count > 0;

    public void Set(Channel channel, float time, Vector3 value, Easing? ease) => channels[(int)channel][time] = (value, ease);

    public IEnumerable<(Channel Channel, float Time, Vector3 Value, Easing? Ease)> All()
    {
        for (int i = 0; i < 3; i++) foreach (var (time, (value, ease)) in channels[i]) yield return ((Channel)i, time, value, ease);
    }

    /// <summary>Adds what is written at a time to a pose.</summary>
    public void PoseAt(float time, string part, Dictionary<(string, Channel), Vector3> pose)
    {
        for (int i = 0; i < 3; i++) if (channels[i].TryGetValue(time, out var key)) pose[(part, (Channel)i)] = key.Value;
    }

    /// <summary>
    /// Fits in a pose that was taken over from another clip. What that doesn't move is at rest then, and a turn is written so that the way
    /// from its neighbor is short: any turn can be written in several ways, and parts move from number to number.
    /// </summary>
    public void Join(float time)
    {
        for (int i = 0; i < 3; i++)
            if (channels[i].Count > 0) channels[i].TryAdd(time, ((Channel)i == Channel.Size ? Vector3.One : Vector3.Zero, null));
        var turns = channels[(int)Channel.Turn];
        if (turns.Count < 2) return;
        int at = turns.IndexOfKey(time);
        var (value, ease) = turns.GetValueAtIndex(at);
        turns[time] = (Engine.Turn.Nearest(value, turns.GetValueAtIndex(at > 0 ? at - 1 : 1).Value), ease);
    }

    /// <summary>
    /// The same with the way between the keys, which tells any pose, once all are there. With a period, the last leads smoothly on to the
    /// first.
    /// </summary>
    public PartKeys Joined(float period)
    {
        var joined = new PartKeys();
        for (int i = 0; i < 3; i++)
        {
            if (channels[i].Count == 0) continue;
            var keys = joined.channels[i] = new(channels[i]);
            if (period > 0)
            {
                keys.Remove(period);
                foreach (var (time, key) in keys.ToArray())
                {
                    keys[time - period] = key;
                    keys[time + period] = key;
                }
            }
            joined.curves[i] = [Join(keys, static v => v.X), Join(keys, static v => v.Y), Join(keys, static v => v.Z)];
        }
        return joined;
    }

    /// <summary>Its pose at a time; only for joined keys.</summary>
    public BonePose At(float time) => new(
        At(Channel.Move, time, Vector3.Zero), Engine.Turn.FromAngles(At(Channel.Turn, time, Vector3.Zero)), At(Channel.Size, time,
            Vector3.One));

    Vector3 At(Channel channel, float time, Vector3 rest)
    {
        if (curves[(int)channel] is not { } curve) return rest;
        var keys = channels[(int)channel];
        int next = 0;
        while (next < keys.Count && keys.GetKeyAtIndex(next) <= time) next++;
        if (next == 0 || next == keys.Count || keys.GetValueAtIndex(next).Ease is not { } ease)
            return new(curve[0].Evaluate(time), curve[1].Evaluate(time), curve[2].Evaluate(time));
        float from = keys.GetKeyAtIndex(next - 1), to = keys.GetKeyAtIndex(next);
        return Exact.Lerp(keys.GetValueAtIndex(next - 1).Value, keys.GetValueAtIndex(next).Value, ease.At((time - from) / (to - from)));
    }

    static Curve Join(SortedList<float, (Vector3 Value, Easing? Ease)> keys, Func<Vector3, float> part) =>
        new([.. keys.Select(key => new CurveKey(key.Key, part(key.Value.Value)))]);
}
