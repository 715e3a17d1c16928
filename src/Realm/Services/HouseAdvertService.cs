using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>
/// Has each casual game show the others in turn. It serves one machine, so it remembers by game; "code" 1 is success here.
/// </summary>
sealed class HouseAdvertService(RealmState realm)
{
    readonly Dictionary<string, (int ID, bool IsRewarded)> shown = [];

    public JObject Next(HttpRequest request, IFormCollection form)
    {
        lock (realm.Gate)
        {
            string app = $"{form["app_id"]}";
            var all = realm.Tables.All<HouseAdvert>();
            var others = Array.FindAll(all, advert => advert.App != app);
            if (others.Length == 0 || others.Length == all.Length) return new() { ["code"] = 0, ["msg"] = "暂时没有广告" };
            var next = Array.Find(others, advert => advert.ID > shown.GetValueOrDefault(app).ID) ?? others[0];
            shown[app] = (next.ID, false);
            return Succeed(new()
            {
                ["id"] = next.ID, ["type"] = next.Type, ["img"] = next.Img, ["url"] = $"http://{request.Host}/games", ["rewarded"] = false,
            });
        }
    }

    /// <summary>The advert that was shown last is rewarded, once.</summary>
    public JObject Reward(IFormCollection form)
    {
        lock (realm.Gate)
        {
            string app = $"{form["app_id"]}";
            bool isDue = shown.TryGetValue(app, out var last) && !last.IsRewarded && $"{last.ID}" == form["adv_id"];
            if (isDue) shown[app] = (last.ID, true);
            return Succeed(new() { ["reward"] = isDue });
        }
    }

    static JObject Succeed(JObject data) => new() { ["code"] = 1, ["data"] = data };

    sealed record HouseAdvert(int ID, string App, int Type, string Img);
}
