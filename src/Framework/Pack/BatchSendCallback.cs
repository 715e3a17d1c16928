namespace OrvPlugin.Pack;

/// <summary>Joins the outcomes of several requests into one.</summary>
public sealed class BatchSendCallback(Action<bool> onDone)
{
    int total, count;
    bool success = true;

    /// <summary>Calls back once when all of these are settled, and says whether all succeeded.</summary>
    public static void Await(List<PackItem> packs, Action<bool> onDone)
    {
        if (packs.Count == 0) onDone(true);
        else packs.ForEach(new BatchSendCallback(onDone).AddPack);
    }

    /// <summary>Waits for this request too.</summary>
    public void AddPack(PackItem pack)
    {
        pack.CallBack += PackCallback;
        pack.Dropped += CountOne;
        total++;
    }

    public void PackCallback(PackItem pack)
    {
        success &= pack.Success;
        CountOne();
    }

    void CountOne()
    {
        if (++count == total) onDone(success);
    }
}
