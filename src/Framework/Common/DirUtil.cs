namespace OrvPlugin.Common;

public static class DirUtil
{
    /// <summary>Makes a folder with all that are missing above it. A bare name makes none.</summary>
    public static void CreateDir(string path)
    {
        if (path.Contains('/')) Directory.CreateDirectory(path);
    }

    /// <summary>Makes the folder in which a file is to lie.</summary>
    public static void CreateDirForFile(string file) => CreateDir(file[..Math.Max(0, file.LastIndexOf('/'))]);
}
