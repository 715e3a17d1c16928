namespace GameClient;

/// <summary>A mount that a player owns.</summary>
public sealed class MountInfo
{
    /// <summary>Reads a mount as the server gives it.</summary>
    public MountInfo(JObject json)
    {
        Data = Client.Mount.MountDatas[json["ID"].AsInt()];
        Name = json["Name"].AsString();
        Star = json["Star"].AsInt();
        Sex = json["Sex"].AsInt();
        RenameTime = json["RenameTime"].OptInt(0);
        FreeShoesInfo = new(this);
        FreeShoesInfo.Init(json["FreeShoes"].AsObject());
    }

    /// <summary>One that the player just got. From now on it saves up free journeys.</summary>
    public MountInfo(int id, int sex = 0)
    {
        Data = Client.Mount.MountDatas[id];
        Name = Data.Name;
        Star = Data.BaseStar;
        Sex = sex;
        FreeShoesInfo = new(this);
        FreeShoesInfo.SetValue(0, Client.System.NowTimeStamp);
    }

    public MountData Data { get; }
    public string Name { get; set; }
    public int Star { get; }
    public int Sex { get; }
    public int RenameTime { get; set; }
    public FreeShoesInfo FreeShoesInfo { get; }

    /// <summary>How many stars it has gained.</summary>
    public int BreakTime => Star - Data.BaseStar;

    public bool HasAllStars => BreakTime >= Data.MaxBreakTime;
    public bool IsRidden => Client.Me.FollowMount?.Data == Data;

    /// <summary>What the next star takes; null when there is none to be had.</summary>
    public ItemAmount? NextStarPrice =>
        HasAllStars
            ? null
            : Client.Mount.MountBreakDatas.GetValueOrDefault(Data.Rarity)?.GetValueOrDefault(Star)?.Material.FirstOrDefault();

    public bool CanGainStar => NextStarPrice is { } price && price.Data.NowAmount >= price.Amount;

    /// <summary>What it is worth at its star.</summary>
    public int SpeedUp => Data.SpeedUp[Star];
    public int MaxValue => Data.ShoesStoreLimit[Star];
    public int RestoreTime => Data.RecoverTime[Star];

    /// <summary>What it would turn into.</summary>
    public ItemAmount DecomposeItem => new(Data.DecomposeItemData!, Data.DecomposeItemAmount[Star]);
}

/// <summary>The free journeys across the city that a mount has saved.</summary>
public sealed class FreeShoesInfo(MountInfo mount) : AutoRestoreValue(false, mount.MaxValue, mount.RestoreTime)
{
    public MountInfo MountInfo { get; private set; } = mount;

    /// <summary>Goes over to another mount.</summary>
    public void SetConfig(MountInfo mount)
    {
        MountInfo = mount;
        SetConfig(mount.MaxValue, mount.RestoreTime);
    }
}
