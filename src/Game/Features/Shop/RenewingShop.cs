using OrvPlugin.Pack;

namespace GameClient;

/// <summary>A shop whose stock the server makes anew at set hours.</summary>
public abstract class RenewingShop
{
    public const float CheckInterval = 2;

    readonly string module;
    readonly NotifyMark dueMark;
    long lastTime;
    bool isFetching, hasStock;

    /// <param name="module">The module word of its requests.</param>
    protected RenewingShop(string module)
    {
        this.module = module;
        dueMark = NotifyMark.Below(NotifyMark);
    }

    /// <summary>The hour has brought a new stock. It is only fetched while somebody listens.</summary>
    public event Action? OnAutoRefresh;

    /// <summary>Lit while new goods wait.</summary>
    public NotifyMark NotifyMark { get; } = new();

    public abstract int ID { get; }

    /// <summary>The hours of a new stock, from the earliest.</summary>
    public abstract int[] RefreshTime { get; }

    /// <summary>When the stock was made, as far as it is known. One that is paid for doesn't change it.</summary>
    public long StockedAt => lastTime;

    public abstract bool CanRefresh { get; }

    public abstract SystemFunc GetFunc();

    /// <summary>Pays for a new stock.</summary>
    public abstract void RefreshShopItem(Action<bool>? onDone);

    /// <summary>Whether one of its hours has come since the stock was made.</summary>
    public bool IsAutoRefresh() => lastTime < ShopData.LastRenewal(RefreshTime, Client.System.NowTimeStamp);

    /// <summary>The hour of the next stock, counted from last midnight: 29 is five tomorrow.</summary>
    public int GetNextAutoRefreshTime() =>
        RefreshTime.FirstOrDefault(static hour => hour > Client.System.NowTime.Hour, RefreshTime[0] + 24);

    public void GetLastRefreshTime() => Client.DataPack.AskQuietly(module, "GetLastRefreshTime", [ID], null, reply =>
    {
        if (!hasStock) lastTime = reply[0].AsLong(); // a stock that is held keeps its own time, or it would pass for new
        Update();
    });

    /// <summary>Fetches the stock unless the one that is held is current; says whether there is one now, and whether it is new.</summary>
    public void GetShopItem(Action<bool, bool>? onDone, bool isQuiet = false)
    {
        if (hasStock && !IsAutoRefresh())
        {
            onDone?.Invoke(true, false);
            return;
        }
        long before = lastTime;
        isFetching = true;
        Client.DataPack.AddPack(new()
        {
            M = module, A = "GetShopItem", P = [ID], NotShowWating = isQuiet,
            CallBack = Fetched,
            OnDone = isDone => onDone?.Invoke(isDone, lastTime != before),
        });
    }

    /// <summary>Looks whether new goods are due.</summary>
    public virtual void Update()
    {
        bool isDue = GetFunc().Unlocked && IsAutoRefresh();
        dueMark.ChangeNotify(isDue);
        bool hadStock = hasStock;
        if (hadStock && !isDue || OnAutoRefresh is null || isFetching) return;
        GetShopItem((isDone, isNew) => { if (isNew || isDone && !hadStock) OnAutoRefresh?.Invoke(); }, isQuiet: true);
    }

    /// <summary>Takes the reply to "GetShopItem", and gives when its stock was made.</summary>
    protected abstract long TakeStock(JArray reply);

    void Fetched(PackItem pack)
    {
        if (pack.Success)
        {
            lastTime = TakeStock(pack.Msg);
            hasStock = true;
            Update();
        }
        isFetching = false;
    }
}
