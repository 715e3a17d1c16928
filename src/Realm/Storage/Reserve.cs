using System.Security.Cryptography;

namespace Realm.Storage;

/// <summary>A little of the disk that is given up once all else is full, so that what has begun can be written to its end.</summary>
sealed class Reserve(string folder)
{
    const int Size = 1 << 20;

    readonly string file = Path.Combine(folder, "realm.reserve");

    /// <summary>Takes it, where at least as much is left.</summary>
    public void Take()
    {
        if (File.Exists(file) || Free < 2 * Size) return;
        try { File.WriteAllBytes(file, RandomNumberGenerator.GetBytes(Size)); } // zeros might take no room
        catch (IOException) { GiveUp(); }
    }

    /// <summary>False when there was none.</summary>
    public bool GiveUp()
    {
        bool wasThere = File.Exists(file);
        File.Delete(file);
        return wasThere;
    }

    /// <summary>The bytes that are left on the disk: plenty where Windows doesn't tell, as of a folder on another machine.</summary>
    public long Free
    {
        get
        {
            try { return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace; }
            catch (ArgumentException) { return long.MaxValue; }
        }
    }
}
