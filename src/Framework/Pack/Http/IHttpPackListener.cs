namespace OrvPlugin.Pack.Http;

/// <summary>Hears what <see cref="HttpPack"/> does, and decides on the requests that have failed.</summary>
public interface IHttpPackListener
{
    void OnStartSend(IReadOnlyList<PackItem> sendList);
    void OnEndSend(IReadOnlyList<PackItem> sendList);

    /// <summary>True queues the request again; otherwise it is called back with its failure.</summary>
    /// <param name="index">Its place among the failed ones of its batch.</param>
    bool OnErrorResponse(int index, PackItem pack);

    /// <summary>A request has succeeded and was called back.</summary>
    void OnFinish(PackItem pack);
}
