/*
 * Sets up the game's client modules with small tables and no server, for the tests of items and
 * equipment. The constructor first replaces the sending of requests, then reads the tables,
 * initialises the heroes and starts listening to events. From then on a request passes through
 * Reply, which writes it to Asked, takes the next of Answers and runs the callback before the
 * sender goes on. Hold and Own change the client's goods directly, without a request. They are
 * static and work on the shared Client, so a world must exist before they are called.
 */
using Game.Tests.Core;
using OrvPlugin.Pack;

namespace Game.Tests.Items;

/// <summary>
/// A player with gold (100), gems (102) and a few goods. Requests are written down and answered at once with what the test says.
/// </summary>
sealed class ItemWorld : IDisposable
{
    readonly TestHost host = new(
        typeof(ModDataPack), typeof(ModIcon), typeof(ModItem), typeof(ModPlayer), typeof(ModBag), typeof(ModSkill), typeof(ModExclusive),
        typeof(ModTalent), typeof(ModSoulBadge), typeof(ModHistory), typeof(ModEquip), typeof(ModMantra), typeof(ModHero), typeof(ModVIP),
        typeof(ModPet), typeof(ModFuncManager), typeof(ModMeridian), typeof(ModMount), typeof(ModArtifact));
    readonly Replaced replaced = new();

    public ItemWorld(params (string Table, string Row)[] more)
    {
        try
        {
            // The callback has run by the time AddPack returns, so a test can assert on the result
            // in the next line.
            replaced.Method(typeof(ModDataPack), "AddPack", arguments => Reply((PackItem)arguments[0]));
            replaced.Method(typeof(ModDataPack), "AddCallBack", arguments => ((Action<bool>?)arguments[0])?.Invoke(true));
            // Keeps the dialog from opening and holds on to the rewards it was given.
            replaced.Method(typeof(GetItemDialog), "Show", arguments => Shown = (List<RewardItemInfo>)arguments[1]);
            host.ReadData(Tables(more));
            Client.Hero.InitInfo(new());
            // Added last, so Heard doesn't contain events raised during set-up. Trim drops the
            // blank that an event without arguments leaves.
            Client.EventMgr.AddListener(EventEnum.AllEvent, (type, args) => Heard.Add($"{type} {string.Join(" ", args)}".Trim()));
        }
        catch
        {
            Dispose(); // there can be only one host
            throw;
        }
    }

    /// <summary>The answers to the next requests; without one a request fails.</summary>
    public Queue<string> Answers { get; } = [];

    public List<string> Asked { get; } = [];
    public List<string> Heard { get; } = [];

    /// <summary>The rewards that the player was shown last.</summary>
    public List<RewardItemInfo>? Shown { get; private set; }

    public static ItemData Item(int id) => Client.Item[id]!;

    /// <summary>
    /// Sets amounts rather than adding to them; items that aren't named keep theirs.
    /// </summary>
    public static void Hold(params (int Item, int Amount)[] goods)
    {
        foreach (var (item, amount) in goods) Item(item).SetAmount(amount);
    }

    /// <summary>
    /// Puts a new piece in the bag, where AddInfo gives it a free index: two calls for 1000 in a
    /// new world give 1 and 2. The level is the number of breakthroughs and isn't derived from exp,
    /// so a test can combine the two freely.
    /// </summary>
    public static EquipInfo Own(int equip, int rating = 1, int exp = 0, int level = 0)
    {
        var piece = new EquipInfo(Client.Equip[equip]!, rating, exp, level);
        Client.Equip.AddInfo(piece);
        return piece;
    }

    /// <summary>
    /// Goes in the reverse order of creation, so the replaced methods are restored before the host
    /// is gone.
    /// </summary>
    public void Dispose()
    {
        replaced.Dispose();
        host.Dispose();
    }

    void Reply(PackItem pack)
    {
        Asked.Add($"{pack.M}.{pack.A} {pack.P}");
        // A leading 0 means success, followed by the parsed answer; 1 means refusal, followed by
        // an array with a message. Requests are written down before this, so Asked holds the
        // refused ones too.
        pack.SetNetMsg(Answers.TryDequeue(out string? answer) ? [0, JArray.Parse(answer)] : [1, new JArray { 0, "不行", "" }]);
        Assert.True(pack.InvokeCallback());
    }

    /// <summary>
    /// The tests calculate with these numbers, so a changed row shifts their expected values. Exp
    /// in Intensify is the total at which a level is complete, and the last row of a rank has none.
    /// Equipment 1000 is the one with ingredients; 1001 and 1002 can't be made.
    /// </summary>
    static SmallTables Tables((string Table, string Row)[] more)
    {
        var tables = new SmallTables()
            .Add("Misc", "Key=Equip.Intensify Value=0.05", "Key=Equip.GoldForExp Value=100", "Key=Hero.IntensifyDefuse Value=0.8",
                "Key=Hero.EquipIntensifyRatio Value=0.5", "Key=Hero.DefaultHeroFrame Value=7", "Key=Hero.SpRestoreTime Value=600")
            .Add("VIP", "VipLevel=0 SkillPointMax=10 SpRestoreRate=0.5")
            .Add("ItemRating", "Rating=1", "Rating=2")
            .Add("Item", "ID=100 ItemType=101 ItemClass=1 Rating=1 MaxAmount=9999999",
                "ID=102 ItemType=102 ItemClass=1 Rating=1 MaxAmount=9999",
                "ID=1 ItemType=601 ItemClass=5 Rating=1 MaxAmount=99 InBag=true SellingPrice=50 ConsumeID=102 ConsumeAmount=3",
                "ID=2 ItemType=601 ItemClass=5 Rating=2 MaxAmount=99 InBag=true",
                "ID=3 ItemType=601 ItemClass=2 Rating=1 MaxAmount=3 InBag=true",
                "ID=401 ItemType=401 ItemClass=3 Rating=1 MaxAmount=999", "ID=402 ItemType=401 ItemClass=3 Rating=1 MaxAmount=999",
                "ID=20 ItemType=202 ItemParam=8 Rating=1 MaxAmount=9", "ID=21 ItemType=203 ItemParam=1000 Rating=1 MaxAmount=9",
                "ID=303 ItemType=303 ItemParam=100 Rating=1 MaxAmount=99", "ID=304 ItemType=303 ItemParam=37 Rating=1 MaxAmount=99",
                "ID=602 ItemType=602 Rating=1 MaxAmount=99", "ID=603 ItemType=602 Rating=2 MaxAmount=99",
                "ID=309 ItemType=309 Rating=1 MaxAmount=99", "ID=313 ItemType=313 Rating=1 MaxAmount=99")
            .Add("HeroCareer", "ID=1 Name=武者", "ID=2 Name=术士", "ID=4 Name=护卫")
            .Add("HeroRank", "Rank=1 TalentMaxLevel=2 SoulStoneConvert=7")
            .Add("HeroRating", "Rating=1")
            .Add("TalentLevel", "Rating=1 Level=0 Rkratio=1 Lvratio=0", "Rating=1 Level=1 Rkratio=1 Lvratio=1")
            .Add("HeroLevel", [.. Enumerable.Range(1, 40).Select(level => $"Level={level} Exp={level * 100}")])
            .Add("Hero", Hero("ID=8 SoulStoneID=401 CareerID=1"), Hero("ID=9 SoulStoneID=402 CareerID=2"))
            .Add("EquipType", "ID=11 EqIndex=0 Defuse=1.5", "ID=12 EqIndex=1 Defuse=1")
            .Add("EquipRating", "Rating=1 RankUpdate=2 Defuse=1", "Rating=2 RankUpdate=4 Defuse=2")
            .Add("Equip", "ID=1000 Type=11 HeroLevel=10 GoldCost=500 SubItem1_ID=1 SubItem1_Amount=2 RatingStone=3",
                "ID=1001 Type=11 HeroLevel=21 Career=3", "ID=1002 Type=12 HeroLevel=60 Career=5")
            .Add("EquipAttr", "ID=1000 Rating=1 GearScore=250 Life=246.8 PAttack=20 MoveSpeed=1 PCritical=1 PDeArmor=1",
                "ID=1000 Rating=2 GearScore=400", "ID=1001 Rating=1 GearScore=300", "ID=1002 Rating=1")
            .Add("Intensify", "Rank=1 Level=0 Exp=100 BreakJade=1", "Rank=1 Level=1 Exp=300 BreakJade=2",
                "Rank=1 Level=2 Exp=600 BreakJade=3", "Rank=1 Level=3", "Rank=2 Level=0 Exp=500", "Rank=2 Level=1")
            .Add("SystemFunc", "FuncName=UpgradeEquip", "FuncName=ExplodeEquip");
        // Added after the common rows, which lets a test fill a table that is missing above, such
        // as ItemFusion.
        foreach (var (table, row) in more) tables.Add(table, row);
        return tables;
    }

    /// <summary>
    /// The columns that both heroes share; the text ends with a blank so that their own can follow
    /// directly.
    /// </summary>
    static string Hero(string own) =>
        "GoldReward=0|0|0 Life=100|0|0 PAttack=0|0|0 MAttack=0|0|0 PArmor=0|0|0 MArmor=0|0|0 Counter=0|0|0 InitRank=1 " + own;
}
