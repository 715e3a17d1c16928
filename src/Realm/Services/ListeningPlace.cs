using System.Net.Sockets;
using System.Text;
using Engine;
using OrvPlugin.Http;

namespace Realm.Services;

/// <summary>
/// Where the services listen: at a socket among the user's own files, on Windows at a pipe, which the system closes to other users. A
/// folder may lie too deep for a socket, or on a disk that knows none; then a temporary folder holds it, which is closed to them as well.
/// </summary>
sealed class ListeningPlace : IDisposable
{
    const string TemporarySocket = "socket";

    /// <summary>Chooses one and tells the games; whoever calls holds the folder's claim.</summary>
    public ListeningPlace(string folder)
    {
        string last = File.Exists(OwnServices.PlaceFile) ? File.ReadAllText(OwnServices.PlaceFile) : "";
        // A game that was killed has left it. In a copy of the user's files it may still be in use by those who play on the first ones.
        if (IsTemporary(last) && File.Exists(last) && !IsHeld(last)) Remove(last);
        try { Name = Choose(folder, last); }
        catch (IOException) when (new Reserve(folder).GiveUp()) { Name = Choose(folder, last); } // the disk was full
    }

    /// <summary>The socket's path, or the pipe's name.</summary>
    public string Name { get; }

    public void Dispose()
    {
        if (IsTemporary(Name)) Remove(Name);
    }

    static string Choose(string folder, string last)
    {
        string place = OperatingSystem.IsWindows() ? $"{Guid.NewGuid()}" : ChooseSocket(Path.Combine(folder, "realm.socket"));
        try
        {
            if (place != last) Tell(Encoding.UTF8.GetBytes(place));
            return place;
        }
        catch
        {
            if (IsTemporary(place)) Remove(place); // or each further try would leave a folder
            throw;
        }
    }

    static void Tell(byte[] place)
    {
        try { WholeFile.Write(OwnServices.PlaceFile, place); }
        catch (IOException) when (File.Exists(OwnServices.PlaceFile)) // a full disk has no room for a file beside it
        {
            using var file = File.OpenWrite(OwnServices.PlaceFile);
            file.Write(place);
            file.SetLength(place.Length);
        }
    }

    static bool IsTemporary(string place) => Path.GetFileName(place) == TemporarySocket;

    // Also by a game that is suspended or too busy to answer.
    static bool IsHeld(string socket)
    {
        using var trial = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try { trial.Connect(new UnixDomainSocketEndPoint(socket)); }
        catch (SocketException) { return false; }
        return true;
    }

    static void Remove(string place)
    {
        try
        {
            File.Delete(place);
            Directory.Delete(Path.GetDirectoryName(place)!);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // it has gone, or is somebody else's now
    }

    static string ChooseSocket(string path)
    {
        File.Delete(path); // of a game that was killed
        using var trial = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try { trial.Bind(new UnixDomainSocketEndPoint(path)); }
        catch (Exception fault) when (fault is SocketException or ArgumentException)
        {
            return Path.Combine(Directory.CreateTempSubdirectory("realm").FullName, TemporarySocket);
        }
        return path;
    }
}
