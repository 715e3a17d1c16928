/*
 * Fills a test host with a heavy player and reports how long the state takes to fill, to forget
 * and to react to changes. Tables() makes the game's static data as short rows of text and
 * Document() the player's save as JSON; their IDs must agree, since heroes, goods and skills refer
 * to each other by number. Measure() loads the tables once, then forgets and reads the player
 * again and again, and works on the last filled state for battle power, gems and gold.
 */
using Game.Tests;
using Game.Tests.Core;
using GameClient;
using OrvPlugin.Data.Json;

namespace Bench;

/// <summary>The state of a player who has been playing for long: 100 heroes with all they can have, and 2,000 goods.</summary>
sealed class StateRow : Measurement
{
    /// <summary>
    /// Pieces / Kinds is a division of whole numbers, so Kinds must divide Pieces: 600 / 60 gives
    /// 10 pieces of each kind. Heroes must be even, because the combo skills pair them off.
    /// </summary>
    const int Heroes = 100, Stacks = 1400, Pieces = 600, Kinds = 60, Times = 15;

    /// <summary>
    /// Each of these types gets one item whose ID is the type's own number.
    /// </summary>
    static readonly int[] ownTypes = [101, 102, 103, 104, 105, 106, 107, 109, 110, 113, 301, 306, 312, 402];

    /// <summary>
    /// The lines come lazily: the host and the replaced method last until the caller has read the
    /// last line, and each measurement runs only when its line is asked for.
    /// </summary>
    public override IEnumerable<Line> Measure()
    {
        using var replaced = new Replaced();
        replaced.Method(typeof(ModDataPack), nameof(ModDataPack.AddPack), static _ => { }); // there is no server to ask
        Type[] leftOut =
        [
            typeof(ModSystem), typeof(ModTimer), typeof(ModEventManager), typeof(ModConfig), typeof(ModWords), typeof(ModUpdate),
            typeof(ModLogin), typeof(ModShop),
        ];
        using var host = new TestHost([.. ModuleOrder.Classes.Except(leftOut)]);
        host.ReadData(Tables());
        string document = Document();
        var (filling, forgetting) = (new double[Times], new double[Times]);
        for (int i = 0; i < Times; i++)
        {
            // Forgetting comes first, so each filling starts from an empty state. In the first
            // round there is no player yet to forget; the median keeps that one from counting
            // much.
            forgetting[i] = Timing.Work(host.ForgetPlayer);
            // Parsing is part of the time, and gives each round a tree of its own.
            filling[i] = Timing.Work(() => host.ReadPlayer(JObject.Parse(document)!));
        }
        double usual = Timing.Median(filling), forgotten = Timing.Median(forgetting);
        yield return new($"filling the state with {Heroes} heroes, {Stacks + Pieces} goods", Timing.Text(usual), "", usual, " ms",
            Goal.AtMost, 50);
        yield return new("  the first time in a run", Timing.Text(filling[0]), "", filling[0], " ms", Goal.None, 0);
        yield return new("  forgetting it at the logout", Timing.Text(forgotten), "", forgotten, " ms", Goal.None, 0);

        var heroes = Client.Me.GetMyHeros();
        double power = Timing.UsualWork(Times, () => heroes.ForEach(static hero => hero.CalcBattlePoint()));
        yield return new($"battle power of {heroes.Count} heroes anew", Timing.Text(power), "", power, " ms", Goal.AtMost, 5);

        // Counts calls over all 15 changes together, not for one change. The gems' own item is
        // left out, for it is meant to tell of its change.
        int woken = 0;
        foreach (var item in Client.Item)
            if (item.ItemType != ItemType.Gem) item.OnAmountChange += () => woken++;
        // This must run before the next line is given, since it is what makes the handlers count.
        double change = Timing.UsualWork(Times, () => Client.Me.Gem.SetAmount(Client.Me.Gem.Amount + 1));
        yield return new("others that a change of gems wakes", $"{woken}", "", woken, "", Goal.AtMost, 0);
        yield return new("  the change", Timing.Text(change), "", change, " ms", Goal.None, 0);
        change = Timing.UsualWork(Times, () => Client.Me.Gold.SetAmount(Client.Me.Gold.Amount + 1));
        yield return new("  a change of gold, which all skills listen to", Timing.Text(change), "", change, " ms", Goal.None, 0);
    }

    /// <summary>
    /// Numbers start at 1, so a table that needs a level 0 subtracts one itself.
    /// </summary>
    static string[] Rows(int count, Func<int, string> row) => [.. Enumerable.Range(1, count).Select(row)];

    /// <summary>
    /// Items have three ranges of IDs: the types' own numbers, 1001 to 1100 for the heroes' soul
    /// stones, and 10001 to 11400 for the bag. The ninth of these has type 501, as 9 % 9 is 0, and
    /// is the spirit stone 10009 that the hero ratings ask for. Combo skill 1 joins heroes 1 and 2,
    /// and 50 joins 99 and 100. Meridian rows count nine levels to a rank: row 9 is rank 1 level 9,
    /// row 10 is rank 2 level 1. Skills above 20 are the ones that mantras use as buffs, 22 to 29.
    /// </summary>
    static SmallTables Tables() => new SmallTables()
        .AddShipped("Misc").Add("Icon", "ID=1").Add("ItemRating", "Rating=1")
        .Add("Item", Rows(ownTypes.Length, i => $"ID={i} ItemType={ownTypes[i - 1]} ItemClass=1 Rating=1 MaxAmount=999999999"))
        .Add("Item", Rows(Heroes, i => $"ID={1000 + i} ItemType=401 ItemClass=3 Rating=1 MaxAmount=9999"))
        .Add("Item",
            Rows(Stacks, i => $"ID={10000 + i} ItemType={(i % 9 == 0 ? 501 : 601)} ItemClass=5 Rating=1 MaxAmount=9999 InBag=true"))
        .Add("Player", Rows(100, i => $"Level={i} Exp={i * 100}"))
        .Add("HeroLevel", Rows(100, i => $"Level={i} Exp={i * 100}"))
        .Add("VIP", "VipLevel=0 SkillPointMax=10 SpRestoreRate=1", "VipLevel=1")
        .Add("HeroSkill", Rows(40, i => $"ID={i} MaxLevel=100 UpgradeGoldCost=10|10 CDTime=5 EffectParam={i}|1 "
            + (i > 20 ? "Prefab=AddLifePct|AddPAttack IsGameSkill=false" : "Prefab=Blow IsGameSkill=true")))
        .Add("ComboSkillLevel", Rows(10, i => $"Level={i} Exp={i * 100}"))
        .Add("ComboSkill", Rows(Heroes / 2, i => $"ID={i} SkillID=21 Hero1_ID={i * 2 - 1} Hero2_ID={i * 2}"))
        .Add("HeroTalent", Rows(9, i => $"ID={i} Life={i}|1 PAttack={i}|0"))
        .Add("TalentLevel", Rows(11, i => $"Rating=1 Level={i - 1} Rkratio=1 Lvratio={i} Upgrade=10"))
        .Add("History", Rows(6, i => $"ID={i} Skill={i % 4 + 1} ItemID={1000 + i} ItemAmount=5 CDTime=-0.1 EffectParam1=3"))
        .Add("Mantra", Rows(4, i => $"ID={i} Buffs={20 + i * 2}|{21 + i * 2}"))
        .Add("MantraLevel", Rows(11, i => $"Level={i - 1} MantraExp={i * 100}"))
        .Add("Meridian", Rows(45, i => $"Rank={(i + 8) / 9} Level={(i + 8) % 9 + 1} UpgradeStone=5 Position=0,0"))
        .Add("MeridianAttr", Rows(9, i => $"ID=1 Level={i} Life=50|5|0 PAttack=1|0.1|1"))
        .Add("SoulBadge", Rows(20, i => $"BadgeType=1 Level={i} Life={i}|1 PAttack={i}|0 ExtraLife=50|0"))
        .Add("EquipType", Rows(6, i => $"ID={i} EqIndex={i - 1}"))
        .Add("EquipRating", "Rating=1")
        .Add("Intensify", Rows(21, i => $"Rank=1 Level={i - 1} Exp={(i == 21 ? 0 : i * 100)}"))
        .Add("Equip", Rows(Kinds, i => $"ID={i} Type={i % 6 + 1} HeroLevel={i}"))
        .Add("EquipAttr", Rows(Kinds, i => $"ID={i} Rating=1 GearScore={i * 10} Life={i * 20} PAttack={i}"))
        .Add("HeroCareer", "ID=1")
        .Add("HeroRank", Rows(5, i => $"Rank={i} UnlockSoulStone=10 TalentMaxLevel={i * 2}"))
        .Add("HeroRating", Rows(10, i => $"Rating={i} Life={i}"))
        .Add("HeroRatingSuit", Rows(10, i => $"ID=1 Rating={i} "
            + string.Join(" ", Rows(6, slot => $"SpiritStone{slot}_ID=10009 SpiritStone{slot}_Amount=1 SpiritStone{slot}_Level=1"))))
        .Add("Hero", Rows(Heroes, i => $"ID={i} CareerID=1 SoulStoneID={1000 + i} InitRank=1 RatingsID=1 MeridianType=1"
            + $" GoldReward=1|1|1 Counter=0|0|0 Life={500 + i}|45|0.1"
            + " PAttack=60|5|0.1 MAttack=0|0|0 PArmor=20|2|0.1 MArmor=15|2|0.1"
            + " Skill1_ID=1 Skill2_ID=2 Skill3_ID=3 Skill4_ID=4 Skill5_ID=5 Talent1_ID=1 Talent2_ID=2 Talent3_ID=3"
            + " History1_ID=1 History2_ID=2 History3_ID=3 History4_ID=4 History5_ID=5 History6_ID=6"));

    /// <summary>
    /// Each number must have its row in Tables(). A hero's six pieces are kinds 48 to 53, which
    /// fall on the types 1 to 6 by kind % 6 + 1, so no two share a type. Experience lies half way
    /// between two rows: hero 7 has 650, between 600 for level 6 and 700 for level 7. The buffs of
    /// mantra 1 are 22 and 23, by the same sum as in its table.
    /// </summary>
    static string Document() => new JObject
    {
        ["Player"] = JToken.Parse("""{"ID":"1","Nickname":"老玩家","Level":90,"Exp":8950}"""),
        ["Hero"] = Members(Heroes, static i => new()
        {
            ["ID"] = i, ["Rank"] = 4, ["Rating"] = 8, ["Level"] = i, ["Exp"] = i * 100 - 50, ["Skill"] = new JArray { 9, 8, 7, 6, 5 },
            ["Equip"] = new JArray(Members(6, static i => Piece(i + 47))),
            ["Spirit"] = new JArray { true, false, true, false, true, true },
            ["History"] = new JArray { true, true, true, false, false, false },
            ["Talent"] = new JArray(Members(3, static i => new() { ["TalentID"] = i + 3, ["Rating"] = 1, ["Level"] = i * 3 })),
            ["Meridian"] = new JObject { ["Level"] = 4, ["StoneCount"] = 2 }, ["SoulBadge"] = 12,
            ["Mantra"] = Members(4, static i =>
                new() { ["Level"] = 5, ["Exp"] = 550, ["Buff"] = new JObject { [$"{20 + i * 2}"] = 4, [$"{21 + i * 2}"] = 5 } }),
        }),
        ["PetInfo"] = new JObject { ["HasGotFreeEgg"] = true },
        ["Bag"] = Members(Stacks, static i => new() { ["ID"] = 10000 + i, ["Amount"] = i, ["Index"] = i }),
        ["Equip"] = Members(Kinds, static kind => Members(Pieces / Kinds, _ => Piece(kind))),
    }.ToString();

    /// <summary>
    /// The 550 lies between the 500 of level 4 and the 600 of level 5 in the Intensify table.
    /// </summary>
    static JObject Piece(int kind) => new() { ["ID"] = kind, ["Rating"] = 1, ["Level"] = 5, ["Exp"] = 550 };

    /// <summary>
    /// Makes an object with the keys "1" to count, not an array; the member gets the same number as
    /// its key.
    /// </summary>
    static JObject Members(int count, Func<int, JObject> member)
    {
        var json = new JObject();
        for (int i = 1; i <= count; i++) json[$"{i}"] = member(i);
        return json;
    }
}
