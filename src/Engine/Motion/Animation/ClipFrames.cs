using System.Numerics;

namespace Engine;

/// <summary>
/// The poses of a clip's parts, sixty in a second. Most parts only turn, so places and sizes are kept for the others alone: all clips take
/// 12 MB so, and would take 21 otherwise.
/// </summary>
sealed class ClipFrames
{
    const float PerSecond = 60;

    readonly int last, parts, shifting;
    readonly int[] columns; // for each part its column among the shifts, or -1
    readonly Quaternion[] turns; // a row for each frame
    readonly Shift[] shifts; // likewise

    /// <param name="shifts">For each part whether it does more than turn.</param>
    /// <param name="pose">Tells any part's pose at any time.</param>
    public ClipFrames(float length, bool[] shifts, Func<int, float, BonePose> pose)
    {
        last = Math.Max(1, (int)MathF.Ceiling(length * PerSecond));
        parts = shifts.Length;
        int column = 0;
        columns = Array.ConvertAll(shifts, does => does ? column++ : -1);
        shifting = column;
        turns = new Quaternion[(last + 1) * parts];
        this.shifts = new Shift[(last + 1) * shifting];
        for (int frame = 0; frame <= last; frame++)
            for (int part = 0; part < parts; part++) Keep(frame, part, pose(part, length * frame / last));
    }

    /// <summary>The moment at a share of the clip's length.</summary>
    public Moment At(float share)
    {
        float at = Math.Clamp(share, 0, 1) * last;
        int frame = Math.Min((int)at, last - 1);
        return new(this, frame, at - frame);
    }

    void Keep(int frame, int part, BonePose pose)
    {
        int at = frame * parts + part;
        // Neighbors lie on the same side, so that a plain mix between them goes the short way.
        turns[at] = frame > 0 && Quaternion.Dot(pose.Turn, turns[at - parts]) < 0 ? -pose.Turn : pose.Turn;
        int column = columns[part];
        if (column >= 0) shifts[frame * shifting + column] = new(pose.Position, pose.Size);
    }

    readonly record struct Shift(Vector3 Position, Vector3 Size);

    /// <summary>A moment between two frames.</summary>
    public readonly ref struct Moment(ClipFrames frames, int frame, float between)
    {
        readonly ReadOnlySpan<int> columns = frames.columns;
        readonly ReadOnlySpan<Quaternion> turns = frames.turns.AsSpan(frame * frames.parts, 2 * frames.parts);
        readonly ReadOnlySpan<Shift> shifts = frames.shifts.AsSpan(frame * frames.shifting, 2 * frames.shifting);

        /// <summary>Has a part depart from its rest as it does at this moment.</summary>
        public void Move(int part, ref Vector3 position, ref Quaternion turn, ref Vector3 size)
        {
            var from = turns[part];
            turn *= Quaternion.Normalize(from + (turns[part + columns.Length] - from) * between);
            int column = columns[part];
            if (column < 0) return;
            ref readonly var before = ref shifts[column];
            ref readonly var after = ref shifts[column + shifts.Length / 2];
            position += Exact.Lerp(before.Position, after.Position, between);
            size *= Exact.Lerp(before.Size, after.Size, between);
        }
    }
}
