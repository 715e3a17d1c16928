/*
 * Copies the content folder with its subfolders into a temporary one, where Change can edit single
 * files without touching the source. It doesn't register the folder with Resources; whoever uses
 * it has to do so. Dispose deletes the copy.
 */
namespace Game.Tests;

/// <summary>A copy of the shipped content, for tests that change it.</summary>
sealed class ContentCopy : IDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("content").FullName;

    public ContentCopy()
    {
        foreach (string file in Directory.GetFiles(DataFolder.Content, "*", SearchOption.AllDirectories))
        {
            string copy = PathOf(Path.GetRelativePath(DataFolder.Content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <summary>Replaces the first place where something stands.</summary>
    public void Change(string file, string from, string to)
    {
        string text = File.ReadAllText(PathOf(file));
        int place = text.IndexOf(from, StringComparison.Ordinal);
        // A text that isn't found fails the test here; otherwise it would go on with unchanged
        // content and prove nothing.
        Assert.True(place >= 0, $"{file} has no {from}");
        File.WriteAllText(PathOf(file), text[..place] + to + text[(place + from.Length)..]);
    }

    public string PathOf(string file) => Path.Combine(Folder, file);

    public void Dispose()
    {
        // Refresh follows the deletion, so that it finds the folder gone.
        Directory.Delete(Folder, true);
        Resources.Refresh();
    }
}
