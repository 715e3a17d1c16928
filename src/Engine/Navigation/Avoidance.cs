using System.Numerics;

namespace Engine;

/// <summary>A round walker as the others see it.</summary>
/// <param name="Arrival">In how many seconds he will be where he wants to go.</param>
readonly record struct Walker(Vector2 Place, Vector2 Velocity, Vector2 Wanted, float Height, float Radius, float Speed, float Arrival);

/// <summary>
/// Chooses velocities with which walkers pass each other. Each neighbor forbids one side of a line in the plane of
/// velocities, half of what would avoid it being left to the neighbor; of what remains, the velocity nearest to the wanted one is taken.
/// </summary>
sealed class Avoidance
{
    const float Foresight = 1.2f; // how many seconds ahead nobody shall collide
    const float PushApart = 0.25f; // in how many seconds those who overlap part
    const int MostNeighbors = 8;
    static readonly Matrix3x2 ToTheRight = Matrix3x2.CreateRotation(-0.2f);

    readonly float[] distances = new float[MostNeighbors];
    readonly int[] neighbors = new int[MostNeighbors];
    readonly VelocityLimits limits = new(MostNeighbors);
    Walker[] walkers = new Walker[16];
    Vector2[] chosen = new Vector2[16];
    float[] sights = new float[16]; // how far each may get in the time looked ahead
    int count;

    public void Clear(int capacity)
    {
        count = 0;
        if (walkers.Length < capacity)
            (walkers, chosen, sights) = (new Walker[capacity * 2], new Vector2[capacity * 2], new float[capacity * 2]);
    }

    public void Add(in Walker walker)
    {
        walkers[count] = walker;
        sights[count++] = walker.Radius + walker.Velocity.Length() * Foresight;
    }

    public Vector2 Chosen(int walker) => chosen[walker];

    public void Choose(float seconds)
    {
        for (int i = 0; i < count; i++)
        {
            ref readonly var own = ref walkers[i];
            chosen[i] = own.Wanted;
            if (own.Radius <= 0) continue;
            int found = FindNeighbors(i);
            if (found == 0) continue;
            limits.Clear();
            for (int n = 0; n < found; n++) Limit(own, walkers[neighbors[n]], seconds);
            // Everybody tends to the right, so that nobody dithers face to face.
            if (!limits.Allow(own.Wanted)) chosen[i] = limits.Nearest(Vector2.Transform(own.Wanted, ToTheRight), MathF.Max(own.Speed, 1));
        }
    }

    int FindNeighbors(int index)
    {
        ref readonly var own = ref walkers[index];
        int found = 0;
        // Who stands stays there, unless he shares his place with another who stands.
        bool stands = own.Wanted == default;
        float sight = stands ? own.Radius : sights[index];
        for (int i = 0; i < count; i++)
        {
            float square = Vector2.DistanceSquared(walkers[i].Place, own.Place),
                together = sight + (stands ? walkers[i].Radius : sights[i]);
            if (square >= together * together || found == MostNeighbors && square >= distances[found - 1]) continue;
            ref readonly var other = ref walkers[i];
            if (i == index || other.Radius <= 0 || stands && other.Wanted != default || MathF.Abs(other.Height - own.Height) > 2) continue;
            int slot = found < MostNeighbors ? found++ : found - 1;
            for (; slot > 0 && distances[slot - 1] > square; slot--)
                (distances[slot], neighbors[slot]) = (distances[slot - 1], neighbors[slot - 1]);
            (distances[slot], neighbors[slot]) = (square, i);
        }
        return found;
    }

    void Limit(in Walker own, in Walker other, float seconds)
    {
        Vector2 apart = other.Place - own.Place, closing = own.Velocity - other.Velocity, direction, change;
        float radius = own.Radius + other.Radius, square = apart.LengthSquared(),
            share = other.Wanted == default && own.Wanted != default ? 1 : 0.5f;
        bool overlap = square <= radius * radius;
        // What lies beyond the end of his way is no matter.
        float time = overlap ? MathF.Max(PushApart, seconds) : Math.Clamp(own.Arrival, PushApart, Foresight);
        var beyond = closing - apart / time;
        float length = beyond.Length(), along = Vector2.Dot(beyond, apart);
        if (overlap || along < 0 && along * along > radius * radius * length * length)
        {
            // The nearest way out leads over the round end of the forbidden cone.
            var outward = length > 1e-5f ? beyond / length : new Vector2(0, 1);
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
}
