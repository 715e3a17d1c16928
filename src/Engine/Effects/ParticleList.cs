using System.Numerics;

namespace Engine;

/// <summary>The particles of one source, oldest first; each property has an array of its own.</summary>
sealed class ParticleList
{
    public Vector3[] Place = [], Speed = [];
    public float[] Age = [], Life = [], Share = [], Tilt = [], Spin = [], Luck = [];
    public int Count;

    /// <summary>Makes room for one more and gives its number.</summary>
    public int Add()
    {
        if (Count == Place.Length)
        {
            int room = Math.Max(16, Count * 2);
            Array.Resize(ref Place, room); Array.Resize(ref Speed, room);
            Array.Resize(ref Age, room); Array.Resize(ref Life, room); Array.Resize(ref Share, room);
            Array.Resize(ref Tilt, room); Array.Resize(ref Spin, room); Array.Resize(ref Luck, room);
        }
        return Count++;
    }

    public void Move(int from, int to)
    {
        Place[to] = Place[from];
        Speed[to] = Speed[from];
        Age[to] = Age[from];
        Life[to] = Life[from];
        Share[to] = Share[from];
        Tilt[to] = Tilt[from];
        Spin[to] = Spin[from];
        Luck[to] = Luck[from];
    }
}
