using Microsoft.AspNetCore.Http;
using Realm.Modules;

namespace Realm.Services;

/// <summary>Tells whether orders are paid, and pays them from the test purse, which never empties and holds no money.</summary>
sealed class OrderService(RealmState realm)
{
    /// <summary>1 for each paid order, 0 for the others; an order that nobody knows is left out.</summary>
    /// <remarks>The form doesn't say who asks: only whoever made an order knows its number.</remarks>
    public JObject Check(IFormCollection form)
    {
        var states = new JObject();
        if (JToken.OptParse(form["orders"], null) is not JArray orders) return states;
        lock (realm.Gate)
        {
            var request = new Request(realm);
            request.Do(() =>
            {
                foreach (string? id in orders.Take(Order.MostKept).Select(order => order.GetString()))
                    if (id is not null && Order.Find(request, id) is { } order) states[id] = order.State == OrderState.Open ? 0 : 1;
            });
        }
        return states;
    }

    /// <summary>Pays an order of the account that asks.</summary>
    public JObject PayFromTestPurse(IFormCollection form)
    {
        lock (realm.Gate)
        {
            var account = realm.Accounts.Identify(form["userID"], form["token"]);
            var request = new Request(realm);
            request.Do(() =>
            {
                var player = request.OpenPlayer(account.ID) ?? throw Refusal.Because("玩家不存在");
                Order.FindOpen(player, form["order"].ToString()).State = OrderState.Paid;
            });
            return new();
        }
    }
}
