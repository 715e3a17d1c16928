namespace MergeBlock;

/// <summary>What the main board opens by itself: the sign-in once a day, a completed task, and an offer on the first visits.</summary>
public sealed class DailyPrompts : ClientModule
{
    const int GiftVisit = 1, VipVisit = 2;

    /// <summary>Tests of other things switch it off.</summary>
    public bool IsOn { get; set; } = true;

    bool hasOpened;

    /// <summary>The last day on which the sign-in was opened. Whoever closed it finds it by its dot.</summary>
    static long SignInOffered { get => Host.Save["SignInOffered"].OptLong(0); set => Host.Save["SignInOffered"] = value; }

    /// <summary>
    /// Opens one at most, and only while nothing lies over the board. Offers wait for a visit without other news and the end of the game.
    /// </summary>
    public void Check()
    {
        if (!IsOn || Host.Menu.Top?.Page is not MainBoard board) return;
        bool isSigned = ClientData.Sign.CheckSigned();
        if (!isSigned && TimeUtil.IsOver(SignInOffered)) OfferSignIn();
        else if (ClientData.Task.IsCompleted()) Open(TaskDialog.Show);
        else if (isSigned && !hasOpened && !PlayBoard.Ins!.IsUnderWay) switch (ClientData.Sign.LoginGame())
        {
            case GiftVisit when board.gift.Active: board.OnClickSpecialOffer(); break;
            case VipVisit: board.OnClickVip(); break;
        }
    }

    void OfferSignIn()
    {
        SignInOffered = TimeUtil.TodayStamp;
        Open(DailySignDailog.Show);
    }

    void Open(Action page)
    {
        hasOpened = true;
        page();
    }

    public override void LoadData() => EventManager.NewDayEvent.Register((_, _) => Check());
}
