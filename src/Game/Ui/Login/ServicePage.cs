using OrvPlugin.Http;
using OrvPlugin.ScriptHost;

namespace GameUI;

/// <summary>The pages of the game's own services, shown in the game where there is no browser.</summary>
[NotForScripts]
public static class ServicePage
{
    public static void Read(string address) => HttpManager.SimpleGet(address, static (error, transfer) =>
    {
        if (error is null) NoticeTip.Show(new(Label.Escape(transfer.Text), 1, "知道了", null));
        else TextTip.Show("网络不给力，请稍后再试");
    });
}
