/*
 * Runs the database and the services where there is no room left. MountDisk puts a disk of 5 MB
 * over the test's folder, and Fill uses up what is free on it. Mounting needs Linux and the rights
 * to do so; without them the tests that need it end early and pass. Dispose unmounts before it
 * deletes.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;
using OrvPlugin.Http;
using Realm.Services;
using Realm.Storage;

namespace Realm.Tests;

public sealed class FullDiskTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("disk".PadRight(120, '-')).FullName; // too deep for a socket
    string? mounted;

    [Fact]
    public void WhatPlayersDoIsKeptAndTheNextStartSucceeds()
    {
        if (!MountDisk()) return; // only administrators have disks to spare
        using (var database = new Database(folder))
        {
            Fill();
            // The rounds store the same section of the same owner, so one document of about 9 kB
            // remains, which begins with 999.
            for (int i = 0; i < 1000; i++) Keep(database, i); // the journal alone would take 9 MB
        }
        // Closing the database may have freed room, which is taken here so that the next start
        // meets a full disk.
        Fill();
        using var next = new Database(folder);
        Assert.Equal(["999"], next.Query("SELECT substr(content, 1, 3) FROM document", static row => row.GetString(0)));
        Keep(next, 1000);
    }

    [Fact]
    public void TheServicesFindAPlaceAndLeaveNothingWhereThereIsNone()
    {
        if (!MountDisk()) return;
        string? temporary = Environment.GetEnvironmentVariable("TMPDIR");
        // Temporary files go to the full disk as well, so there is no way out to another one.
        Environment.SetEnvironmentVariable("TMPDIR", folder);
        OwnServices.PlaceFile = Path.Combine(folder, "realm.place");
        try
        {
            new Database(folder).Dispose();
            for (int start = 0; start < 2; start++) // with the reserve, and when that has gone as well
            {
                Fill();
                using var place = new ListeningPlace(folder);
                Assert.Equal(place.Name, File.ReadAllText(OwnServices.PlaceFile));
            }
            // Deleting the file frees a little room, so the disk is filled once more before the
            // attempt that has to fail.
            File.Delete(OwnServices.PlaceFile);
            Fill();
            Assert.Throws<IOException>(() => new ListeningPlace(folder));
            Assert.Empty(Directory.GetDirectories(folder));
        }
        finally { Environment.SetEnvironmentVariable("TMPDIR", temporary); }
    }

    [Fact, Logs("No copy of the database")]
    public void AHalfCopyThatCantBeDeletedKeepsNoGameFromEnding()
    {
        new Database(folder).Dispose();
        string half = Path.Combine(folder, "realm.copy.db.new");
        File.WriteAllText(half, "");
        // A file bound onto itself is a mount point, which Linux refuses to delete. Disposing must
        // not throw over it.
        if (Mount(half, "--bind", half)) new Database(folder).Dispose();
    }

    [Theory, InlineData(SQLitePCL.raw.SQLITE_FULL), InlineData(SQLitePCL.raw.SQLITE_IOERR_WRITE)]
    public void AReachedQuotaIsAFullDisk(int code)
    {
        using var database = new Database(folder);
        // The low byte of an extended SQLite code is the primary one: 778 for a failed write gives
        // 10, an input or output error.
        var fault = new SqliteException("There is no room", code & 0xFF, code);
        int tries = 0;
        database.Atomically(() =>
        {
            if (++tries == 1) throw fault;
        });
        Assert.Equal(2, tries); // the reserve has made room meanwhile
        Assert.StartsWith("磁盘已满", Actions.Refusal.Fault(fault).Info); // or it fails otherwise, which the text says too
    }

    public void Dispose()
    {
        if (mounted is not null) Run("umount", mounted);
        Directory.Delete(folder, true);
    }

    static void Keep(Database database, int number) =>
        database.Atomically(() => database.Store(1, "Bag", number + new string('.', 9000)));

    /// <summary>Others write all that is left.</summary>
    void Fill()
    {
        using var file = new FileStream(Path.Combine(folder, "others"), FileMode.Append);
        // Appends, so that a second call adds to what the first one wrote.
        file.Write(new byte[new DriveInfo(folder).AvailableFreeSpace]);
    }

    bool MountDisk() => Mount(folder, "-t", "tmpfs", "-o", "size=5m", "tmpfs");

    bool Mount(string place, params string[] options)
    {
        bool isThere = OperatingSystem.IsLinux() && Run("mount", [.. options, place]) == 0;
        // Noted after success only, so Dispose never unmounts what was not mounted.
        if (isThere) mounted = place;
        return isThere;
    }

    static int Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode;
    }
}
