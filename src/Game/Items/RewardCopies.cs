using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// Something that the player can have only once: [number, how many, new amount of the substitute]. Further copies turn into the
/// substitute, and the rewards that are shown turn with them.
/// </summary>
public abstract class RewardCopies(SqlReader row) : ItemData(row)
{
    /// <summary>What a further copy turns into.</summary>
    protected abstract ItemAmount Substitute { get; }
    protected abstract bool IsKnown { get; }
    protected abstract bool IsOwned { get; }

    /// <summary>What the log says when it is unknown, and when other numbers are shown than given.</summary>
    protected abstract string UnknownText { get; }
    protected abstract string MismatchText { get; }

    protected abstract void AddToPlayer();

    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        if (!IsKnown)
        {
            Log.Error(UnknownText);
            return;
        }
        if (arr.Count > 2) Substitute.Data?.SetAmount(arr[2].AsInt());
        var shown = items.FindAll(reward => reward.Data == this);
        int count = arr[1].AsInt();
        if (shown.Count > 0 && shown.Sum(static reward => reward.Amount) != count) // a mount that is called comes without a list
        {
            Log.Error(MismatchText);
            count = Math.Max(count, shown.Count);
        }
        for (int i = 0; i < count; i++)
            if (i == 0 && !IsOwned) AddToPlayer();
            else if (i < shown.Count) Convert(shown[i]);
    }

    void Convert(RewardItemInfo reward)
    {
        reward.OriginItem = new(reward);
        reward.Data = Substitute.Data;
        reward.Amount = Substitute.Amount;
    }
}

/// <summary>A hero. Further copies turn into soul stones.</summary>
public sealed class RewardHero(SqlReader row) : RewardCopies(row)
{
    public HeroData? Hero => Client.Hero[ItemParam];
    protected override ItemAmount Substitute => new(Hero!.SoulStone!, Hero.SoulStoneConvert);
    protected override bool IsKnown => Hero is not null;
    protected override bool IsOwned => Hero!.MyInfo is not null;
    protected override string UnknownText => $"RewardHero::Sync() hero {ItemParam} not exsit !";
    protected override string MismatchText => $"RewardHero::Sync() hero {ItemParam} count does not match server returned count!";
    protected override void AddToPlayer() => Client.Me.AddHero(ItemParam);

    public override void OnUIGet(RewardItemInfo info)
    {
        if (info.Amount > 0 && Hero is { } hero) Client.EventMgr.OnGetNewHero?.Invoke(hero, info.OriginItem is null ? null : info);
    }
}

/// <summary>A mount, whose sex may be the fourth number. Further copies turn into what the game data say.</summary>
public sealed class RewardMount(SqlReader row) : RewardCopies(row)
{
    int sex;

    public MountData? Mount => Client.Mount.MountDatas.GetValueOrDefault(ItemParam);
    protected override ItemAmount Substitute => new(Mount!.DecomposeItemData!, Mount.DecomposeItemAmount.GetValueOrDefault(Mount.BaseStar));
    protected override bool IsKnown => Mount is not null;
    protected override bool IsOwned => Client.Mount.MountInfos.ContainsKey(ItemParam);
    protected override string UnknownText => $"RewardMount::Sync() mount {ItemParam} not exist !";
    protected override string MismatchText => $"RewardMount::Sync() Mount {ItemParam} count does not match server returned count!";
    protected override void AddToPlayer() => Client.Mount.MountInfos.Add(ItemParam, new(ItemParam, sex));

    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        sex = arr.Count > 3 ? arr[3].AsInt() : 0;
        base.Sync(arr, items);
    }

    public override void OnUIGet(RewardItemInfo info)
    {
        if (info.Amount > 0 && Mount is { } mount) Client.EventMgr.OnGetNewMount?.Invoke(mount, info.OriginItem is null ? null : info);
    }
}
