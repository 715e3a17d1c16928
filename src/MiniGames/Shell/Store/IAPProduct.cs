using OrvPlugin.OrvGameCenter;

namespace Shell;

public enum IAPProductType { Consumable, NonConsumable, Subscription }

/// <summary>Something that is sold for money. What is paid after the visit comes with the next one.</summary>
public sealed class IAPProduct(OrvGamePayOrder order, IAPModule store)
{
    public int ID => order.ID;
    public string Name => order.Info["name"].OptString();
    public string Desc => order.Info["desc"].OptString();

    /// <summary>Its drawing below content/art.</summary>
    public string ImgName => order.Info["img"].OptString();

    public IAPProductType Type => order.Info["type"].OptEnum(IAPProductType.Consumable);

    /// <summary>Its group in the game's shop; each game has its own numbers.</summary>
    public int PType => order.Info["ptype"].OptInt(0);

    public JArray Goods => order.Payload;
    public List<(int Item, int Amount)> Rewards => Read(Goods);
    public float CNPrice => order.CnPrice;
    public float USPrice => order.UsPrice;
    public int OrderIndex => order.OrderIndex;
    public string StoreID => order.StoreID;

    /// <summary>What the store last said of a subscription.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>The price as players read it; the store's own text comes first.</summary>
    public string LocalPrice => Host.Config["IAPPrice"].OptObject()[StoreID].GetString()
        ?? (Localization.Language == LanguageEnum.zh_CN ? $"￥{CNPrice}" : $"${USPrice}");

    /// <summary>Reads goods: [[item, amount], ...].</summary>
    public static List<(int Item, int Amount)> Read(JArray goods) =>
        [.. goods.OfType<JArray>().Where(static pair => pair.Count >= 2).Select(static pair => (pair[0].OptInt(0), pair[1].OptInt(0)))];

    /// <summary>Buys it once. The callback gets the goods, which are granted and saved by then, or null when nothing was bought.</summary>
    public void Consumable(Action<JArray?> callback)
    {
        var otherInfo = new JObject { ["productType"] = (int)Type, ["desc"] = Desc, ["payType"] = Host.Config.TypeName };
        var device = Host.Native;
        bool isOrdered = false;
        WaitTip.Show(); // a second press would order it twice
        order.StartPay(1, otherInfo, Pay, answer =>
        {
            if (store.IsOver)
            {
                if (answer is not null && Host.IsInited) Host.IAP.QueryResults(null); // the next visit has asked too early
                return;
            }
            if (!isOrdered)
            {
                WaitTip.Hide();
                CommonTip.Show("NOT_ORDERED".ToLocalized());
            }
            if (answer is null) callback(null);
            else if (order.IsOffine) store.Deliver(Goods, callback);
            else store.QueryResults(callback);
        });

        void Pay(JObject data, Action<JObject?> cb)
        {
            isOrdered = true;
            WaitTip.Hide();
            device.Order(data, cb);
        }
    }

    /// <summary>Gives the goods if the player has bought it before and it still holds, else null. It grants nothing by itself.</summary>
    public void Restore(Action<JArray?> callback)
    {
        if (Type == IAPProductType.Consumable)
        {
            Log.Info("This Product is Consumable, can not restore!");
            callback(null);
        }
        else Host.Native.Restore(order.ToJson(), answer =>
        {
            if (!store.IsOver) callback(answer is null ? null : Goods);
        });
    }

    /// <summary>Tells whether a subscription still runs; null when the store can't be asked, which is no reason to end it.</summary>
    public void CheckSubscription(Action<bool?> callback)
    {
        if (Type != IAPProductType.Subscription) callback(false);
        else Host.Native.CheckSubscription(order.ToJson(), answer =>
        {
            bool? runs = answer?["IsAvailable"].GetBool();
            IsAvailable = runs ?? IsAvailable;
            if (!store.IsOver) callback(runs);
        });
    }
}
