/*
 * Runs a real host on a temporary folder, so that tests can stop it, change its files or clock and
 * start it again. The small tables below are packed once per process, and the realms share the
 * packed file, while each has its own folder, clock and host. Settings are read when a host is
 * opened, so changing one needs Stop and then Start. Dispose ends the host and deletes the folder.
 */
using OrvPlugin.Data.SQLite;

namespace Realm.Tests;

/// <summary>A realm on a folder of its own, with a clock that the test sets and a few rows of game data.</summary>
sealed class TestRealm : IDisposable
{
    /// <summary>What the game remembers of each visitor, whatever the accounts say.</summary>
    public const string KnownPassword = "of a visitor with the same name on another computer";

    /// <summary>
    /// Used for packing and for opening the data, so both have to take it from here.
    /// </summary>
    const string Password = "sesame";

    /// <summary>
    /// Each text becomes a .table file. The heading gives each column a name and type, with ? where
    /// a value may be missing and = for a default; an indented line that begins with | continues
    /// the one before. Rows may leave out trailing columns that have defaults, as Item does with
    /// InBag. Tests count on these numbers: 50 gems less 30 for a new name leave 20.
    /// </summary>
    static readonly (string Name, string Text)[] tables =
    [
        ("Misc", """
            Key:text key | Value:text
            DaytimeLine | 5
            Player.StartHero | 0
            Player.RenameGemCost | 30
            Hero.SpRestoreTime | 600
            Stamina.RestoreTime | 300
            Item.Successor_48003 | 48002
            """),
        ("Item", """
            ID:int key | ItemType:int | MaxAmount:int | ItemParam:int? | Rating:int | CanSell:bool | SellingPrice:int | ConsumeID:int?
                | ConsumeAmount:int? | InBag:bool = false
            101 | 101 | 100000 | | 1 | false | 0 | |
            102 | 102 | 100000 | | 1 | false | 0 | |
            48002 | 401 | 100000 | | 1 | false | 0 | |
            48003 | 401 | 100000 | | 1 | false | 0 | |
            40200 | 402 | 100000 | | 1 | false | 0 | |
            """),
        ("Hero", """
            ID:int key | InitRank:int | SoulStoneID:int? | RatingsID:int? | Skill1_ID:int? | Skill2_ID:int? | Skill3_ID:int?
                | Skill4_ID:int? | Talent1_ID:int? | Talent2_ID:int? | Talent3_ID:int? | History1_ID:int?
            8001 | 1 | 48001 | 1 | 11 |  |  | 14 | 1 | 2 |  | 5
            8002 | 2 | 48002 |   | 11 |  |  |    |   |   |  |
            9001 | 1 |       |   | 11 |  |  |    |   |   |  |
            """),
        ("Icon", """
            ID:int key | AtlasName:text | SpriteName:text
            8001 | models/hero | LingXiao
            """),
        ("HeroLevel", """
            Level:int key | Exp:int
            1 | 40
            2 | 100
            """),
        ("HeroRank", """
            Rank:int key | UnlockSoulStone:int | UnlockGold:int | SoulStoneReward:int | SoulStoneConvert:int | TalentMaxLevel:int
            1 | 10 | 100 | 1 | 5  | 2
            2 | 30 | 600 | 3 | 15 | 4
            """),
        ("HeroRatingSuit", """
            ID:int | Rating:int | SpiritStone1_ID:int? | SpiritStone2_ID:int?
            1 | 1 | 501 | 501
            """),
        ("Player", """
            Level:int key | Exp:int | MaxStamina:int | StaminaReward:int
            1 | 100 | 60 | 10
            2 | 250 | 62 | 10
            """),
        ("VIP", """
            VipLevel:int key | PaidGem:int | LimitBuyStamina:int | MaxStamina:real | StaRestoreRate:real | SkillPointMax:int
                | SpRestoreRate:real | Buff:text?
            0 | 100 | 1 | 1   | 1 | 10 | 1 |
            1 | 300 | 1 | 1.5 | 1 | 12 | 1 | 7|1
            2 | 0   | 1 | 1.5 | 1 | 12 | 1 | 7|2
            """),
        ("SystemFunc", """
            FuncName:text key | Description:text | RequireFunc:text? | RequireType_1:text? | RequireGoal_1:int? | RequireType_2:text?
                | RequireGoal_2:int? | RequireParam_1:text = "" | RequireParam_2:text = ""
            Probe        | 达到VIP1后开启      |       | VIPLevel    | 1 |          |
            Probe.Hard   | 达到2级或VIP2后开启 | Probe | PlayerLevel | 2 | VIPLevel | 2
            Buff.VipBuff | 达到VIP1后开启      |       | VIPLevel    | 1 |          |
            """),
        ("Resident", "ID:int key | Nickname:text | Role:int | Level:int | Zeal:real"),
        ("StartItem", """
            ID:int key | Amount:int
            101 | 1000
            102 | 50
            """),
        ("IAP", """
            ID:int key | Price:int | Item:int | Amount:int | ExItem:int? | ExAmount:int | BuyLimit:int | OrderType:int = 1
                | ParentOrder:int? = nil
            1 | 6  | 102 | 60 |     | 0 | 0
            2 | 30 | 101 | 10 | 102 | 5 | 2
            """),
        ("RewardCode", """
            Code:text key | Kind:text? | UseLimit:int | Item:int | Amount:int
            SPRING | season | 0 | 102 | 100
            AUTUMN | season | 0 | 102 | 100
            FIRST  |        | 1 | 101 | 7
            """),
        ("Notice", """
            ID:int key | Type:int | When:text | Title:text | Content:text
            11 | 0 | always            | 告示 | 城里照常开门。
            14 | 0 | weekly +5d for 2d | 市集 | 周日夜里收。
            """),
    ];

    /// <summary>
    /// Packed when the first realm opens, and then the same file for all that follow, even if tests
    /// run in parallel.
    /// </summary>
    static readonly Lazy<string> gameData = new(Pack);

    RealmHost host;

    /// <summary>
    /// The name is just a prefix, to which the system adds a random ending, so two realms with the
    /// same one still get different folders. Folder must be set before Open reads it. An object
    /// initializer runs after this, too late for the first host.
    /// </summary>
    public TestRealm(string folder = "realm")
    {
        Folder = Directory.CreateTempSubdirectory(folder).FullName;
        host = Open();
    }

    public string Folder { get; }
    /// <summary>
    /// The same object goes to each new host, so the time a test has set survives a restart. Noon
    /// leaves room to move some hours without changing the day.
    /// </summary>
    public TestClock Clock { get; } = new() { Time = new(2024, 1, 3, 12, 0, 0) }; // a Wednesday

    public void Expect(string account, string password) => host.Expect(account, password);

    /// <summary>Counts from the next start.</summary>
    public bool LimitsMinors { get; set; }

    /// <summary>Whether there is news before the game; counts from the next start.</summary>
    public bool Greets { get; set; }

    /// <summary>
    /// Opens a host on this folder with the present settings but doesn't keep it: Start does, and
    /// anybody else who calls this has to dispose it. The second assembly is there for the probe
    /// actions.
    /// </summary>
    public RealmHost Open() => new(new()
    {
        KnowsVisitor = static (_, password) => password == KnownPassword,
        Folder = Folder,
        GameData = gameData.Value,
        GameDataPassword = Password,
        Clock = Clock,
        Seed = Luck.Of(),
        SkipsGreetings = !Greets,
        LimitsMinors = LimitsMinors,
        Actions = [typeof(RealmHost).Assembly, typeof(TestRealm).Assembly],
    });

    /// <summary>As if the same game data had been packed again.</summary>
    public static void RepeatTables() => File.SetLastWriteTimeUtc(gameData.Value, DateTime.UtcNow);

    /// <summary>
    /// Adds a table with a fresh Guid, so the content differs at every call, and packs the whole
    /// folder over the shared file. Realms that other tests open later in this process get the new
    /// data too.
    /// </summary>
    public static void ChangeTables()
    {
        string folder = Path.GetDirectoryName(gameData.Value)!;
        File.WriteAllText($"{folder}/News.table", $"ID:text\n{Guid.NewGuid()}");
        TablePacker.Pack(folder, gameData.Value, Password);
    }

    /// <summary>
    /// Keeps the folder and the old host, so Dispose may end the same host a second time, which it
    /// has to bear.
    /// </summary>
    public void Stop() => host.Dispose();

    /// <summary>
    /// Call Stop first: a host that still runs would be replaced without being disposed. If opening
    /// throws, the former host stays in place.
    /// </summary>
    public void Start() => host = Open();

    public void Dispose()
    {
        // Before the folder, since files that are still open can't be deleted on Windows.
        host.Dispose();
        Directory.Delete(Folder, true);
    }

    static string Pack()
    {
        string folder = Directory.CreateTempSubdirectory("realm-data").FullName;
        // Left until the process ends, because the data belong to no single realm and later ones
        // still need them.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        foreach (var (name, text) in tables) File.WriteAllText($"{folder}/{name}.table", text);
        TablePacker.Pack(folder, folder + "/data", Password);
        return folder + "/data";
    }
}
