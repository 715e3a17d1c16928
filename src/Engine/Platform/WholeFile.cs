namespace Engine;

/// <summary>Writes files all at once: a crash half-way leaves the earlier content.</summary>
public static class WholeFile
{
    const int MostTries = 20, Pause = 25; // ms

    /// <summary>Writes a file, and makes the folders on the way. One program at a time may write it.</summary>
    public static void Write(string file, byte[] data)
    {
        string beside = file + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(beside, data);
        Put(beside, file);
    }

    /// <summary>Puts a finished file in the place of an older one.</summary>
    public static void Put(string finished, string file) => Patiently(() =>
    {
        File.Move(finished, file, true);
        return true;
    });

    /// <summary>Reads a file that another program may just be putting there.</summary>
    public static byte[] Read(string file) => Patiently(() => File.ReadAllBytes(file));

    static T Patiently<T>(Func<T> act)
    {
        for (int tries = 1; ; tries++, Thread.Sleep(Pause))
            try { return act(); }
            catch (Exception fault) when (tries < MostTries && IsInUse(fault)) { }
    }

    // Windows moves no file that somebody has open, such as a virus scanner or another window, and opens none that is being moved.
    static bool IsInUse(Exception fault) => OperatingSystem.IsWindows() && fault is IOException or UnauthorizedAccessException;
}
