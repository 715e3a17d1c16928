using OrvPlugin.Data.SQLite;
using OrvPlugin.Tests;

namespace Game.Tests.Core;

/// <summary>A host with a few modules, game data written in the test, and a clock that the test sets.</summary>
sealed class TestHost : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("host").FullName;
    readonly World world = new();
    readonly Client host;

    public TestHost(params Type[] modules)
    {
        Ui.Stage.OpenContent(); // records know their pictures
        host = new Node("Host").Add<Client>(c =>
            c.ModuleClasses = [typeof(ModSystem), typeof(ModTimer), typeof(ModEventManager), .. modules]);
        host.Enabled = false; // no update, no login
        host.Inited = true;
        Client.System.DeviceClock = Clock;
    }

    public TestClock Clock { get; } = new();

    /// <summary>Reads tables, given by their names and contents, into a module.</summary>
    public void ReadData(ClientModule module, params (string Name, string Text)[] tables)
    {
        foreach (var (name, text) in tables) File.WriteAllText($"{folder}/{name}.table", text);
        TablePacker.Pack(folder, folder + "/data", "sesame");
        using var db = new DbAccess();
        db.OpenFromFile(folder + "/data", "sesame");
        ReadTables(module, db);
    }

    /// <summary>Reads game data into all modules, in their order.</summary>
    public void ReadData(SmallTables tables)
    {
        tables.Write(folder);
        TablePacker.Pack(folder, folder + "/data", "sesame");
        using var db = new DbAccess();
        db.OpenFromFile(folder + "/data", "sesame");
        foreach (var module in Modules()) ReadTables(module, db);
    }

    /// <summary>Has a module read all its tables at once.</summary>
    public static void ReadTables(ClientModule module, DbAccess db)
    {
        module.InitData(db);
        foreach (int _ in module.ReadLargeTables(db)) { }
    }

    /// <summary>Takes a player's document.</summary>
    public void ReadPlayer(JObject document)
    {
        foreach (var module in Modules()) module.InitInfo(document);
    }

    /// <summary>Forgets the player.</summary>
    public void ForgetPlayer()
    {
        foreach (var module in Enumerable.Reverse(Modules())) module.ResetInfo();
    }

    /// <summary>Lets real time pass in steps of a tenth of a second; the set clock stays.</summary>
    public void Run(float seconds) => world.Run(seconds, 0.1f);

    // The host forgets them while it is switched off.
    List<ClientModule> Modules()
    {
        var modules = new List<ClientModule>();
        host.Node.GetAllBelow(modules);
        return modules;
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, true);
    }
}

static class HostStart
{
    /// <summary>Lets time pass until the host has started, and gives what went wrong.</summary>
    public static Exception? StartUp(this Client host, World world)
    {
        (Exception? fault, bool isOver) = (null, false);
        host.StartInit(result => (fault, isOver) = (result, true));
        world.StepUntil(() => isOver, static () => "the game doesn't start", 0.02f);
        return fault;
    }
}
