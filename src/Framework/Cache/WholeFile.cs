namespace OrvPlugin.Cache;

/// <summary>Writes files all at once: a crash half-way leaves the earlier content.</summary>
public static class WholeFile
{
    /// <summary>Makes the folders on the way as well.</summary>
    public static void Write(string file, byte[] data)
    {
        string beside = file + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(beside, data);
        File.Move(beside, file, true);
    }
}
