using OrvPlugin.OrvGameCenter;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace Shell;

/// <summary>What a game sells for money: its rows of the table CasualProduct. All that is paid goes to <see cref="Host.Grant"/>.</summary>
public sealed class IAPModule : BaseModule
{
    const int MostRemembered = 50;
    const float SecondsUntilNextTry = 10;

    /// <summary>
    /// In the save, and so written at once with their goods: the last orders that have come. The service repeats them until it has heard.
    /// </summary>
    const string Arrived = "ArrivedOrders";

    bool isTryingAgain;

    /// <summary>Empty until the service has answered, shortly after the start.</summary>
    public Dictionary<int, IAPProduct> Products { get; } = [];

    public event Action? ProductsChanged;

    public override void Init(Action cb)
    {
        Host.Native.RegisterEvent(NativeModule.IAPUpdateEvent, static prices =>
            Host.Config.UpdateNativeConfig(prices is null ? null : new() { ["IAPPrice"] = prices }));
        Host.Native.RegisterEvent(NativeModule.IAPResultEvent, _ => QueryResults(null));
        cb();
    }

    public override void Ready() => Fetch();

    /// <summary>The products in the order in which they are shown; with a group, only its own.</summary>
    public List<IAPProduct> GetProductList(int? group = null) =>
        [.. Products.Values.Where(product => group is null || product.PType == group).OrderBy(static product => product.OrderIndex)];

    public IAPProduct? GetProduct(int group) => GetProductList(group).FirstOrDefault();

    /// <summary>Fetches and grants what is paid for, and tells what that was, or null. After a visit it waits for the next.</summary>
    public void QueryResults(Action<JArray?>? callback) => OrvGamePayOrder.GetPayResult(orders =>
    {
        if (IsOver) return;
        if (orders is null) FetchLater();
        Receive(orders ?? [], callback);
    });

    internal void Deliver(JArray paid, Action<JArray?>? callback)
    {
        foreach (var (item, amount) in IAPProduct.Read(paid)) Host.Ins!.Grant(item, amount);
        Host.Save.Flush();
        callback?.Invoke(paid.Count > 0 ? paid : null);
    }

    void Fetch()
    {
        QueryResults(null);
        if (Products.Count == 0) OrvGamePayOrder.GetOrderList(UpdateProducts, OfflineIAP);
    }

    /// <summary>The service may be back by then.</summary>
    void FetchLater()
    {
        if (isTryingAgain || IsOver) return;
        isTryingAgain = true;
        Host.Ins!.AfterReal(SecondsUntilNextTry, () =>
        {
            isTryingAgain = false;
            Fetch();
        });
    }

    void UpdateProducts(List<OrvGamePayOrder>? orders)
    {
        if (IsOver) return;
        if (orders is null)
        {
            FetchLater();
            return;
        }
        Products.Clear();
        foreach (var order in orders) Products[order.ID] = new(order, this);
        ProductsChanged?.Invoke();
    }

    void Receive(List<PaidOrder> orders, Action<JArray?>? callback)
    {
        var goods = TakeOver();
        string[] arrived = Host.Save[Arrived].AsArray().ToArray(static id => id.OptString());
        string[] told = [.. orders.Select(static order => order.ID)];
        goods.AddRange(orders.Where(order => !arrived.Contains(order.ID)).SelectMany(static order => order.Goods));
        Host.Save[Arrived] = JArray.From(arrived.Union(told).TakeLast(MostRemembered), static id => id);
        Deliver(goods, callback);
        if (told.Length > 0) OrvGamePayOrder.Finish(told);
    }

    /// <summary>Earlier versions kept the orders beside the save, as well as goods that were still to come, which this gives.</summary>
    static JArray TakeOver()
    {
        if (Host.Save[Arrived] is JArray) return [];
        string arrived = SettingsAES.GetString(Host.Save.Key + "_Arrived", "")!;
        Host.Save[Arrived] = new JArray(arrived.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return JToken.OptParse(SettingsAES.GetString(Host.Save.Key + "_Owed"), null) as JArray ?? [];
    }

    static string OfflineIAP
    {
        get
        {
            string path = $"{Host.Ins!.Game}/OfflineIAP";
            return Resources.Exists<TextResource>(path) ? GameResources.Load<TextResource>(path)!.Text : "";
        }
    }
}
