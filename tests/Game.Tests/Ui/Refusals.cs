using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>Has the realm refuse requests that no rule speaks against. It begins anew with each game.</summary>
sealed class Refusals
{
    readonly Func<PackItem, bool> isRefused;
    readonly Dictionary<PackItem, (string Module, string Action)> refused = [];

    public Refusals(Func<PackItem, bool> isRefused)
    {
        this.isRefused = isRefused;
        Client.EventMgr.AddSysListener((PackSent sent) => Replace(sent.Pack));
        Client.EventMgr.AddSysListener((PackAnswered answered) => GiveBack(answered.Pack));
    }

    void Replace(PackItem pack)
    {
        if (!isRefused(pack)) return;
        refused[pack] = (pack.M, pack.A);
        (pack.M, pack.A) = ("RandomPlay", "Refuse");
    }

    // The game knows its requests by their names.
    void GiveBack(PackItem pack)
    {
        if (refused.Remove(pack, out var asked)) (pack.M, pack.A) = asked;
    }
}
