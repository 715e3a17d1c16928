using Game.Tests.Scene;

namespace Game.Tests.Ui;

/// <summary>Nobody presses by mistake what has just taken the place of something else, and everybody can go on a moment later.</summary>
public sealed class LatePressTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly List<string> happened = [];

    public void Dispose() => stage.Dispose();

    static NoticeTip Notice => UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!;

    [Fact]
    public void WhoIsSignedOutRightAfterAResultCanSignInAgain()
    {
        UnaskedDialogs.Interrupt(static () => ScreenSamples.Of(typeof(TeamUpDialog))!());
        Client.Login.Logout();
        stage.Until(static () => UI.Load.CurrentLoad == UIType.Load_Login, "the login");
        stage.Run(1.5f);
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    [Fact]
    public void WhatComesUpBehindALoadingScreenIsSeenBeforeItTakesAPressAndAQuestionOverThatTakesOneAtOnce()
    {
        LoadingBar.Show("行路中", null);
        MainUICamera.instance.IgnoreLatePresses(1);
        NoticeTip.Show(new("网络错误", 1, "重试", () => happened.Add("again")) { MustBeAnswered = true });
        stage.Run(2);
        Press(Notice.butOK);
        Assert.Equal(["again"], happened);
        LoadingBar.IsLoaded = true;
        stage.Until(static () => !LoadingBar.IsShowing, "the end of the loading bar");
        Assert.False(MainUICamera.instance.IsTouchEnabled);
        stage.Run(1.5f);
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    void Press(Node button)
    {
        stage.Tap(button.Rect!.OnScreen.Center, 0.05f);
        stage.Run(0.1f);
    }
}
