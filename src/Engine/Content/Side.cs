using System.Numerics;

namespace Engine;

/// <summary>On which side of a body something is built: the one that is written, or mirrored on the other.</summary>
readonly record struct Side(bool IsMirrored)
{
    public Side Opposite => new(!IsMirrored);

    /// <summary>What it is called there: "ArmL" becomes "ArmR".</summary>
    public string NameOf(string written) => IsMirrored && written.EndsWith('L') ? $"{written[..^1]}R" : written;

    public Vector3 Place(Vector3 written) => IsMirrored ? written * new Vector3(-1, 1, 1) : written;
    public Vector3 Angles(Vector3 written) => IsMirrored ? written * new Vector3(1, -1, -1) : written;
}
