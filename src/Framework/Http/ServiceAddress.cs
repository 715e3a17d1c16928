namespace OrvPlugin.Http;

/// <summary>Which addresses the game speaks to: secured ones anywhere, plain ones on this very computer only.</summary>
public static class ServiceAddress
{
    /// <summary>An address beginning with "https://" or, on this computer, "http://"; null for all others.</summary>
    public static Uri? ForHttp(string url) => Accept(url, Uri.UriSchemeHttps, Uri.UriSchemeHttp);

    /// <summary>An address beginning with "wss://" or, on this computer, "ws://"; null for all others.</summary>
    public static Uri? ForWebSocket(string url) => Accept(url, Uri.UriSchemeWss, Uri.UriSchemeWs);

    static Uri? Accept(string url, string secured, string plain) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) &&
        (address.Scheme == secured || address.Scheme == plain && address.IsLoopback) ? address : null;
}
