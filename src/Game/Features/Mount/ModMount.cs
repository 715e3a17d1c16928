using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMount Mount => Find<ModMount>();
}

/// <summary>All mounts of the game data, and those that the player owns.</summary>
public sealed class ModMount : ClientModule
{
    /// <summary>Whether the player has been told of the free journeys since the login.</summary>
    public static bool hasAlertRidingUseShoes;

    public OrderedDictionary<int, MountData> MountDatas { get; } = [];

    /// <summary>What stars take, by rarity and present star.</summary>
    public Dictionary<int, Dictionary<int, MountBreakData>> MountBreakDatas { get; } = [];
    public OrderedDictionary<int, MountInfo> MountInfos { get; } = [];

    /// <summary>The gold for a new name, after the first.</summary>
    public int RenameCost => Client.System.GetMiscValue<int>("Mount.RenameCost");

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Mount");

    /// <summary>Has a mount come that the player doesn't have yet.</summary>
    public void CallMount(int id, Action<bool>? onDone) => Client.DataPack.Ask("Mount", "CallMount", [id], onDone, reply =>
    {
        if (reply.Count > 1) Client.Bag.ApplyItemAmount(reply[0].GetArray(), null); // the mount is among them
        else Keep(new(reply[0].AsObject()));
    });

    public void ChangeName(int id, string name, Action<bool>? onDone)
    {
        if (!MountInfos.ContainsKey(id)) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "Rename", [id, name], onDone, _ =>
        {
            var mount = MountInfos[id];
            mount.Name = name;
            if (mount.RenameTime++ > 0) Client.Me.Gold.ChangeAmount(-RenameCost);
            Keep(mount);
        });
    }

    /// <summary>Gives it another star, unless it has all.</summary>
    public void UpgradeStar(int id, Action<bool>? onDone)
    {
        if (MountInfos.GetValueOrDefault(id) is not { HasAllStars: false }) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "UpgradeStar", [id], onDone, reply =>
        {
            var old = MountInfos[id];
            if (MountBreakDatas.GetValueOrDefault(old.Data.Rarity)?.GetValueOrDefault(old.Star) is { } step)
                foreach (var price in step.Material) price.Data.ChangeAmount(-price.Amount);
            Keep(new(reply[0].AsObject()));
        });
    }

    /// <summary>Spends a free journey, if there is one.</summary>
    public void UseShoes(int id, Action<bool>? onDone)
    {
        if (MountInfos.GetValueOrDefault(id) is not { FreeShoesInfo.NowValue: > 0 }) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "UseShoes", [id], onDone, reply =>
        {
            var mount = MountInfos[id];
            mount.FreeShoesInfo.SetValue(reply[0].AsInt(), reply[1].AsLong());
            Keep(mount);
        });
    }

    /// <summary>Mounts it, if the player walks.</summary>
    public void Follow(int id, Action<bool>? onDone)
    {
        if (!MountInfos.ContainsKey(id) || Client.Me.FollowMount is not null) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "Follow", [id], onDone, _ => Client.Me.FollowMount = MountInfos[id]);
    }

    /// <summary>Gets off, if the player rides this one.</summary>
    public void CancelFollow(int id, Action<bool>? onDone)
    {
        if (!IsRidden(id)) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "CancelFollow", [id], onDone, static _ => Client.Me.FollowMount = null);
    }

    /// <summary>Lets it go, for what it turns into.</summary>
    public void Free(int id, Action<bool>? onDone)
    {
        if (!MountInfos.ContainsKey(id)) onDone?.Invoke(false);
        else Client.DataPack.Ask("Mount", "Free", [id], onDone, _ =>
        {
            var worth = MountInfos[id].DecomposeItem;
            worth.Data.ChangeAmount(worth.Amount);
            MountInfos.Remove(id);
            if (IsRidden(id)) Client.Me.FollowMount = null;
        });
    }

    public override void InitData(DbAccess db)
    {
        hasAlertRidingUseShoes = false;
        db.ReadTable("MountData", "ID", MountDatas, static row => new(row));
        for (var row = db.ReadFullTable("MountBreakData"); row.Read();)
        {
            var data = new MountBreakData(row);
            if (!MountBreakDatas.TryGetValue(data.Rarity, out var stars)) MountBreakDatas.Add(data.Rarity, stars = []);
            stars.Add(data.BreakTime, data);
        }
    }

    public override void InitInfo(JObject json)
    {
        foreach (var token in json["Mount"].OptObject())
        {
            if (token is not JObject mount) continue;
            int id = mount["ID"].AsInt();
            if (KnownData.Has(MountDatas.GetValueOrDefault(id), "Mount", id)) Keep(new(mount));
        }
    }

    public override void ResetInfo() => MountInfos.Clear();

    public override void ResetData()
    {
        MountDatas.Clear();
        MountBreakDatas.Clear();
        hasAlertRidingUseShoes = false;
    }

    static bool IsRidden(int id) => Client.Me.FollowMount?.Data.ID == id;

    // The profile may have made a mount of its own from what it says of the ridden one.
    void Keep(MountInfo mount)
    {
        MountInfos[mount.Data.ID] = mount;
        if (IsRidden(mount.Data.ID)) Client.Me.FollowMount = mount;
    }
}
