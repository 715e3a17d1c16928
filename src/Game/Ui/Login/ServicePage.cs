using System.Net;
using System.Text.RegularExpressions;
using OrvPlugin.Http;
using OrvPlugin.ScriptHost;

namespace GameUI;

/// <summary>The pages of the game's own services, shown in the game: a phone can't reach what runs on this machine alone.</summary>
[NotForScripts]
public static partial class ServicePage
{
    public static bool IsOwn(string address) =>
        ModConfig.LocalServices is { Length: > 0 } own && address.StartsWith(own, StringComparison.Ordinal);

    public static void Read(string address) => HttpManager.SimpleGet(address, static (error, transfer) =>
    {
        if (error is null) NoticeTip.Show(new(TextOf(transfer.Text), 1, "知道了", null));
        else TextTip.Show("网络不给力，请稍后再试");
    });

    /// <summary>A page's title and paragraphs without their marks.</summary>
    static string TextOf(string page) =>
        string.Join("\n\n", Paragraph().Matches(page).Select(static found => Label.Escape(WebUtility.HtmlDecode(found.Groups[1].Value))));

    [GeneratedRegex("<(?:h1|p)>(.*?)</(?:h1|p)>", RegexOptions.Singleline)]
    private static partial Regex Paragraph();
}
