using System.Numerics;

namespace Engine;

/// <summary>A round walker as the others see it.</summary>
/// <param name="Elbowroom">How much farther than his radius he would like others to stand while he stands too.</param>
/// <param name="Arrival">In how many seconds he will be where he wants to go.</param>
readonly record struct Walker(
    Vector2 Place, Vector2 Velocity, Vector2 Wanted, float Height, float Radius, float Elbowroom, float Speed, float Arrival)
{
    public bool Stands => Wanted == default;

    /// <summary>His radius for others who stand.</summary>
    public float Stance => Radius > 0 ? Radius + Elbowroom : 0;
}

/// <summary>
/// Chooses velocities with which walkers pass each other. Each neighbor forbids one side of a line in the plane of
/// velocities, half of what would avoid it being left to the neighbor; of what remains, the velocity nearest to the wanted one is taken.
/// </summary>
sealed class Avoidance
{
    const float Foresight = 1.2f; // how many seconds ahead nobody shall collide
    const float PushApart = 0.25f; // in how many seconds those who overlap part
    const float Closeness = 0.8f; // those who stand don't mind if this share of the room they would like is left between them
    const int MostNeighbors = 8, RoundsOfRest = 4;
    static readonly (float Sin, float Cos) toTheRight = MathF.SinCos(-0.2f);

    readonly float[] distances = new float[MostNeighbors];
    readonly int[] neighbors = new int[MostNeighbors];
    readonly VelocityLimits limits = new(MostNeighbors);
    Walker[] walkers = new Walker[16];
    Vector2[] chosen = new Vector2[16];
    float[] sights = new float[16]; // how far each may get in the time looked ahead
    Mark[] marks = new Mark[16]; // what most are passed over by, in the order of the row
    int[] row = new int[16]; // all from left to right; of those with one X the first comes first
    float widest, farthest; // the largest stance and the longest sight of all
    int count, lined;

    public void Clear(int capacity)
    {
        count = 0;
        widest = 0;
        farthest = 0;
        if (walkers.Length >= capacity) return;
        walkers = new Walker[capacity * 2];
        chosen = new Vector2[capacity * 2];
        sights = new float[capacity * 2];
        row = new int[capacity * 2];
        marks = new Mark[capacity * 2];
        lined = 0;
    }

    public void Add(in Walker walker)
    {
        walkers[count] = walker;
        float sight = sights[count++] = walker.Radius + walker.Velocity.Length() * Foresight;
        widest = MathF.Max(widest, walker.Stance);
        farthest = MathF.Max(farthest, sight);
    }

    public Vector2 Chosen(int walker) => chosen[walker];

    /// <summary>Chooses for all but those who rest: these have their turns, each in one of a few rounds.</summary>
    public void Choose(float seconds, int round)
    {
        LineUp();
        for (int place = 0; place < count; place++)
        {
            int i = row[place];
            ref readonly var own = ref walkers[i];
            chosen[i] = own.Wanted;
            bool rests = own.Wanted == default && own.Velocity == default;
            if (own.Radius <= 0 || rests && (i + round) % RoundsOfRest != 0) continue;
            int found = FindNeighbors(place);
            if (found == 0) continue;
            limits.Clear();
            for (int n = 0; n < found; n++) Limit(own, walkers[neighbors[n]], seconds, i < neighbors[n] ? 1 : -1);
            // Everybody tends to the right, so that nobody dithers face to face.
            if (!limits.Allow(own.Wanted)) chosen[i] = limits.Nearest(ToTheRight(own.Wanted), MathF.Max(own.Speed, 1));
        }
    }

    /// <summary>Sorts the row, which is all but sorted from the step before.</summary>
    void LineUp()
    {
        if (lined != count) for (int i = 0; i < count; i++) row[i] = i;
        lined = count;
        for (int i = 1; i < count; i++)
        {
            int moving = row[i], at = i;
            for (; at > 0 && IsLeftOf(moving, row[at - 1]); at--) row[at] = row[at - 1];
            row[at] = moving;
        }
        for (int i = 0; i < count; i++) marks[i] = new(walkers[row[i]].Place, walkers[row[i]].Stance, sights[row[i]]);
    }

    bool IsLeftOf(int walker, int other)
    {
        float x = walkers[walker].Place.X, otherX = walkers[other].Place.X;
        return x < otherX || x == otherX && walker < other;
    }

    /// <summary>Looks along the row to both sides, as far as anybody there could matter.</summary>
    int FindNeighbors(int place)
    {
        var own = marks[place];
        int found = 0;
        // Who stands stays there, unless he shares his place with another who stands.
        bool stands = walkers[row[place]].Stands;
        float reach = stands ? own.Stance + widest : own.Sight + farthest;
        for (int i = place - 1; i >= 0 && Matters(own.Place.X - marks[i].Place.X, reach, found); i--) Meet(place, i, stands, ref found);
        for (int i = place + 1; i < count && Matters(marks[i].Place.X - own.Place.X, reach, found); i++) Meet(place, i, stands, ref found);
        return found;
    }

    /// <summary>Whether anybody so far aside could be a neighbor; in a throng the places are soon taken by nearer ones.</summary>
    bool Matters(float aside, float reach, int found) =>
        aside < reach && (found < MostNeighbors || aside * aside <= distances[MostNeighbors - 1]);

    /// <summary>Puts somebody among the neighbors, the nearest first, if he is one of the nearest.</summary>
    void Meet(int place, int at, bool stands, ref int found)
    {
        ref readonly var own = ref marks[place];
        ref readonly var mark = ref marks[at];
        float square = Vector2.DistanceSquared(mark.Place, own.Place),
            together = stands ? Closeness * (own.Stance + mark.Stance) : own.Sight + mark.Sight;
        if (square >= together * together || found == MostNeighbors && square > distances[MostNeighbors - 1]) return;
        int index = row[at];
        ref readonly var other = ref walkers[index];
        if (found == MostNeighbors && !IsBefore(square, index, found - 1)) return;
        if (other.Radius <= 0 || stands && !other.Stands || MathF.Abs(other.Height - walkers[row[place]].Height) > 2) return;
        int slot = found < MostNeighbors ? found++ : found - 1;
        for (; slot > 0 && IsBefore(square, index, slot - 1); slot--)
        {
            distances[slot] = distances[slot - 1];
            neighbors[slot] = neighbors[slot - 1];
        }
        distances[slot] = square;
        neighbors[slot] = index;
    }

    bool IsBefore(float square, int index, int slot) =>
        square < distances[slot] || square == distances[slot] && index < neighbors[slot];

    /// <param name="side">The way out for who shares his place with another, who takes the opposite one.</param>
    void Limit(in Walker own, in Walker other, float seconds, int side)
    {
        Vector2 apart = other.Place - own.Place, closing = own.Velocity - other.Velocity, direction, change;
        float radius = own.Stands && other.Stands ? own.Stance + other.Stance : own.Radius + other.Radius, square = apart.LengthSquared(),
            share = other.Stands && !own.Stands ? 1 : 0.5f;
        bool overlap = square <= radius * radius;
        // What lies beyond the end of his way is no matter.
        float time = overlap ? MathF.Max(PushApart, seconds) : Math.Clamp(own.Arrival, PushApart, Foresight);
        var beyond = closing - apart / time;
        float length = beyond.Length(), along = Vector2.Dot(beyond, apart);
        if (overlap || along < 0 && along * along > radius * radius * length * length)
        {
            // The nearest way out leads over the round end of the forbidden cone.
            var outward = length > 1e-5f ? beyond / length : new Vector2(0, side);
            direction = new(outward.Y, -outward.X);
            change = (radius / time - length) * outward;
        }
        else
        {
            float leg = MathF.Sqrt(square - radius * radius);
            direction = VelocityLimits.Cross(apart, beyond) > 0
                ? new Vector2(apart.X * leg - apart.Y * radius, apart.X * radius + apart.Y * leg) / square
                : -new Vector2(apart.X * leg + apart.Y * radius, apart.Y * leg - apart.X * radius) / square;
            change = Vector2.Dot(closing, direction) * direction - closing;
        }
        limits.Add(own.Velocity + share * change, direction);
    }

    static Vector2 ToTheRight(Vector2 way) =>
        new(way.X * toTheRight.Cos - way.Y * toTheRight.Sin, way.X * toTheRight.Sin + way.Y * toTheRight.Cos);

    readonly record struct Mark(Vector2 Place, float Stance, float Sight);
}
