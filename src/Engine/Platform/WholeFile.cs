namespace Engine;

/// <summary>Writes files all at once: a crash half-way leaves the earlier content.</summary>
public static class WholeFile
{
    /// <summary>Writes a file, and makes the folders on the way. One program at a time may write it.</summary>
    public static void Write(string file, byte[] data)
    {
        string beside = file + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(beside, data);
        File.Move(beside, file, true);
    }
}
