/*
 * Posts requests for house adverts to the open platform and keeps the latest answer in AdInfo. The
 * VekoAdInfo that GetAd makes holds on to its VekoAds, so that a reward is claimed through the
 * same RequestAPI. AdShowTime stands apart: it judges by the clock whether adverts may show, and
 * GetAd doesn't ask it.
 */
using OrvPlugin.Http;
using OrvPlugin.UI;

namespace Shell;

/// <summary>Fetches adverts for our own other games, one at a time.</summary>
public sealed class VekoAds(ClientConfig config)
{
    public VekoAdInfo? AdInfo { get; private set; }

    /// <summary>
    /// The window is read anew each time, so a switch that arrives during play counts from then on.
    /// </summary>
    public bool IsShow => config.AdHideTime is not { } window || new AdShowTime(window).IsShow(TimeUtil.Now);

    /// <summary>Tells what went wrong, or null; then the last advert stays.</summary>
    public void GetAd(Action<string?>? onDone) => RequestAPI("get_adv", [], (data, error) =>
    {
        if (data is not null) AdInfo = new(data, this);
        onDone?.Invoke(error);
    });

    [OrvPlugin.ScriptHost.NotForScripts]
    internal void RequestAPI(string page, HttpForm more, Action<JObject?, string?> onDone)
    {
        HttpForm form = [new("app_id", config.VekoAppID), new("udid", SDKManager.GetDeviceID()), .. more];
        HttpManager.SimplePost($"{Client.Config.OpenPlatformURL}/api/Adv/{page}", form, (error, transfer) =>
        {
            // Only code 1 is a success. A missing code reads as 0 and so fails with the reply's
            // msg.
            if (error is not null)
            {
                Log.Error(error);
                onDone(null, error);
            }
            else if (JObject.OptParse(transfer.Text, null) is not { } reply) onDone(null, "返回值为空");
            else if (reply["code"].OptInt(0) == 1) onDone(reply["data"].OptObject(), null);
            else onDone(null, reply["msg"].OptString());
        });
    }
}

public enum VekoAdType { Install = 1, View = 2 }

public sealed class VekoAdInfo(JObject json, VekoAds service)
{
    public int ID { get; } = json["id"].OptInt(0);
    public VekoAdType ADType { get; } = json["type"].OptEnum(VekoAdType.View);
    public string ADUrl { get; } = json["url"].OptString();

    /// <summary>A link, or the path of one of the game's own drawings.</summary>
    public string ImageUrl { get; } = json["img"].OptString();

    public bool IsRewarded { get; private set; } = json["rewarded"].OptBool(false);

    public void ShowPicture(Picture picture)
    {
        if (ImageUrl.Contains("://")) picture.ShowWhenLoaded(new DownloadTexture($"{DataFolder.User}/ADImages/{ID}", ImageUrl));
        else picture.Path = ImageUrl;
    }

    public void GetReward(Action<bool> onDone) => service.RequestAPI("get_adv_reward", new() { { "adv_id", ID } }, (data, error) =>
    {
        if (error is not null) CommonTip.Show(Label.Escape(error));
        bool isGranted = data?["reward"].OptBool(false) ?? false;
        // Once true it stays true, even if a later request is refused.
        IsRewarded |= isGranted;
        onDone(isGranted);
    });
}

/// <summary>The hours of the week without house adverts: [[first day, last day], [from hour, until hour]], Sunday being 0.</summary>
public sealed class AdShowTime(JArray window)
{
    const int Week = 7;

    /// <summary>A window that makes no sense hides nothing.</summary>
    public bool IsShow(DateTime now)
    {
        if (Numbers(0) is not [var startDay, var endDay] || !IsDay(startDay) || !IsDay(endDay)) return true;
        if (Numbers(1) is not [var startHour, var endHour]) return true;
        // Adding Week keeps both differences from going below 0, so a window may run over the
        // weekend. For [5, 1], days is 3: Sunday gives daysIn 2 and lies inside, Wednesday gives 5
        // and lies outside.
        int daysIn = ((int)now.DayOfWeek - startDay + Week) % Week, days = (endDay - startDay + Week) % Week;
        // The hours apply to each day of the window, and endHour itself is outside: [8, 22] hides
        // from 8:00 to 21:59.
        return daysIn > days || now.Hour < startHour || now.Hour >= endHour;
    }

    static bool IsDay(int day) => day is >= 0 and < Week;

    /// <summary>
    /// A missing or wrong entry gives an empty array, which fails the two-number patterns above; an
    /// unreadable number becomes -1, which is no day.
    /// </summary>
    int[] Numbers(int place) => window.ElementAtOrDefault(place)?.GetArray()?.ToArray(static number => number.OptInt(-1)) ?? [];
}
