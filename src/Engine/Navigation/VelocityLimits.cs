/*
 * Picks the velocity nearest to a wanted one among those that a set of lines and a greatest length
 * leave. Callers empty the set with Clear, fill it with Add, then ask Allow or Nearest. Nearest
 * has Solve take the lines in order; where that gives up, Relax goes on from the failed line with
 * the result so far. Directions must have length 1, so that Cross measures distances from a line.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Lines in the plane of velocities, each allowing only what lies on its left, and the best choice among what they leave.
/// </summary>
sealed class VelocityLimits(int capacity)
{
    /// <summary>
    /// Both have room for capacity lines, and an Add beyond that throws; only the first count of
    /// lines are in force.
    /// </summary>
    readonly (Vector2 Point, Vector2 Direction)[] lines = new (Vector2, Vector2)[capacity], mixed = new (Vector2, Vector2)[capacity];
    int count;

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public void Clear() => count = 0;

    public void Add(Vector2 point, Vector2 direction) => lines[count++] = (point, direction);

    /// <summary>Whether no line forbids a velocity.</summary>
    public bool Allow(Vector2 velocity)
    {
        for (int i = 0; i < count; i++) if (Cross(lines[i].Direction, lines[i].Point - velocity) > 0) return false;
        return true;
    }

    /// <summary>The allowed velocity nearest to the wanted one; if nothing is allowed, the one that offends least.</summary>
    public Vector2 Nearest(Vector2 wanted, float most)
    {
        var result = wanted;
        int failed = Solve(lines, count, most, wanted, false, ref result);
        if (failed < count) Relax(failed, most, ref result);
        return result;
    }

    /// <summary>Meets one line after the other; tells at which it became impossible.</summary>
    static int Solve((Vector2 Point, Vector2 Direction)[] lines, int count, float most, Vector2 wanted, bool farthest, ref Vector2 result)
    {
        if (farthest) result = wanted * most;
        else if (wanted.LengthSquared() > most * most) result = Vector2.Normalize(wanted) * most;
        else result = wanted;
        for (int i = 0; i < count; i++)
        {
            // A result that already meets this line stays the best, since a further limit only
            // takes choices away. Otherwise the new best lies on this very line.
            if (Cross(lines[i].Direction, lines[i].Point - result) <= 0) continue;
            var before = result;
            if (SolveOnLine(lines, i, most, wanted, farthest, ref result)) continue;
            result = before;
            return i;
        }
        return count;
    }

    static bool SolveOnLine(
        (Vector2 Point, Vector2 Direction)[] lines, int index, float most, Vector2 wanted, bool farthest, ref Vector2 result)
    {
        var (point, direction) = lines[index];
        // The line cuts the circle of radius most at the distances left and right from point; if
        // inside is negative, it misses the circle.
        float along = Vector2.Dot(point, direction), inside = along * along + most * most - point.LengthSquared();
        if (inside < 0) return false;
        float root = MathF.Sqrt(inside), left = -along - root, right = -along + root;
        for (int i = 0; i < index; i++)
        {
            // On the line through (0, 1) along (1, 0), an earlier one through (1, 0) along (0, 1)
            // gives slant 1 and offset 1, so right becomes at most 1.
            float slant = Cross(direction, lines[i].Direction), offset = Cross(lines[i].Direction, point - lines[i].Point);
            if (MathF.Abs(slant) <= 1e-5f)
            {
                if (offset < 0) return false;
                continue;
            }
            float crossing = offset / slant;
            if (slant >= 0) right = MathF.Min(right, crossing);
            else left = MathF.Max(left, crossing);
            if (left > right) return false;
        }
        float best = farthest
            ? Vector2.Dot(wanted, direction) > 0 ? right : left
            : Math.Clamp(Vector2.Dot(direction, wanted - point), left, right);
        result = point + best * direction;
        return true;
    }

    /// <summary>Moves all lines back together until they leave a single choice.</summary>
    void Relax(int from, float most, ref Vector2 result)
    {
        float offense = 0;
        for (int i = from; i < count; i++)
        {
            var (point, direction) = lines[i];
            if (Cross(direction, point - result) <= offense) continue;
            int kept = 0;
            for (int j = 0; j < i; j++)
            {
                // The mixed line runs where line j and this one are offended equally; on its left
                // j suffers no more. For y >= 1 against y <= -1 it is y = 0, which offends both by
                // 1.
                float slant = Cross(direction, lines[j].Direction);
                Vector2 start;
                if (MathF.Abs(slant) > 1e-5f) start = point + Cross(lines[j].Direction, point - lines[j].Point) / slant * direction;
                else if (Vector2.Dot(direction, lines[j].Direction) > 0) continue;
                else start = (point + lines[j].Point) / 2;
                mixed[kept++] = (start, Vector2.Normalize(lines[j].Direction - direction));
            }
            var before = result;
            // Goes as far as it can towards the allowed side of this line; if even that fails, the
            // earlier result stands.
            if (Solve(mixed, kept, most, new(-direction.Y, direction.X), true, ref result) < kept) result = before;
            offense = Cross(direction, point - result);
        }
    }
}
