/*
 * Holds the shipped tables against each other and against the screens, conditions, drawings and
 * figures that their cells name. EveryNumberNamesARow takes the target of each column from the
 * first rule that fits and has Follow look the values up in sets kept in known. Tests that can
 * find many faults collect them in dead and assert at their end that it is empty, so one run shows
 * up to 40 at once; others assert directly. As xUnit makes a new instance for each test, neither
 * collection carries anything over from one test to the next.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Tests.Tables;

/// <summary>Follows every number that names a row of another table.</summary>
public sealed partial class ReferenceTests
{
    // Columns by their names in all tables, "Table.Column" where only that one is meant; * stands for anything.
    // The first line that fits counts. "-" is no reference; behind "%" stands how several numbers in one cell are parted.
    static readonly (string Columns, string Target)[] rules =
    [
        ("Icon.*", "-"), ("Misc.*", "-"), ("SystemFunc.RequireFunc", "SystemFunc.FuncName"),
        ("MergeBlock*.ItemID*", "MergeBlockItem.ID"), ("ShootMerge*.RewardId*", "ShootMergeReward.ID %;"),
        ("EquipDrop.DropIcon", "Icon.ID %|"), ("*.PlayerLevel", "-"),
        ("*Icon", "Icon.ID"), ("*Frame", "Icon.ID"), ("Artifact.Pic", "Icon.ID"), ("HeroComment.AvatarID", "Icon.ID"),
        ("Item.GetWay*", "-"), ("Equip.ID", "-"), ("ExclusiveSkill.ID", "HeroSkill.ID"), ("ExclusiveSkill.SkillID", "-"),
        ("ExclusiveEquipment.ExclusiveSkillID", "ExclusiveSkill.SkillID"), ("ExclusiveBreak.ID", "ExclusiveEquipment.ID"),
        ("EquipAttr.ID", "Equip.ID"), ("EquipAttr.Rating", "EquipRating.Rating"), ("Intensify.Rank", "EquipRating.Rating"),
        ("Equip.Type", "EquipType.ID"), ("Equip.OutputWay", "EquipDrop.ID"),
        ("Hero.RatingsID", "HeroRatingSuit.ID"), ("HeroRatingSuit.ID", "-"), ("HeroRatingSuit.Rating", "HeroRating.Rating"),
        ("Hero.InitRank", "HeroRank.Rank"), ("Hero.MeridianType", "MeridianAttr.ID"), ("MeridianAttr.ID", "-"),
        ("Meridian.Rank", "HeroRank.Rank"), ("Pet.ExclusiveSkill", "PetSkill.PetSkillID"), ("Pet.Skill*_ID", "PetSkill.PetSkillID"),
        ("PetSkill.PetSkillID", "-"), ("*.Skill*_ID", "HeroSkill.ID"), ("*.SkillID", "HeroSkill.ID"), ("History.Skill", "HeroSkill.ID"),
        ("Mantra.Buffs", "HeroSkill.ID %|"), ("VIP.Buff", "HeroSkill.ID %,"),
        ("*.Talent*_ID", "HeroTalent.ID"), ("*.History*_ID", "History.ID"), ("*.Hero*_ID", "Hero.ID"), ("*.HeroID", "Hero.ID"),
        ("Resident.Role", "Hero.ID"), ("*.CareerID", "HeroCareer.ID"), ("Task.RequireTask", "Task.ID"), ("MountBreakData.Rarity", "-"),
        ("Artifact.Rating", "ArtifactRating.Rating"), ("Item.Rating", "ItemRating.Rating"), ("Amulet.ID", "Item.ID"),
        ("IAP.ParentOrder", "IAP.ID"),
        ("AmuletMerge.ID", "Amulet.ID"), ("RewardBox.ID", "Item.ID"), ("MultiChoiceRewardBox.ID", "Item.ID"), ("ItemFusion.ID", "Item.ID"),
        ("StartItem.ID", "Item.ID"), ("IAP.Item", "Item.ID"), ("IAP.ExItem", "Item.ID"), ("RewardCode.Item", "Item.ID"),
        ("*.LandID", "Land.ID"), ("*.ChiefID", "Hero.ID"), ("*.KeeperID", "Hero.ID"),
        ("*Campaign.ChapterID", "Chapter.ID"), ("Chapter.NPCID", "NPC.ID"),
        ("NPC.SceneID", "Region.ID"), ("Portal.*Scene*", "Region.ID"), ("NPC.HeroId", "Hero.ID"), ("NPC.Func", "SystemFunc.FuncName"),
        ("LimitHero.CardID", "Item.ID"), ("LimitHero.StoneID", "Item.ID"), ("*.AltarID", "Altar.ID"), ("Altar.CurrencyID", "Item.ID"),
        ("Altar.Call_*_Item", "Item.ID"),
        ("Shop.RefreshCurrency", "Item.ID"), ("ShopItem.ShopID", "Shop.ID"), ("ShopItem.CurrencyID", "Item.ID"), ("Pet.OwnEgg", "Item.ID"),
        ("ActivityShopItem.ShopID", "ActivityShop.ID"), ("ActivityShop*.CurrencyID", "Item.ID"), ("MallPackage.CurrencyID", "Item.ID"),
        ("TimeLimitedGift.IAPID", "IAP.ID"), ("TimeLimitedGift.WorthType", "Item.ID"),
        ("*.SweepReward*_ID", "Item.ID"), ("RewardBoxPos.PosID", "-"), ("RewardBoxPos.SceneID", "Region.ID"),
        ("Trial.ChapterID", "TrialChapter.ID"), ("*.TowerID", "ExpTowerLevel.ID"), ("ExpTowerReward.RewardID", "Item.ID"),
        ("*.FindReward*_ID", "Item.ID"), ("*.GotoSceneID", "Region.ID"), ("*.GotoNPCID", "NPC.ID"),
        ("WorldBoss.ID", "Hero.ID"), ("WorldBoss*Reward.ID", "WorldBoss.ID"), ("WorldBossField.BossID", "WorldBoss.ID"),
        ("WorldBossBuff.ID", "Item.ID"), ("WorldBossBuff.CurrencyID", "Item.ID"),
        ("NewMainTask.SceneID", "Region.ID"), ("NewMainTask.DoTaskNPC", "NPC.ID"), ("TaskCampaign.MainTask", "NewMainTask.ID"),
        ("NewMainTaskTalk.TaskID", "NewMainTask.ID"), ("NewMainTaskTalk.ID", "Hero.ID"),
        ("RingTask.TaskNPC", "NPC.ID"), ("RingTaskTalk.TaskID", "RingTask.ID"), ("RingTaskTalk.TalkerID", "Hero.ID"),
        ("GuildLevel.*_ID", "Item.ID"),
        ("GuildAcrossReward.*_ID", "Item.ID"),
        ("SignIn.Item", "Item.ID"), ("SignInChest.SpriteID", "-"), ("GodOrderReward.*_ID", "Item.ID"), ("GodOrderSeason.*_ID", "Item.ID"),
        ("ShootMerge*.ItemID", "ShootMergeItem.ID"),
        ("LocalActivityTask.ActivityID", "LocalActivity.ID"), ("ActivityDeed.Func", "SystemFunc.FuncName"),
        ("ActivityTask.ActivityID", "-"), // an activity or an entry of the carnival; ActivityTablesTests follows it
        ("GuildTask.RewardID_*", "Item.ID"), ("GuildTask.HeroType", "GuildTaskHeroType.ID"),
        ("GuildCampaignReward.ChapterID", "Chapter.ID"), ("GuildBoss.ID", "Hero.ID"), ("GuildBossReward.ID", "GuildBoss.ID"),
        ("Recommend.FuncName", "SystemFunc.FuncName"),
        ("*.*Item*ID*", "Item.ID"), ("*.SpiritStone*_ID", "Item.ID"), ("*.SoulStoneID", "Item.ID"), ("*.GiveCostID", "Item.ID"),
        ("*.ConsumeID", "Item.ID"), ("*.Reward*_ID", "Item.ID"), ("*.AppStoreID", "-"), ("*.ID", "-"),
    ];

    // What an item stands for, by its kind.
    static readonly Dictionary<ItemType, string> meanings = new()
    {
        [ItemType.RewardHero] = "Hero.ID", [ItemType.SoulStone] = "Hero.ID", [ItemType.RewardEquip] = "Equip.ID",
        [ItemType.RewardArtifact] = "Artifact.ID", [ItemType.RewardMount] = "MountData.ID", [ItemType.PetEquip] = "PetEquip.ID",
        [ItemType.PlayerHeadFrame] = "HeroSkill.ID", [ItemType.PlayerHeadTitle] = "HeroSkill.ID",
        [ItemType.PlayerHeadTitleRob] = "HeroSkill.ID",
    };

    /// <summary>
    /// From a target like "Hero.ID" to all values of that column as text. Follow fills an entry
    /// when the target is first needed, so the table is read once and not for each cell.
    /// </summary>
    readonly Dictionary<string, HashSet<string>> known = [];
    readonly List<string> dead = [];

    [Fact]
    public void EveryNumberNamesARow()
    {
        foreach (string table in ShippedTables.All.Names)
        {
            // An empty table has no columns to check. The columns come from the first row, so all
            // rows of a table need the same keys: Follow indexes each row by them.
            if (ShippedTables.All[table] is not [var first, ..] rows) continue;
            foreach (string column in first.Keys)
            {
                // Narrow rules must stand before wide ones: "StartItem.ID" is followed to Item
                // only because its own rule comes before "*.ID", which would drop it. If no rule
                // fits, the default tuple leaves the target null.
                string? target = rules.FirstOrDefault(rule => Fits(rule.Columns, table, column)).Target;
                // A column that ends in ID can't slip by without a rule. "*.ID" doesn't catch it,
                // as it fits only columns whose whole name is ID. Columns with other names and no
                // rule are passed over silently.
                if (target is null && column.EndsWith("ID"))
                    dead.Add($"{table}, column {column}: say in the rules of this test what it refers to");
                if (target is null or "-") continue;
                foreach (var row in rows) Follow(table, row, column, target);
            }
        }
        // What ItemParam refers to depends on the kind of the item in the same row, which a rule
        // for a whole column can't express. Kinds that meanings doesn't list are not followed.
        foreach (var item in ShippedTables.All["Item"])
            if (meanings.TryGetValue((ItemType)Convert.ToInt32(item["ItemType"]), out string? target))
                Follow("Item", item, "ItemParam", target);
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
    }

    [Fact]
    public void EveryWayLeadsToAScreen()
    {
        string[] others = ["", "url", "Pay"]; // tasks without a button, web pages and orders
        foreach (string table in ShippedTables.All.Names.Where(LeadsToScreens))
            foreach (var row in ShippedTables.All[table])
                if ((string)row["GotoViewName"]! is var screen && !others.Contains(screen) && !Screens.Has(screen))
                    dead.Add($"{table} {Describe(row)}: there is no screen {screen}");
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
    }

    [Fact]
    public void EveryLockedFeatureSaysAtWhichLevelItOpens()
    {
        var features = ShippedTables.All["SystemFunc"].ToDictionary(static row => $"{row["FuncName"]}");
        Assert.All(features.Values, feature =>
        {
            // The words are taken before the loop moves feature on. A feature without a goal of
            // its own opens with the one it requires, so the goal is looked for up that chain but
            // must stand in the words of the feature where it began.
            string words = $"{feature["Description"]}";
            while (feature["RequireGoal_1"] is null && feature["RequireFunc"] is string before) feature = features[before];
            // A slot without a goal passes, since null turns into an empty text, which every text
            // contains. VeteranLevel goals need not be mentioned.
            foreach (int slot in new[] { 1, 2 })
                if ($"{feature[$"RequireType_{slot}"]}" != "VeteranLevel") Assert.Contains($"{feature[$"RequireGoal_{slot}"]}", words);
        });
    }

    [Fact]
    public void EveryTaskCountsWhatItsWordsSay()
    {
        const int LevelsOfAChapter = 1000;
        int told = 0;
        foreach (string table in ShippedTables.All.Names)
            foreach (var row in ShippedTables.All[table].Where(static row => row.ContainsKey("TaskGoal") && row.ContainsKey("Description")))
            {
                // The words may name the goal or any number in TaskParam. Only numbers in the
                // words that nothing asks for are faults; a number that is asked for but not told
                // is let through.
                long[] asked = [Convert.ToInt64(row["TaskGoal"]), .. AmountsIn(row["TaskParam"])];
                long[] words = [.. AmountsIn(row["Description"])];
                told += words.Length;
                // A level may be told by its place in the chapter: if 2005 is asked for, the words
                // may say 5, as 2005 % 1000 is 5.
                if (words.Except(asked).Except(asked.Select(static level => level % LevelsOfAChapter)).Any())
                    dead.Add($"{table} {Describe(row)}: \"{row["Description"]}\" counts {string.Join(", ", asked)}");
            }
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
        // Without this the test would also pass if the pattern found no numbers at all.
        Assert.True(told > 500, $"only {told} numbers were read");

        // Group 2 is the Chinese sign for ten thousand, if there is one: "3万" counts as 30000.
        static IEnumerable<long> AmountsIn(object? text) => Amount().Matches($"{text}")
            .Select(static found => long.Parse(found.Groups[1].Value) * (found.Groups[2].Length > 0 ? 10_000 : 1));
    }

    [Fact]
    public void EveryConditionIsKnown()
    {
        // A condition is known if it has a row here or if a class of its name with "Checker"
        // behind it stands in the namespace of TaskChecker. Cells that are empty or hold no text
        // are skipped.
        var rows = ShippedTables.All["Condition"].Select(static row => $"{row["Name"]}").ToHashSet();
        foreach (string table in ShippedTables.All.Names)
            foreach (var row in ShippedTables.All[table])
                foreach (var (column, value) in row)
                    if ((column == "TaskType" || column.StartsWith("RequireType")) && value is string { Length: > 0 } name
                        && !rows.Contains(name)
                        && typeof(TaskChecker).Assembly.GetType($"{typeof(TaskChecker).Namespace}.{name}Checker") is null)
                        dead.Add($"{table} {Describe(row)}: there is no condition {name}");
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
    }

    [Fact]
    public void EveryFeatHasItsFourAchievements()
    {
        // The ID of a task without its last digit is the ID of its feat: 120 to 129 belong to feat
        // 12. A feat without tasks counts 0 and fails, and so does one with more than four.
        var steps = ShippedTables.All["Task"].CountBy(static task => Convert.ToInt32(task["ID"]) / 10).ToDictionary();
        Assert.All(ShippedTables.All["Feat"], feat => Assert.Equal(4, steps.GetValueOrDefault(Convert.ToInt32(feat["ID"]))));
    }

    [Fact]
    public void EveryPictureIsThereAndEveryFigureHasItsName()
    {
        Resources.AddFolder(DataFolder.Content);
        var names = Resources.Load<OrvPlugin.UI.NameTable>("models/figures")!;
        foreach (var icon in ShippedTables.All["Icon"])
        {
            // Either form will do: a drawing below art, or a tree at the path itself.
            string path = $"{icon["AtlasName"]}/{icon["SpriteName"]}";
            if (Resources.FindFile($"art/{path}.svg") is null && Resources.FindFile($"{path}.tree") is null)
                dead.Add($"Icon {icon["ID"]}: there is no {path}");
        }
        // Takes two steps: the name table turns the prefab into the name of a model, and that
        // model must have its file. Either one missing is the same fault.
        foreach (var hero in ShippedTables.All["Hero"])
            if (names.Find((string)hero["Prefab"]!) is not { } model || Resources.FindFile($"models/{model}.tree") is null)
                dead.Add($"Hero {hero["ID"]}: there is no figure {hero["Prefab"]}");
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
    }

    /// <summary>
    /// Each case names a column and how the path of its icons has to begin. The last argument
    /// narrows the rows: an ItemType keeps items of that kind, a text keeps the row with that key,
    /// and without it all rows count.
    /// </summary>
    [Theory]
    [InlineData("ItemRating", "NormalFrame", "ui/frames/slot-")]
    [InlineData("ItemRating", "ClipFrame", "ui/frames/clip-frame-")]
    [InlineData("HeroRating", "Frame", "ui/frames/card-frame-")]
    [InlineData("ArtifactRating", "Icon", "ui/marks/rating-")]
    [InlineData("Achieve", "Frame", "ui/frames/portrait-")]
    [InlineData("Item", "Icon", "ui/frames/portrait-", ItemType.PlayerHeadFrame)]
    [InlineData("Misc", "Value", "ui/frames/portrait-", "Player.DefaultFrame")]
    [InlineData("Misc", "Value", "ui/frames/clip-frame-", "Hero.DefaultHeroFrame")]
    [InlineData("Misc", "Value", "models/hero/", "Player.DefaultAvatar")]
    public void FramesFitWhatTheySurround(string table, string column, string drawing, object? kind = null)
    {
        var icons = ShippedTables.All["Icon"].ToDictionary(static icon => $"{icon["ID"]}", static icon =>
            $"{icon["AtlasName"]}/{icon["SpriteName"]}");
        var rows = ShippedTables.All[table].Where(row => row[column] is not null && kind switch
        {
            ItemType type => Convert.ToInt32(row["ItemType"]) == (int)type,
            string key => (string)row["Key"]! == key,
            _ => true,
        }).ToList();
        // Assert.All passes on an empty list, so a kind or key that fits no row would go unnoticed
        // without this.
        Assert.NotEmpty(rows);
        Assert.All(rows, row => Assert.StartsWith(drawing, icons[$"{row[column]}"]));
    }

    [Fact]
    public void NoTextIsEmptyOrThereTwice()
    {
        foreach (var (table, column) in new[]
        {
            ("Hero", "Description"), ("Hero", "Story"), ("HeroSkill", "Description"), ("History", "Story"), ("Equip", "Description"),
            ("Artifact", "Description"), ("MountData", "Intro"), ("Task", "Description"), ("Hero", "Name"), ("Equip", "Name"),
            ("History", "Name"), ("ExclusiveSkill", "Description"),
        })
        {
            // Plain bonuses may say the same; what is told may not.
            var texts = ShippedTables.All[table].Select(row => (string)row[column]!).Where(text =>
                table != "HeroSkill" || text.Contains('，')).ToList();
            // A null cell survives the cast and is reported here like a blank one. HeroSkill is
            // different: its filter keeps only texts with a full-width comma, so blank ones don't
            // get this far.
            dead.AddRange(texts.Where(string.IsNullOrWhiteSpace).Select(_ => $"{table}, column {column}: an empty text"));
            dead.AddRange(texts.GroupBy(static text => text).Where(static same => same.Count() > 1).Select(same =>
                $"{table}, column {column}: \"{same.Key}\" is there {same.Count()} times"));
        }
        Assert.True(dead.Count == 0, string.Join('\n', dead.Take(40)));
    }

    void Follow(string table, Dictionary<string, object?> row, string column, string target)
    {
        // An empty cell refers to nothing. Zero is excused in MeridianType only, as && binds
        // tighter than ||; in other columns it is looked up like any number.
        if (row[column] is not { } value || value is 0 && column == "MeridianType") return;
        // "ShootMergeReward.ID %;" becomes the name and ";". Without a mark the separator is a
        // line break, which leaves a cell of one line whole.
        var (name, separator) = target.Split(" %") is [var only, var parted] ? (only, parted) : (target, "\n");
        if (!known.TryGetValue(name, out var there))
        {
            string[] parts = name.Split('.');
            // Both sides are compared as text in the invariant culture, so a number in one table
            // meets the same number written as text in another.
            known[name] =
                there = [.. ShippedTables.All[parts[0]].Select(other => Convert.ToString(other[parts[1]], CultureInfo.InvariantCulture)!)];
        }
        // Each part is looked up and reported by itself. In lists parted by commas only what
        // stands before "|" is the ID: "101|5,102|3" looks up 101 and 102.
        foreach (string part in Convert.ToString(value, CultureInfo.InvariantCulture)!.Split(separator))
            if (!there.Contains(separator == "," ? part.Split('|')[0] : part))
                dead.Add(
                    $"{table} {string.Join(" ", row.Take(2).Select(static cell => $"{cell.Key}={cell.Value}"))}, "
                        + $"column {column}: {name} has no {part}");
    }

    static bool LeadsToScreens(string table) => ShippedTables.All[table] is [var row, ..] && row.ContainsKey("GotoViewName");

    /// <summary>Its first two cells, which tell it from others.</summary>
    static string Describe(Dictionary<string, object?> row) =>
        string.Join(" ", row.Take(2).Select(static cell => $"{cell.Key}={cell.Value}"));

    /// <summary>
    /// Escaping comes first, so that the dot stands for itself and only the star becomes a
    /// wildcard. The anchors make the pattern fit the whole name: "*.ID" fits "Hero.ID" but not
    /// "Hero.SkillID".
    /// </summary>
    static bool Fits(string pattern, string table, string column) =>
        Regex.IsMatch($"{table}.{column}", $"^{Regex.Escape(pattern).Replace(@"\*", ".*")}$");

    /// <summary>
    /// The lookbehind skips a digit right behind an opening brace, so a placeholder like {0}
    /// doesn't count as an amount.
    /// </summary>
    [GeneratedRegex(@"(?<!\{)(\d+)(万?)")]
    private static partial Regex Amount();
}
