using OrvPlugin.OrvGameCenter;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace Shell;

/// <summary>What a game sells for money: its rows of the table CasualProduct. All that is paid goes to <see cref="Host.Grant"/>.</summary>
public sealed class IAPModule : BaseModule
{
    const int MostRemembered = 50;
    const float SecondsUntilNextTry = 10;

    // Goods wait here from the service's answer until they are in the save, in case the visit has ended meanwhile.
    readonly string owedKey = Host.Save.Key + "_Owed";

    // The last orders whose goods have come. The service repeats them when its answer, or ours, was lost.
    readonly string arrivedKey = Host.Save.Key + "_Arrived";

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

    /// <summary>Fetches and grants what is paid for, and tells what that was; null for nothing. After the visit nobody hears.</summary>
    public void QueryResults(Action<JArray?>? callback) => OrvGamePayOrder.GetPayResult(orders =>
    {
        if (orders is { Count: > 0 }) Receive(orders);
        else if (orders is null) FetchLater();
        GrantOwed(callback);
    });

    internal void Deliver(JArray paid, Action<JArray?>? callback)
    {
        Owe(paid);
        GrantOwed(callback);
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

    void Receive(List<PaidOrder> orders)
    {
        string[] arrived = SettingsAES.GetString(arrivedKey)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        string[] told = [.. orders.Select(static order => order.ID)];
        Owe([.. orders.Where(order => !arrived.Contains(order.ID)).SelectMany(static order => order.Goods)]);
        SettingsAES.SetString(arrivedKey, string.Join(' ', arrived.Union(told).TakeLast(MostRemembered)));
        OrvGamePayOrder.Finish(told);
    }

    void Owe(JArray goods)
    {
        if (goods.Count > 0) SettingsAES.SetString(owedKey, new JArray(Owed.Concat(goods)).ToString());
    }

    void GrantOwed(Action<JArray?>? callback)
    {
        if (IsOver) return;
        var owed = Owed;
        if (owed.Count > 0)
        {
            foreach (var (item, amount) in IAPProduct.Read(owed)) Host.Ins!.Grant(item, amount);
            Host.Save.Flush();
            SettingsAES.SetString(owedKey, "");
        }
        callback?.Invoke(owed.Count > 0 ? owed : null);
    }

    JArray Owed => JToken.OptParse(SettingsAES.GetString(owedKey), null) as JArray ?? [];

    static string OfflineIAP
    {
        get
        {
            string path = $"{Host.Ins!.Game}/OfflineIAP";
            return Resources.Exists<TextResource>(path) ? GameResources.Load<TextResource>(path)!.Text : "";
        }
    }
}
