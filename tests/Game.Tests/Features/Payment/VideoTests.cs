/*
 * Checks when a video earns its reward, once by clicks and keys in a played game and once by
 * calling Client.Ad and sending the device message by hand. Both let time pass by
 * LanternFilm.Seconds, so they follow the film's length.
 */
namespace Game.Tests.Features;

public sealed class VideoTests
{
    [SampleOf(typeof(LanternFilm))] static void Film() => LanternFilm.Show(null);

    [Fact]
    public void OnlyAVideoWatchedToItsEndIsRewardedAndOnlyThreeADay() => PlayedGame.Play(Account.Tester, game =>
    {
        game.Click("看灯有礼");
        game.Click("观看");
        game.Read("这不是广告。这里没有广告，只有灯。");
        // A film left early doesn't count, so the loop below still begins at 0/3.
        game.Press(Key.Escape);
        int gold = Client.Me.Gold.Amount;
        game.Click("看灯有礼");
        for (int watched = 0; watched < 3; watched++)
        {
            game.Read($"今日已看 {watched}/3");
            game.Click("观看");
            game.Run(LanternFilm.Seconds);
            game.Click("确定");
        }
        // 2500 is the gold of all three videos together.
        Assert.Equal((gold + 2500, false), (Client.Me.Gold.Amount, Client.Ad.CanGetReward));
        game.Until(static () => !Studio.Find<VideoAdName>(UI.Dialog.Node).Exists(static entry => entry.IsWorking));
    });

    [Fact]
    public void ABannerNeitherEndsAVideoNorTakesItsReward()
    {
        using var stage = new SignedInStage();
        List<string> heard = [];
        Client.Ad.ShowAdVideo(isDone => heard.Add($"video {isDone}"));
        Client.Ad.HideBannerAds(isDone => heard.Add($"banner {isDone}"));
        // The code says a video succeeded, but the kind names the banner, so only the banner's
        // callback may answer.
        DeviceMessage.Send("SDKAd._AdCallback", (int)AdResultCode.ShowAdVideoSuccess, nameof(AdKind.HideBannerAd));
        stage.Run(0.1f);
        Assert.Equal(["banner True"], heard);
        stage.Run(LanternFilm.Seconds + 1);
        Assert.Equal(["banner True", "video True"], heard);
    }
}
