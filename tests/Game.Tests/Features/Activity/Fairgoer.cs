namespace Game.Tests.Features;

/// <summary>A new player of level 30 on the main screen, whose clock the test moves.</summary>
sealed class Fairgoer : IDisposable
{
    public const int Gold = 10100, Gem = 10200, CashTicket = 30700;

    public Fairgoer(DateTime time)
    {
        Clock = new() { Time = time };
        Stage = new(Account.New, clock: Clock);
        StoryShortcuts.RiseTo(30);
        Stage.Run();
        UI.EventMgr.RegisterListener();
        Client.Activity.Sync(); // the listeners weren't there for the first reply
        MainUI.Show();
        Stage.Run(1.5f);
    }

    public TestClock Clock { get; }
    public SignedInStage Stage { get; }

    public static int Held(int item) => Client.Item[item]!.NowAmount;

    public void Press(params string[] textsOrNames)
    {
        foreach (string one in textsOrNames) Stage.Press(one);
    }

    /// <summary>Scrolls to the row or card of this name, and presses a part of it.</summary>
    public void PressOn(string title, string part)
    {
        var row = Studio.Find<Label>(UI.Dialog.Node).Last(label => label.Text == title && label.Node.Name == "Name").Node
            .GetAbove<BaseLoopListItem>()!.Node;
        for (var view = row.GetAbove<ScrollView>(); view is not null; view = view.Node.Parent!.GetAbove<ScrollView>())
            view.Show(row.Rect!, smoothly: false);
        Stage.Run();
        Stage.Press(row.Find(part)!);
    }

    public void Read(string text) => Assert.Contains(text, Stage.Texts());

    /// <summary>Presses, reads the dialog of rewards and closes it; gives by how much an item has changed.</summary>
    public int Gain(int item, string heading, Action press)
    {
        int before = Held(item);
        press();
        Assert.Equal(heading, GetItemDialog.instance!.labTitle.Text);
        Press("确定");
        return Held(item) - before;
    }

    /// <summary>Buys something for cash tickets.</summary>
    public int Buy(int item, Action press) => Gain(item, "成功购买", () =>
    {
        press();
        Press("用券支付");
    });

    public int Claim(string title, int item) => Gain(item, title, () => PressOn(title, "Claim"));

    public int Exchange(string title, int item) => Gain(item, "成功兑换", () =>
    {
        PressOn(title, "Claim");
        Press("兑换");
    });

    public void Give(int item, int amount)
    {
        StoryShortcuts.Give(item, amount);
        Stage.Run();
    }

    /// <summary>Does something a number of times as far as the realm and the tasks can tell.</summary>
    public void Do(string deed, int times, Happening happening)
    {
        Client.DataPack.Ask("TaskShortcut", "See", [deed, times], Assert.True);
        for (int i = 0; i < times; i++) Client.EventMgr.Send(happening);
        Stage.Run();
    }

    public void Win(int times) => Do("PlayCampaign", times, new LevelWon(1003, 3, 3, false, false) { What = EventEnum.Game_Campaign_Win });

    public void Wait(double days)
    {
        Clock.Time += TimeSpan.FromDays(days);
        Stage.Run(4);
    }

    /// <summary>Whether the realm agrees to a request that is sent past the game's own checks.</summary>
    public bool Asks(string module, string action, params JToken[] parameters) => Stage.Allows(module, action, parameters);

    public void Dispose()
    {
        UI.EventMgr.Reset();
        Stage.Dispose();
    }
}
