namespace Game.Tests.State;

/// <summary>Signs, makes up days and opens boxes, while days and months go by.</summary>
sealed class RandomSignIn : RandomFeature
{
    public override void Prepare() => Give(ItemType.Gem, 500);

    public override ClientModule[] Synced => [Client.SignIn];

    public override Action[] Requests => [Sign, Sign, Remedy, OpenBox, Sleep, Refresh, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        .. SignIn.SignedDays.Select(static day => $"signed on day {day}"),
        .. SignIn.RewardedPackages.Select(static days => $"opened the box of {days} days"),
        $"signs {SignIn.SignInCount} of {SignIn.TotalSignInCount}, {SignIn.CurrentRemedyCount} made up",
        $"signed today {SignIn.NormalSign} {SignIn.VIPSign} {SignIn.RemedySign}, dot {SignIn.NotifyMark.IsNotify}",
        $"gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount}",
    ];

    static ModSignIn SignIn => Client.SignIn;

    void Sign()
    {
        if (SignIn.TodaySignInData!.IsDue) SignIn.SignIn(static (isDone, _, _) => Assert.True(isDone));
        else Refused("SignIn", "SignIn");
    }

    void Remedy()
    {
        int day = SignIn.FindFirstRemedy();
        if (SignIn.CanRemedySign(day)) SignIn.SignInList![day].RemedySignIn(null);
        else Refused("SignIn", "RemedySignIn", SignIn.Month, day);
    }

    void OpenBox()
    {
        var box = SignIn.ContinuedRewardList!.Values.FirstOrDefault(static box => box.CanGetReward);
        if (box is not null) box.GetSignInReward(static (isDone, _) => Assert.True(isDone));
        else Refused("SignIn", "GetSignInReward", Any(SignIn.ContinuedRewardList.Keys));
    }

    void Sleep() => Play.Clock.Time += TimeSpan.FromHours(Random.Next(40));
    void Refresh() => SignIn.RefreshSignIn(Assert.True);

    void AskWrongly() => Any<Action>(
    [
        () => Refused("SignIn", "RemedySignIn", SignIn.Month % 12 + 1, SignIn.FindFirstRemedy()),
        () => Refused("SignIn", "RemedySignIn", SignIn.Month, SignIn.FindFirstRemedy() + 1),
        () => Refused("SignIn", "RemedySignIn", SignIn.Month, 0),
        () => Refused("SignIn", "GetSignInReward", 0),
    ])!();
}
