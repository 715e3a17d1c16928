using OrvPlugin.Pack;

namespace Game.Tests.Core;

/// <summary>Keeps what the game would send, and answers it as the test says.</summary>
sealed class SentRequests : IDisposable
{
    readonly Replaced replaced = new();
    readonly Queue<PackItem> open = [];

    public SentRequests() => replaced.Method(typeof(ModDataPack), "AddPack", arguments => open.Enqueue((PackItem)arguments[0]));

    public int Count => open.Count;

    /// <summary>Agrees to the oldest one, which it gives: "Hero.UpgradeSkill [1,0]".</summary>
    public string Grant(params JToken[] result) => Answer([0, new JArray(result)]);

    public string Refuse() => Answer([2000, new JArray { 1, "不行", "不行" }]);

    public void Dispose() => replaced.Dispose();

    string Answer(JArray answer)
    {
        var pack = open.Dequeue();
        pack.SetNetMsg(answer);
        pack.CallBack?.Invoke(pack);
        pack.OnDone?.Invoke(pack.Success);
        return $"{pack.M}.{pack.A} {pack.P}";
    }
}
