/*
 * Tests what the login screens accept, list and do on the back key. The MistakeIn checks need no
 * stage: they return the message for a mistake, or null. The other tests start a Stage with the
 * game, open screens through Show or the Load layer, and read their fields directly. The back key
 * is tried in two ways: by calling UI.Input.OnBack, or by pressing Escape through Remote, which
 * takes the whole way of a key.
 */
namespace Game.Tests.Ui;

public sealed class LoginScreensTests
{
    /// <summary>
    /// Pins the limits and their order. Two letters are too few and 16 too many, while 15 pass and
    /// lead on to the password. There 5 characters are too few and 21 too many; 20 pass and only
    /// then differ from the repeated 19. The case with 21 has an empty repetition, so length is
    /// judged before equality.
    /// </summary>
    [Theory]
    [InlineData("", "sesame1", "sesame1", "请输入账号")]
    [InlineData("ab", "sesame1", "sesame1", "您输入的用户名太短")]
    [InlineData("李小华", "sesame1", "sesame1", "您输入的用户名含有非法字符")]
    [InlineData("li_hua", "sesame1", "sesame1", "您输入的用户名含有非法字符")]
    [InlineData("abcdefghijklmno", "", "", "请输入密码")]
    [InlineData("abcdefghijklmnop", "sesame1", "sesame1", "您输入的用户名太长")]
    [InlineData("lihua", "12345", "12345", "您输入的密码太短")]
    [InlineData("lihua", "12345678901234567890", "1234567890123456789", "两次输入密码不一致")]
    [InlineData("lihua", "123456789012345678901", "", "您输入的密码太长")]
    [InlineData("lihua", "sesam e", "sesam e", "您输入的密码含有非法字符")]
    [InlineData("lihua", "sesame1", "sesame1", null)]
    public void TellsWhatIsWrongWithANewAccount(string account, string password, string repeated, string? mistake) =>
        Assert.Equal(mistake, RegisterUI.MistakeIn(account, password, repeated));

    /// <summary>
    /// The name is judged before the card. Cards have 18 places, where a small x may end them, or
    /// 15; month 13, 14 places and a trailing line break are refused. Latin names pass only with
    /// takesLatin, and even then not with a hyphen.
    /// </summary>
    [Theory]
    [InlineData("", "", "请输入姓名")]
    [InlineData("李", "", "您输入的姓名不正确")]
    [InlineData("sss", "", "您输入的姓名不正确")]
    [InlineData("阿依古丽·买买提", "", "请输入身份证号")]
    [InlineData("李华", "11010119900307123x", null)]
    [InlineData("李华", "110101199010107777", null)]
    [InlineData("李华", "110101199013077777", "您输入的身份证号不正确")]
    [InlineData("李华", "110101900307123", null)]
    [InlineData("李华", "11010190030712", "您输入的身份证号不正确")]
    [InlineData("李华", "110101199003071234\n", "您输入的身份证号不正确")]
    [InlineData("lihua", "110101900307123", null, true)]
    [InlineData("li-hua", "", "您输入的姓名不正确", true)]
    public void TellsWhatIsWrongWithACard(string name, string card, string? mistake, bool takesLatin = false) =>
        Assert.Equal(mistake, BindCardUI.MistakeIn(name, card, takesLatin));

    [Fact]
    public void WhatSomebodyTypedOfTheirCardIsGoneForTheNext()
    {
        using var stage = new Stage(withGame: true);
        BindCardUI.Show();
        // This screen lives in the Tip layer although its type is called Load_BindCard.
        var screen = UI.Tip.GetBaseUI<BindCardUI>(UIType.Load_BindCard)!;
        (screen.inpName.Text, screen.inpCard.Text) = ("李华", "11010119900307123X");
        screen.Close();
        BindCardUI.Show();
        // Read from the object fetched before closing: the screen is used again, so its fields
        // have to be emptied.
        Assert.Equal(("", ""), (screen.inpName.Text, screen.inpCard.Text));
    }

    [Fact]
    public void ListsTheNewestServersFirstAndThoseWithACharacterIfWanted()
    {
        using var stage = new Stage(withGame: true);
        var network = Client.Network;
        for (int i = 0; i < 25; i++)
            network.ServerList.Add(new() { ID = $"{i + 1}", Index = i, MeInfo = i is 3 or 12 ? new(1, 1, 0) : null });
        UI.Load.ShowUI<ServerList>(BaseUIInfo.Get(UIType.Load_SelectServer)!);
        var list = ServerList.instance;
        stage.Run();
        // Sections span ten numbers, and 25 servers make three, the last of them half full. The
        // newest section comes first and is the chosen one, beginning at index 20, which is server
        // 21.
        Assert.Equal(["021--025区", "011--020区", "001--010区"], Sections());
        Assert.Equal(20, list.nowSection[0].Index);

        list.togAccessable.On = true;
        stage.Run();
        // Characters exist at index 3 and 12, servers 4 and 13, so the section from 21 on drops
        // out. The servers shown stay those of the section chosen before.
        Assert.Equal(["011--020区", "001--010区"], Sections());
        Assert.Equal((20, true), (list.nowSection[0].Index, list.listPos.Active));

        EnterServer.Show();
        UI.Load.ShowUI<ServerList>(BaseUIInfo.Get(UIType.Load_SelectServer)!);
        stage.Run();
        // Opening the list anew forgets the filter, and all three sections are back.
        Assert.Equal((false, 3), (list.togAccessable.On, Sections().Length));

        // Takes away servers 4 and 13; the filter then finds nobody, and a notice replaces the
        // list.
        network.ServerList.RemoveAll(static server => server.MeInfo is not null);
        list.SetSectionData(true);
        Assert.Equal((false, true), (list.listPos.Active, list.noServer.Active));

        string[] Sections() =>
            [.. list.lopSections.GetItemList().Cast<ServerSectionItem>().Select(static item => item.labSectionName.Text)];
    }

    [Fact]
    public void TheBackKeyAsksOnceWhetherToQuit()
    {
        using var stage = new Stage(withGame: true);
        UserFeedback.Show();
        UI.Input.OnBack();
        // On the feedback page the back key doesn't ask about quitting; on the login page it does.
        Assert.DoesNotContain(UIType.Tip_Notice, UI.Tip.ShowList);

        LoginUI.Show("", "");
        stage.Run();
        UI.Input.OnBack();
        UI.Input.OnBack();
        var notice = UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!;
        // The second call comes while the question is open and must not queue another.
        Assert.Single(notice.TipDatas);
        notice.NoButton();
        UI.Input.OnBack();
        Assert.Equal("是否确认退出游戏？", notice.TipDatas.Single().Content);
        notice.OkButton();
        Assert.True(World.Current.Get<AppEvents>().IsQuitting);
    }

    [Theory, InlineData(UIType.Load_Login), InlineData(UIType.Load_Register)]
    public void TheBoardGoesWhileAWindowIsOpen(UIType page)
    {
        using var stage = new Stage(withGame: true);
        // Login and register are both opened by their base type; the info decides which screen it
        // is.
        UI.Load.ShowUI<SignInUI>(BaseUIInfo.Get(page)!);
        var screen = UI.Load.GetBaseUI<SignInUI>(page)!;
        Assert.Equal(1, Seen());
        NoticeTip.Show(new("是否确认退出游戏？", null));
        Assert.Equal(0, Seen());
        UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!.NoButton();
        Assert.Equal(1, Seen());
        screen.ReadAgreement();
        Assert.Equal(0, Seen());
        screen.Agreement.CloseAgreement();
        Assert.Equal(1, Seen());

        float Seen()
        {
            // A second is enough for the fade to end, so that exactly 0 or 1 can be expected.
            stage.Run(1);
            return screen.Entrance.Get<Fade>()!.Opacity;
        }
    }

    [Fact]
    public void TheBackKeyLeadsBackStepByStep()
    {
        using var stage = new Stage(withGame: true);
        RegisterUI.Show();
        stage.Run(1);
        Remote.Press(Key.Escape);
        Assert.Equal(UIType.Load_Login, UI.Load.CurrentLoad);
        Remote.Press(Key.Escape);
        Assert.Contains(UIType.Tip_Notice, UI.Tip.ShowList);
        Remote.Press(Key.Escape);
        // Escape answers the question like No: the notice goes and the game isn't left.
        Assert.DoesNotContain(UIType.Tip_Notice, UI.Tip.ShowList);
        Assert.False(World.Current.Get<AppEvents>().IsQuitting);
    }

    [Fact]
    public void TheNameTypedAtTheLoginIsStillThereAfterALookAtRegistering()
    {
        using var stage = new Stage(withGame: true);
        LoginUI.Show("", "");
        Login().inpAccount.Text = "lihua";
        Login().ShowRegister();
        stage.Run(1);
        Remote.Press(Key.Escape);
        stage.Run();
        Assert.Equal((UIType.Load_Login, "lihua"), (UI.Load.CurrentLoad, Login().inpAccount.Text));

        // Looks the screen up at each use, so the check reads whichever login screen is there
        // after coming back.
        static LoginUI Login() => UI.Load.GetBaseUI<LoginUI>(UIType.Load_Login)!;
    }

    [Theory]
    [InlineData(UIType.Load_UserFeedback)]
    [InlineData(UIType.Load_AgeAppropriate)]
    [InlineData(UIType.Load_GameNotice)]
    [InlineData(UIType.Load_SelectServer)]
    public void TheBackKeyLeadsFromThePagesToTheDoor(UIType page)
    {
        using var stage = new Stage(withGame: true);
        UI.Load.ShowUI<LoadUI>(BaseUIInfo.Get(page)!);
        stage.Run(1);
        Remote.Press(Key.Escape);
        Assert.Equal(UIType.Load_EnterServer, UI.Load.CurrentLoad);
    }

    [Fact]
    public void AnAgreementIsReadPageByPage()
    {
        using var stage = new Stage(withGame: true);
        RegisterUI.Show();
        var screen = UI.Load.GetBaseUI<RegisterUI>(UIType.Load_Register)!;
        var agreement = screen.Agreement;
        // The buttons to choose show only while the box isn't ticked, so it has to be off at
        // first.
        screen.togCheck.On = false;
        screen.ReadAgreement();
        agreement.LastPage();
        Assert.Equal(("1/3", true), (agreement.txtPageNum.Text, agreement.goChooseButtons.Active));
        // Five steps over three pages: turning stops at the last page, as going back stopped at
        // the first.
        for (int i = 0; i < 5; i++) agreement.NextPage();
        Assert.Equal("3/3", agreement.txtPageNum.Text);
        agreement.Agree();
        Assert.Equal((false, true), (agreement.Node.Active, screen.togCheck.On));
        screen.ReadAgreement();
        // Once agreed, there is nothing left to choose, and a plain close button takes the place
        // of the two.
        Assert.Equal((false, true), (agreement.goChooseButtons.Active, agreement.goCloseButton.Active));

        stage.Run(1);
        Remote.Press(Key.Escape); // reading commits to nothing
        // Escape closes just the agreement; the register screen below doesn't take the same press
        // as its own way back.
        Assert.Equal((false, UIType.Load_Register), (agreement.Node.Active, UI.Load.CurrentLoad));
    }
}
