namespace Realm.Modules;

/// <summary>Mounts. The ridden one stands in the player's profile as well, for others to see.</summary>
[Feature("Mount")]
sealed class MountActions : ModuleActions
{
    /// <summary>Has a mount come for as much as one with all stars turns into; gives item rows, the mount among them.</summary>
    public JArray CallMount(int mountID)
    {
        Check(Me["Mount"][mountID] is not JObject, "您已拥有该坐骑");
        var reward = Tables.All<Item>().FirstOrDefault(item => item.ItemType == ItemType.RewardMount && item.ItemParam == mountID);
        var data = DataOf(mountID);
        Check(reward is not null && data.DecomposeItemID is not null, "该坐骑无法召唤");
        Bag.Take(data.DecomposeItemID.Value, data.Worth[^1]);
        Bag.Give(reward.ID, 1);
        return [Bag.Rows, 1];
    }

    /// <summary>The first new name is free.</summary>
    public void Rename(int mountID, string name)
    {
        var mount = Find(mountID);
        Nickname.Check(name, "名字", MountRules.LongestName);
        if (mount.RenameTime++ > 0) Bag.Take(ItemType.Gold, Tables.Number("Mount.RenameCost"));
        mount.Name = name;
        Show(mount);
    }

    /// <summary>Gives the mount with its new star.</summary>
    public JArray UpgradeStar(int mountID)
    {
        var mount = Find(mountID);
        var data = DataOf(mountID);
        Check(mount.Star < data.BaseStar + data.MaxBreakTime, "坐骑已达最高星级");
        var price = Tables.All<MountBreakData>().FirstOrDefault(step => step.Rarity == data.Rarity && step.BreakTime == mount.Star);
        if (price?.ItemID is { } item) Bag.Take(item, price.ItemAmount ?? 0);
        JourneysOf(mount).Change(0); // what has been saved up to now counts by the old star
        mount.Star++;
        JourneysOf(mount).Change(0);
        Show(mount);
        return [mount.Json.Copy()];
    }

    /// <summary>Spends a free journey; gives how many are left, and since when more are saved.</summary>
    public JArray UseShoes(int mountID)
    {
        var mount = Find(mountID);
        var journeys = JourneysOf(mount);
        Check(journeys.Has(1), "免费次数不足");
        journeys.Change(-1);
        Show(mount);
        return [journeys.Value, journeys.RestoreStart];
    }

    public void Follow(int mountID)
    {
        var mount = Find(mountID);
        Check(Ridden is null, "请先下马");
        Me["Player"]["FollowMount"] = mount.Json.Copy();
    }

    public void CancelFollow(int mountID)
    {
        Check(Ridden == mountID, "您没有骑乘该坐骑");
        Me["Player"].Remove("FollowMount");
    }

    /// <summary>Lets a mount go for what it turns into at its star.</summary>
    public void Free(int mountID)
    {
        var mount = Find(mountID);
        var data = DataOf(mountID);
        Check(data.DecomposeItemID is not null, "该坐骑无法放生");
        Bag.Give(data.DecomposeItemID.Value, data.Worth[mount.Star - 1]);
        Me["Mount"].Remove($"{mountID}");
        if (Ridden == mountID) Me["Player"].Remove("FollowMount");
    }

    /// <summary>By newer game data they may save more journeys than before.</summary>
    internal void BeginSession()
    {
        foreach (var json in Me["Mount"])
        {
            var mount = new Mount(json.AsObject());
            if (Tables.Find<MountData>(mount.ID) is null) continue;
            JourneysOf(mount).Fit();
            Show(mount);
        }
    }

    /// <summary>
    /// Gives the player a mount that they don't have, and what it turns into for all further ones. The row ends with its sex.
    /// </summary>
    [Receives(ItemType.RewardMount)]
    internal JArray Receive(Item item, int amount)
    {
        var data = DataOf(item.ItemParam!.Value);
        int copies = amount;
        if (copies > 0 && Me["Mount"][data.ID] is not JObject)
        {
            var mount = new Mount(new()) { ID = data.ID, Name = data.Name, Star = data.BaseStar, Sex = Random.Next(2) };
            JourneysOf(mount).Change(-JourneysOf(mount).Max);
            Me["Mount"][data.ID] = mount.Json;
            copies--;
        }
        int left = data.DecomposeItemID is { } substitute ? Bag.Give(substitute, data.Worth[data.BaseStar - 1], copies)[1].AsInt() : 0;
        return [item.ID, amount, left, Find(data.ID).Sex];
    }

    int? Ridden => Me["Player"].Get("FollowMount.ID").GetInt();

    Mount Find(int id) => Me["Mount"][id] is JObject json ? new(json) : throw Refusal.Because("您没有该坐骑");
    MountData DataOf(int id) => Tables.Find<MountData>(id) ?? throw Refusal.Because("没有这样的坐骑");

    RestoringValue JourneysOf(Mount mount)
    {
        var data = DataOf(mount.ID);
        return new(mount.FreeShoes, ByStar(data.ShoesStoreLimit, mount.Star), ByStar(data.RecoverTime, mount.Star), Now);
    }

    // Others see the mount as it is.
    void Show(Mount mount)
    {
        if (Ridden == mount.ID) Me["Player"]["FollowMount"] = mount.Json.Copy();
    }

    static int ByStar(string values, int star) => int.Parse(values.Split('|')[star - 1]);

    sealed class Mount(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }
        public string Name { get => Get(""); set => Set(value); }
        public int Star { get => Get(1); set => Set(value); }
        public int Sex { get => Get(0); set => Set(value); }
        public int RenameTime { get => Get(0); set => Set(value); }

        /// <summary>The free journeys that it has saved.</summary>
        public JObject FreeShoes => Group();
    }

    sealed record MountData(int ID, string Name, int Rarity, int BaseStar, int MaxBreakTime, string RecoverTime, string ShoesStoreLimit,
        int? DecomposeItemID, string? DecomposeItemAmount)
    {
        /// <summary>How much of the item it turns into, by stars.</summary>
        public int[] Worth => DecomposeItemAmount!.Numbers<int>();
    }

    sealed record MountBreakData(int Rarity, int BreakTime, int? ItemID, int? ItemAmount);
}
