using Engine;
using OrvPlugin.Common;

namespace OrvPlugin.Http;

/// <summary>Hears the end of a transfer; error is null when it succeeded.</summary>
public delegate void OnHttpResponse(string? error, Transfer transfer);

/// <summary>Hears how far a transfer has come, from 0 to 1.</summary>
public delegate void OnProgress(float progress);

/// <summary>Posts forms and gets files. Everything is called back on the main thread.</summary>
public sealed class HttpManager : Singleton<HttpManager>
{
    public const float DEFAUT_TIMEOUT = 20;
    public const string TIMEOUT_ERROR = "TimeOut";

    readonly List<HttpRequest> _reqests = [];

    /// <summary>A server that sends nothing for so long has gone, however long the request as a whole may take.</summary>
    public static TimeSpan MostSilence { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>The one in charge, made when it is first needed.</summary>
    public static HttpManager ins => Ins ?? Make();

    public static void SimplePost(string url, HttpForm form, OnHttpResponse? onResponse, OnProgress? onProgress = null) =>
        Post(url, form, onResponse, onProgress, DEFAUT_TIMEOUT);

    /// <summary>Posts a form; without a time-out when it is 0 or less.</summary>
    public static void Post(string url, HttpForm form, OnHttpResponse? onResponse, OnProgress? onProgress, float timeOut) =>
        ins._reqests.Add(new(url, new FormUrlEncodedContent(form), onResponse, onProgress, timeOut));

    internal static void Post(string url, HttpContent body, OnHttpResponse onResponse) =>
        ins._reqests.Add(new(url, body, onResponse, null, DEFAUT_TIMEOUT));

    public static void SimpleGet(string url, OnHttpResponse? onResponse, OnProgress? onProgress = null) =>
        Get(url, onResponse, onProgress, DEFAUT_TIMEOUT);

    /// <summary>Gets a file; without a time-out when it is 0 or less.</summary>
    public static void Get(string url, OnHttpResponse? onResponse, OnProgress? onProgress, float timeOut) =>
        ins._reqests.Add(new(url, null, onResponse, onProgress, timeOut));

    protected override void OnFrame()
    {
        double now = RealTime.Now;
        for (int i = 0; i < _reqests.Count;)
        {
            var request = _reqests[i];
            bool isDone = request.LookForEnd(now);
            // It leaves the list first, so that it is called back once even if that fails.
            if (isDone) _reqests.RemoveAt(i); else i++;
            if (isDone) request.CallOnDone();
            request.CallOnProgress();
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        foreach (var request in _reqests) request.Cancel();
    }

    static HttpManager Make()
    {
        var node = new Node("HttpManager(Auto)");
        node.KeepAcrossScenes();
        return node.Add<HttpManager>();
    }
}
