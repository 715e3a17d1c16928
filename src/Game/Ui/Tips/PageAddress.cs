using OrvPlugin.Http;

namespace GameUI;

/// <summary>Gives the player the address of a page that no browser has opened, or the page itself where nobody else can reach it.</summary>
[OrvPlugin.ScriptHost.NotForScripts]
public sealed class PageAddress : Component
{
    protected override void OnEnable() => World.Get<AppEvents>().PageUnopened += Offer;
    protected override void OnDisable() => World.Get<AppEvents>().PageUnopened -= Offer;

    static void Offer(string address)
    {
        if (OwnServices.Has(address))
        {
            ServicePage.Read(address);
            return;
        }
        string page = Label.Escape(new Uri(address).GetLeftPart(UriPartial.Path)); // what follows may be the player's key to the account
        NoticeTip.Show(new($"没有找到浏览器，打不开这个网页：\n{page}", 2, "复制网址", "关闭", Copy, null));

        void Copy()
        {
            SDKManager.CopeToClipboard(address);
            TextTip.Show("已复制");
        }
    }
}
