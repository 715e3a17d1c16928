using Engine;

namespace OrvPlugin.Http;

/// <summary>Hears the end of a transfer; error is null when it succeeded.</summary>
public delegate void OnHttpResponse(string? error, Transfer transfer);

/// <summary>Hears how far a transfer has come, from 0 to 1.</summary>
public delegate void OnProgress(float progress);

/// <summary>Posts forms and gets files. Everything is called back on the main thread.</summary>
public sealed class HttpManager : Component
{
    public const float DEFAUT_TIMEOUT = 20;
    public const string TIMEOUT_ERROR = "TimeOut";

    public static void SimplePost(string url, HttpForm form, OnHttpResponse? onResponse, OnProgress? onProgress = null) => throw new NotImplementedException();
    public static void Post(string url, HttpForm form, OnHttpResponse? onResponse, OnProgress? onProgress, float timeOut) => throw new NotImplementedException();
    public static void SimpleGet(string url, OnHttpResponse? onResponse, OnProgress? onProgress = null) => throw new NotImplementedException();

    /// <summary>Gets a file; without a time-out when it is 0 or less.</summary>
    public static void Get(string url, OnHttpResponse? onResponse, OnProgress? onProgress, float timeOut) => throw new NotImplementedException();
}
