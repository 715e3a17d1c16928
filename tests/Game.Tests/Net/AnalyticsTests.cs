/*
 * Signs in a new account or sends game events, then compares what a ListeningDevice noted as
 * reports. The device has to be in place before the stage signs in, so the fields stand in that
 * order and are disposed of in reverse. The sharing test uses a listener node instead, since its
 * result comes back as a message.
 */
using OrvPlugin.Pack;

namespace Game.Tests.Net;

public sealed class AnalyticsTests : IDisposable
{
    readonly ListeningDevice device = new();
    readonly SignedInStage stage = new(Account.New);

    public void Dispose()
    {
        stage.Dispose();
        device.Dispose();
    }

    [Fact]
    public void TheWayIntoTheGameIsReportedAndWhatADeveloperDoesIsNot()
    {
        // OrderBy is stable and puts false before true, so the registration comes first and the
        // set reports keep their own order.
        Assert.Equal(["AccountRegistration", "setAccount[value, 10001]", "setName[value, Wukong]", "setServer[value, 1]",
            "setLevel[value, 1]"],
            device.Reports.OrderBy(static report => report.StartsWith("set")));
        device.Reports.Clear();
        new PackItem { A = "GM_Pay", CallBack = static _ => Client.EventMgr.SendEvent(EventEnum.PaySuccess, []) }.InvokeCallback();
        Assert.Empty(device.Reports);
        Assert.Equal("普通_01-03(1003)", ModAnalytics.GetCampaignLevelID(Client.Campaign[1003]!));
    }

    /// <summary>
    /// From 0 to 3 stars is both a first win and a first 3Rank, from 2 to 3 just the latter, and a
    /// fight that was not won reports nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 3, "Campaign_Win_First[1003, 1] Campaign_Win_3Rank[1003, 1]"), InlineData(0, 2, "Campaign_Win_First[1003, 1]")]
    [InlineData(2, 3, "Campaign_Win_3Rank[1003, 1]"), InlineData(3, 3, ""), InlineData(0, 0, "", false)]
    public void AWinIsReportedWhenItIsNews(int starsBefore, int stars, string reports, bool isBeaten = true)
    {
        device.Reports.Clear();
        Client.EventMgr.Send(new LevelWon(1003, starsBefore, stars, false, false, isBeaten) { What = EventEnum.Game_Campaign_Win });
        Assert.Equal(reports, string.Join(' ', device.Reports));
    }

    [Fact]
    public void AComputerSaysThatItCannotShare()
    {
        var listener = new Engine.Node("Sharer").Add<DesktopDeviceTests.DeviceListener>();
        SDKManager.SetSocialCallBack("Sharer", "Hear");
        SDKManager.Share("", []);
        // The listener reads any code as an OrderResultCode, so the bare numbers are compared.
        Assert.Equal((int)SocialResultCode.NotSupport, (int)Assert.Single(listener.Heard));
    }
}
