namespace MergeBlock;

/// <summary>What the main board opens by itself: the day's sign-in once, a completed task, and an offer on the day's first visits.</summary>
public sealed class DailyPrompts : ClientModule
{
    const int GiftVisit = 1, VipVisit = 2;

    /// <summary>Tests of other things switch it off.</summary>
    public bool IsOn { get; set; } = true;

    bool hasOpened;
    long signInOffered;

    /// <summary>
    /// Opens one at most, and only while nothing lies over the board. Offers wait for a visit without other news and the end of the game.
    /// </summary>
    public void Check()
    {
        if (!IsOn || Host.Menu.Top?.Page is not MainBoard board) return;
        if (!ClientData.Sign.CheckSigned() && signInOffered < TimeUtil.TodayStamp) OfferSignIn();
        else if (ClientData.Task.IsCompleted()) Open(TaskDialog.Show);
        else if (!hasOpened && !PlayBoard.Ins!.IsUnderWay) switch (ClientData.Sign.LoginGame())
        {
            case GiftVisit when board.gift.Active: board.OnClickSpecialOffer(); break;
            case VipVisit: board.OnClickVip(); break;
        }
    }

    void OfferSignIn()
    {
        signInOffered = TimeUtil.TodayStamp;
        Open(DailySignDailog.Show);
    }

    void Open(Action page)
    {
        hasOpened = true;
        page();
    }

    public override void LoadData() => EventManager.NewDayEvent.Register((_, _) => Check());
}
