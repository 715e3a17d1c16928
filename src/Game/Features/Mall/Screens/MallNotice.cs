namespace GameUI;

/// <summary>The ticker of a section, the newest line on top. It asks for more as long as it is shown.</summary>
public sealed class MallNotice : Component
{
    const float FirstAfter = 0.1f, Interval = 10;

    public MallType Type;
    public LoopListContent NoticeList = null!;
    public Node goEmpty = null!;

    float due;

    /// <summary>Puts the next fetch at so many seconds from now.</summary>
    public void FetchIn(float seconds) => due = seconds;

    protected override void OnEnable()
    {
        FetchIn(FirstAfter);
        List();
    }

    protected override void OnFrame()
    {
        if ((due -= Time.Delta) > 0) return;
        due = Interval;
        int actID = Type == MallType.One ? Client.Mall.MallLuckyOne.ID : Client.Mall.MallLuckyCat.ActivityInfo?.ID ?? 0;
        Client.Mall.GetMallBroadcast(Type, actID, (_, hasNews) => { if (hasNews && !IsDestroyed) List(); });
    }

    void List()
    {
        List<MallBroadcast> myList = [.. Enumerable.Reverse(Client.Mall.TickerOf(Type))];
        goEmpty.Active = myList.Count == 0;
        NoticeList.setData(myList, false);
    }
}

/// <summary>A line of a ticker.</summary>
public sealed class MallBroadcastItem : ListItem<MallBroadcast>
{
    public Label txtName = null!, txtAmount = null!;
    public Node goLuckyCat = null!, goLuckyOne = null!;

    public override void RefreshData()
    {
        txtName.Text = Info.nickname;
        goLuckyCat.Active = Info.type == MallType.LuckyCat;
        goLuckyOne.Active = Info.type == MallType.One;
        txtAmount.Write(Info.amount);
    }
}

/// <summary>When a section is open, and how long it still is.</summary>
public sealed class MallTime : Component
{
    public Node goTimeLeft = null!, goTimeOver = null!;
    public Label txtActivityTime = null!, txtLeftDay = null!, txtLeftTime = null!;

    long end;

    /// <param name="end">0 when it never ends; a time gone by when it isn't open.</param>
    public void SetData(string span, long end)
    {
        txtActivityTime.Text = span;
        this.end = end;
        Write();
    }

    protected override void OnCreate() => this.EachSecond(Write);

    void Write()
    {
        long left = Math.Max(end - Client.System.NowTimeStamp, 0);
        goTimeOver.Active = end != 0 && left == 0;
        goTimeLeft.Active = !goTimeOver.Active;
        txtLeftDay.Write((int)(left / ModSystem.OneDayTimeSeconds));
        txtLeftTime.Text = end == 0 ? "" : CommonUtil.GetFullFormatTime(left % ModSystem.OneDayTimeSeconds);
    }
}
