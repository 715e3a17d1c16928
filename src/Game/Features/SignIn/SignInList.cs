namespace GameClient;

/// <summary>A month as the server defines it.</summary>
public sealed class SignInList
{
    public SignInList(JObject json)
    {
        Year = json["Year"].AsInt();
        Month = json["Month"].AsInt();
        Version = json["Version"].AsInt();
        foreach (var day in json["List"].AsArray()) List.Add(day[0].AsInt(), new(day.AsArray()));
        foreach (var chest in json["Reward"].AsArray()) RewardList.Add(chest[0].AsInt(), new(chest.AsArray()));
    }

    public int Year { get; }
    public int Month { get; }
    public int Version { get; }

    /// <summary>The days by their number, and the boxes by the signs that they take.</summary>
    public SortedDictionary<int, SignInData> List { get; } = [];
    public SortedDictionary<int, SignInRewardData> RewardList { get; } = [];
}

public enum SignInState { AlreadySignIn, NeedVIP, CanSign, CanVipSignIn, NotToday, CanRemedySignIn }

/// <summary>Hears how a sign went, with the reward and its VIP double; each is null when it wasn't paid.</summary>
public delegate void SignInCallback(bool isDone, RewardItemInfo? normalReward, RewardItemInfo? vipReward);

/// <summary>A day of the month: [day, item, amount, VIP level, gems for making it up].</summary>
public sealed class SignInData(JArray json)
{
    public int Day { get; } = json[0].AsInt();
    public ItemAmount Reward { get; } = new(json[1].AsInt(), json[2].AsInt());

    /// <summary>The level from which the reward is paid twice; 0 for never.</summary>
    public int VIP { get; } = json[3].AsInt();
    public int RemedyCost { get; } = json[4].AsInt();

    public bool IsVipDouble => VIP != 0 && Client.Me.VIPLevel >= VIP;

    /// <summary>Whether a sign would pay something now.</summary>
    public bool IsDue => GetState() is SignInState.CanSign or SignInState.CanVipSignIn;

    /// <summary>Whether it is today and still has something to give, if only at a higher VIP level.</summary>
    public bool CanSignIn => IsDue || GetState() == SignInState.NeedVIP;

    public bool RedPointCanSignIn => IsDue || Client.SignIn is { RemedySign: false, LeftRemedyCount: > 0, LeftNotSignCount: > 0 };

    public SignInState GetState()
    {
        var signIn = Client.SignIn;
        if (Day > signIn.CurrentDay) return SignInState.NotToday;
        if (Day < signIn.CurrentDay)
            return signIn.SignedDays.Contains(Day) ? SignInState.AlreadySignIn
                : signIn.CanRemedySign(Day) ? SignInState.CanRemedySignIn : SignInState.NotToday;
        if (!signIn.NormalSign) return SignInState.CanSign;
        return VIP < 1 || signIn.VIPSign ? SignInState.AlreadySignIn : IsVipDouble ? SignInState.CanVipSignIn : SignInState.NeedVIP;
    }

    public void RemedySignIn(SignInCallback? onDone) => Client.SignIn.RemedySignIn(this, onDone);
}

/// <summary>A box for so many signs in the month: [signs, picture, [[item, amount], ...]].</summary>
public sealed class SignInRewardData(JArray json)
{
    public int NeedDay { get; } = json[0].AsInt();
    public int SpriteID { get; } = json[1].AsInt();
    public List<ItemAmount> RewardItems { get; } = [.. ItemAmount.ReadList(json[2]).Where(static item => item.Data is not null)];

    public string SpriteNormal => $"Icon_UI_Chest_Normal_{SpriteID}";
    public string SpriteOpen => $"Icon_UI_Chest_Open_{SpriteID}";

    public RewardState State => Client.SignIn.SignInCount < NeedDay ? RewardState.Doing
        : Client.SignIn.RewardedPackages.Contains(NeedDay) ? RewardState.Rewarded : RewardState.Completed;

    public bool CanGetReward => State == RewardState.Completed;

    public List<RewardItemInfo> ListRewards() => RewardItems.ConvertAll(static item => new RewardItemInfo(item));

    public void GetSignInReward(Action<bool, List<RewardItemInfo>>? onDone)
    {
        List<RewardItemInfo> rewards = [];
        Client.DataPack.Ask("SignIn", "GetSignInReward", [NeedDay], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            Client.SignIn.RewardedPackages.Add(NeedDay);
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), rewards = ListRewards());
        });
    }
}
