/*
 * Carries out one HTTP transfer. The constructor starts Read on a background task, and HttpManager
 * polls LookForEnd each frame until it returns true, then calls CallOnDone once and CallOnProgress
 * a last time. The task and the polling side share only progress and the cancellation source;
 * transfer is filled by the polling side alone, so it needs no lock.
 */
using Engine;
using OrvPlugin.Common;

namespace OrvPlugin.Http;

/// <summary>A transfer under way and those who wait for it. It runs in the background and is looked at every frame.</summary>
sealed class HttpRequest
{
    static readonly HttpClient others = new(new SocketsHttpHandler
    {
        Proxy = ServiceProxy.Instance,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    { Timeout = Timeout.InfiniteTimeSpan }; // each request has its own

    readonly Transfer transfer = new();
    readonly OnHttpResponse? onDone;
    readonly OnProgress? onProgress;
    readonly double AddTime = RealTime.Now;
    readonly float TimeOut;
    readonly CancellationTokenSource cancellation = new();
    readonly Task<byte[]> reading;
    volatile float progress;

    /// <summary>Starts a post, or a get when there is no body.</summary>
    public HttpRequest(string url, HttpContent? body, OnHttpResponse? onDone, OnProgress? onProgress, float timeOut)
    {
        this.onDone = onDone;
        this.onProgress = onProgress;
        TimeOut = timeOut;
        // Read is async, so an address it refuses ends as a failed task that LookForEnd reports,
        // not as an exception for the caller here.
        reading = Background.Run(() => Read(url, body));
    }

    /// <summary>Whether it has ended by now, well or not.</summary>
    public bool LookForEnd(double now)
    {
        if (reading.IsCompleted)
        {
            if (reading.IsCompletedSuccessfully)
            {
                transfer.Bytes = reading.Result;
                progress = 1;
            }
            else transfer.Error = reading.Exception?.InnerException?.Message ?? HttpManager.TIMEOUT_ERROR;
            transfer.IsDone = true;
        }
        else if (TimeOut > 0 && now - AddTime >= TimeOut)
        {
            // This only signals the task; the outcome is settled here without waiting for it to
            // stop.
            Cancel();
            transfer.Error = HttpManager.TIMEOUT_ERROR;
            transfer.IsDone = true;
        }
        return transfer.IsDone;
    }

    public void CallOnDone() => onDone?.Invoke(transfer.Error.Length > 0 ? transfer.Error : null, transfer);

    public void CallOnProgress()
    {
        transfer.Progress = progress;
        onProgress?.Invoke(progress);
    }

    public void Cancel() => cancellation.Cancel();

    async Task<byte[]> Read(string url, HttpContent? body)
    {
        // Addresses may carry a token, so messages don't show them.
        var address = ServiceAddress.ForHttp(url) ?? throw new HttpRequestException("The address is malformed or not secured");
        if (body is not null && !KnownServices.Has(address)) throw new HttpRequestException("Forms go to known services only");
        using var message = new HttpRequestMessage(body is null ? HttpMethod.Get : HttpMethod.Post, address) { Content = body };
        cancellation.CancelAfter(HttpManager.MostSilence);
        var client = OwnServices.Has(address) ? OwnServices.Client : others;
        // Returning as soon as the headers are in leaves the body to ReadBody, which can then
        // report progress and renew the silence limit with each part.
        using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
        response.EnsureSuccessStatusCode();
        return await ReadBody(response.Content);
    }

    async Task<byte[]> ReadBody(HttpContent content)
    {
        long? length = content.Headers.ContentLength;
        await using var stream = await content.ReadAsStreamAsync(cancellation.Token);
        using var body = new MemoryStream();
        byte[] part = new byte[64 * 1024];
        for (int count; (count = await stream.ReadAsync(part, cancellation.Token)) > 0;)
        {
            cancellation.CancelAfter(HttpManager.MostSilence); // from now on
            body.Write(part, 0, count);
            // Without a Content-Length progress stays 0 until LookForEnd sets it to 1; with one,
            // 64 KiB of 256 KiB gives 0.25.
            if (length > 0) progress = (float)body.Length / length.Value;
        }
        return body.ToArray();
    }
}
