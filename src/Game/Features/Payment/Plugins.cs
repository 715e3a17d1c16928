namespace GameClient;

/// <summary>What has orders paid.</summary>
public interface IPayPlugin
{
    bool IsPaying { get; }

    /// <summary>Calls back once, unless the player logs out; false also when nobody knows what became of the order.</summary>
    void Pay(PayOrderReq req, Action<bool> onDone);

    /// <summary>The orders that the device was paid for and still holds, as a text: [kind, {order: receipt}].</summary>
    string GetPaidOrder();

    /// <summary>Tells the device that these are settled.</summary>
    void ConsumeOrder(JObject result);

    /// <summary>Forgets what is under way.</summary>
    void ResetState();
}

/// <summary>What shows advertisements.</summary>
public interface IAdPlugin
{
    bool IsAdVideoReady { get; }

    void ShowAdVideo(Action<bool>? onDone);
    void ShowInterAds(Action<bool>? onDone);
    void ShowBannerAds(Action<bool>? onDone);
    void HideBannerAds(Action<bool>? onDone);

    /// <summary>Whether there are banners and interstitials at all, and so anything to be rid of.</summary>
    bool HasAdverts { get; }
}

static class Plugins
{
    /// <summary>Gives a module a plug-in in place of the present one, on a node whose name lets the device find it.</summary>
    public static T Install<T>(this ClientModule module, object? present) where T : Component, new()
    {
        if (present is T same) return same;
        (present as Component)?.Node.Destroy();
        return new Node(typeof(T).Name, module.Node).Add<T>();
    }
}
