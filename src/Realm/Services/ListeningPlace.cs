using System.Net.Sockets;
using System.Text;
using Engine;
using OrvPlugin.Http;

namespace Realm.Services;

/// <summary>
/// Where the services listen: at a socket among the user's own files, on Windows at a pipe whose name nobody can guess. A folder may lie too
/// deep for a socket, or on a disk that knows none; then it is one of its own among the temporary ones, closed to other users as well.
/// </summary>
sealed class ListeningPlace : IDisposable
{
    const string InOwnFolder = "socket";

    /// <summary>Chooses one and tells the games; whoever calls holds the folder's claim.</summary>
    public ListeningPlace(string folder)
    {
        RemoveOwnFolder(); // of a game that was killed
        Name = OperatingSystem.IsWindows() ? $"{Guid.NewGuid()}" : ChooseSocket(Path.Combine(folder, "realm.socket"));
        WholeFile.Write(OwnServices.PlaceFile, Encoding.UTF8.GetBytes(Name));
    }

    /// <summary>The socket's path, or the pipe's name.</summary>
    public string Name { get; }

    public void Dispose() => RemoveOwnFolder();

    static string ChooseSocket(string path)
    {
        File.Delete(path); // of a game that was killed
        using var trial = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try { trial.Bind(new UnixDomainSocketEndPoint(path)); }
        catch (Exception fault) when (fault is SocketException or ArgumentException)
        {
            return Path.Combine(Directory.CreateTempSubdirectory("realm").FullName, InOwnFolder);
        }
        return path;
    }

    // A copied folder names the place of the first one, whose game may be running.
    static void RemoveOwnFolder()
    {
        string place = File.Exists(OwnServices.PlaceFile) ? File.ReadAllText(OwnServices.PlaceFile) : "";
        if (Path.GetFileName(place) != InOwnFolder || OwnServices.AreListening()) return;
        try
        {
            File.Delete(place);
            Directory.Delete(Path.GetDirectoryName(place)!);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // it has gone, or is somebody else's now
    }
}
