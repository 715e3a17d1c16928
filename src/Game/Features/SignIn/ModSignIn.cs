namespace GameClient;

public sealed partial class Client
{
    public static ModSignIn SignIn => Find<ModSignIn>();
}

/// <summary>The monthly sign-in.</summary>
public sealed class ModSignIn : ClientModule
{
    /// <summary>What the player has done today, by the names that the realm uses as well.</summary>
    public const string NormalKey = "SignIn_Normal", VIPKey = "SignIn_VIP", RemedyKey = "SignIn_Remedy";

    readonly CachedCopy<SignInList> cache = new("SignIn", static json => new(json));
    int madeUp;

    public NotifyMark NotifyMark { get; } = new();

    /// <summary>The month that is held, which may be an old one.</summary>
    public SignInList? List => cache.Value;

    /// <summary>The month of which the counts are; 0 until the server has told them.</summary>
    [NotASetting] public int Month { get; private set; }

    [NotASetting] public int SignInCount { get; private set; }
    [NotASetting] public int TotalSignInCount { get; private set; }
    [NotASetting] public int CurrentRemedyCount { get; private set; }

    /// <summary>How many days of the story's road have come.</summary>
    public int DaysOnTheRoad => CountDaysOnTheRoad(
        TotalSignInCount - madeUp, NormalSign, Client.Me.CreateAt, Client.System.NowTimeStamp, Client.System.DaytimeLineHour);

    [NotASetting] public HashSet<int> SignedDays { get; private set; } = [];

    /// <summary>The boxes that were taken, by the signs that they take.</summary>
    [NotASetting] public HashSet<int> RewardedPackages { get; private set; } = [];

    /// <summary>What was done today: the sign, its VIP double, making up a day.</summary>
    public bool NormalSign => Client.System.DailyValue[NormalKey].OptBool(false);
    public bool VIPSign => Client.System.DailyValue[VIPKey].OptBool(false);
    public bool RemedySign => Client.System.DailyValue[RemedyKey].OptBool(false);

    public int CurrentMonth => Client.System.GameDay.Month;
    public int CurrentDay => Client.System.GameDay.Day;

    /// <summary>This month's days and boxes; null while they aren't known.</summary>
    public SortedDictionary<int, SignInData>? SignInList => Current?.List;
    public SortedDictionary<int, SignInRewardData>? ContinuedRewardList => Current?.RewardList;

    public SignInData? TodaySignInData => SignInList?.GetValueOrDefault(CurrentDay);

    /// <summary>Whether today can be signed or a day made up.</summary>
    public bool CanSignIn => TodaySignInData is { RedPointCanSignIn: true };

    public int LeftRemedyCount => Client.Me.VIPLevel.Data.RemedyCount - CurrentRemedyCount;

    /// <summary>The days that were missed before the last one that was signed.</summary>
    public int LeftNotSignCount => SignedDays.DefaultIfEmpty(1).Max() - SignInCount;

    /// <summary>
    /// Each day that is signed, but not those made up later; and once today is signed, all since the player came, so that whoever has
    /// stayed away catches up. The realm asks this too.
    /// </summary>
    public static int CountDaysOnTheRoad(int signedInTime, bool isTodaySigned, long cameAt, long now, int dayHour)
    {
        int sinceThen = (now.ToDateTime().AddHours(-dayHour).Date - cameAt.ToDateTime().AddHours(-dayHour).Date).Days + 1;
        return isTodaySigned ? Math.Max(signedInTime, sinceThen) : signedInTime;
    }

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("SignIn");

    public int FindFirstRemedy() => Enumerable.Range(1, SignedDays.Count + 1).First(day => !SignedDays.Contains(day));

    /// <summary>Whether this is the day to be made up next, and today is the time for it.</summary>
    public bool IsNextRemedy(int day) => NormalSign && !RemedySign && day < CurrentDay && day == FindFirstRemedy();

    public bool CanRemedySign(int day) => LeftRemedyCount > 0 && IsNextRemedy(day);

    /// <summary>Asks for the month, if another is held, and then for the player's state.</summary>
    public void RefreshSignIn(Action<bool>? onDone = null)
    {
        JArray held = [List?.Version ?? 0, List?.Year ?? 0, List?.Month ?? 0];
        Client.DataPack.Ask("SignIn", "GetData", held, isDone => { if (!isDone) onDone?.Invoke(false); }, reply =>
        {
            if (reply is not [JObject month, ..] || cache.Replace(month)) TryRefreshSignIn(onDone);
            else onDone?.Invoke(false);
        });
    }

    public void TryRefreshSignIn(Action<bool>? onDone) =>
        Client.DataPack.Ask("SignIn", "RefreshSignIn", null, onDone, (SignInStateReply reply) =>
        {
            Month = reply.Month;
            SignInCount = reply.Count;
            TotalSignInCount = reply.Total;
            CurrentRemedyCount = reply.Remedies;
            madeUp = reply.MadeUp;
            SignedDays = Marked(reply.Days);
            RewardedPackages = Marked(reply.Boxes);
            var today = Client.System.DailyValue;
            today[NormalKey] = reply.IsSigned;
            today[VIPKey] = reply.IsDoubled;
            today[RemedyKey] = reply.IsRemedied;
            CheckNotify();
            Client.EventMgr.SendEvent(EventEnum.System_RefreshSignIn, []);
        });

    /// <summary>Signs today, or takes its VIP double.</summary>
    public void SignIn(SignInCallback? onDone)
    {
        var day = Client.System.DailyValue; // another object tomorrow
        if (TodaySignInData is not { IsDue: true } asked) onDone?.Invoke(false, null, null);
        else Sign(FindSigned, "SignIn", null, onDone, (SignInReply reply) =>
        {
            var flags = Client.System.DailyValue;
            var paid = (Turns(NormalKey, reply.IsSigned), Turns(VIPKey, reply.IsDoubled));
            flags[NormalKey] = reply.IsSigned;
            flags[VIPKey] = reply.IsDoubled;
            return paid;

            bool Turns(string key, bool isSet) => isSet && !flags[key].OptBool(false);
        });

        // The clock may be past the end of a day by which the realm has counted.
        SignInData FindSigned() => ReferenceEquals(day, Client.System.DailyValue) ? asked : TodaySignInData ?? asked;
    }

    /// <summary>Makes up a day that was missed.</summary>
    public void RemedySignIn(SignInData day, SignInCallback? onDone)
    {
        if (!CanRemedySign(day.Day)) onDone?.Invoke(false, null, null);
        else Sign(() => day, "RemedySignIn", [Month, day.Day], onDone, (RemedyReply reply) =>
        {
            CurrentRemedyCount = reply.Remedies;
            madeUp++;
            Client.System.DailyValue[RemedyKey] = true;
            Client.Me.Gem.SetAmount(reply.Gem);
            return (true, day.IsVipDouble);
        });
    }

    public void CheckNotify() => NotifyMark.ChangeNotify(CanSignIn);

    public override void InitInfo(JObject json)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        cache.Load("Load SignIn cache failed! Delete the cache.");
        Hear(CheckNotify, EventEnum.Player_VIPLevelUp);
    }

    public override void Sync() => RefreshSignIn();

    public override void OnNewDay()
    {
        CheckNotify();
        if (Month != CurrentMonth) RefreshSignIn();
    }

    public override void ResetData()
    {
        NotifyMark.Reset();
        cache.Clear();
        SignedDays = [];
        RewardedPackages = [];
        Month = SignInCount = TotalSignInCount = CurrentRemedyCount = madeUp = 0;
    }

    SignInList? Current => List is { } held && held.Month == Month && Month == CurrentMonth ? held : null;

    static HashSet<int> Marked(JObject marks) => [.. marks.Keys.Where(key => marks[key].AsBool()).Select(int.Parse)];

    /// <param name="findDay">Says at the reply which day is signed: another may have begun since it was asked.</param>
    /// <param name="read">Takes the reply into the day's flags, and says what was paid.</param>
    void Sign<T>(Func<SignInData> findDay, string action, JArray? parameters, SignInCallback? onDone, Func<T, (bool, bool)> read)
        where T : SignedReply
    {
        RewardItemInfo? normal = null, vip = null;
        Client.DataPack.Ask("SignIn", action, parameters, isDone => onDone?.Invoke(isDone, normal, vip), (T reply) =>
        {
            SignInCount = reply.Count;
            TotalSignInCount = reply.Total;
            var day = findDay();
            SignedDays.Add(day.Day);
            var (isPaid, isDoubled) = read(reply);
            normal = isPaid ? new(day.Reward) : null;
            vip = isDoubled ? new(day.Reward) : null;
            Client.Bag.ApplyItemAmount(reply.Rows, [.. new[] { normal, vip }.OfType<RewardItemInfo>()]);
            CheckNotify();
            Client.EventMgr.Send(new SignedIn(isPaid, isDoubled) { What = EventEnum.Player_SignIn });
            Client.EventMgr.Send(new SignedIn(isPaid, isDoubled) { What = EventEnum.Week_SignIn });
        });
    }
}
