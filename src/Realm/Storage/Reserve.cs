using System.Security.Cryptography;

namespace Realm.Storage;

/// <summary>A little of the disk that is given up once all else is full, so that what has begun can be written to its end.</summary>
sealed class Reserve(string folder)
{
    const int Size = 1 << 20;

    readonly string file = Path.Combine(folder, "realm.reserve");

    /// <summary>Takes it, or as much of it as the disk has beyond what has to be left. Says whether it is whole.</summary>
    public bool Take(int left = Size)
    {
        try
        {
            long held = File.Exists(file) ? new FileInfo(file).Length : 0;
            long size = Math.Min(held + Free - left, Size);
            if (size > held) Write((int)size, size < Size ? 0 : left);
            return Math.Max(size, held) >= Size;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) // somebody was faster, or the disk is gone
        {
            if (left > 0) GiveUp();
            return false;
        }
    }

    /// <summary>False when there was none.</summary>
    public bool GiveUp() => Leftover.Remove(file);

    // Where a user may only take so much of a disk that has plenty, nothing but writing tells whether enough would be left.
    void Write(int size, int left)
    {
        using var taken = File.Create(file);
        taken.Write(RandomNumberGenerator.GetBytes(size + left)); // zeros might take no room
        taken.SetLength(size);
    }

    /// <summary>The bytes that are left on the disk: plenty where Windows doesn't tell, as of a folder on another machine.</summary>
    public long Free
    {
        get
        {
            try { return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace; }
            catch (ArgumentException) { return int.MaxValue; }
        }
    }
}
