using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;

namespace Game.Tests.Wander;

/// <summary>Has the realm refuse requests that no rule speaks against, and holds up others for a moment.</summary>
sealed class PoorLine
{
    const int LongestDelay = 40; // frames

    readonly Walk walk;
    readonly Random random;
    int framesLeft, mends;

    public PoorLine(Walk walk)
    {
        (this.walk, random) = (walk, new(walk.Seed));
        _ = new Refusals(Spoils);
    }

    /// <summary>Hears which request is refused.</summary>
    public Action<string>? OnRefused { get; set; }

    /// <summary>Has all go well until the result is disposed, as it has to while somebody signs in.</summary>
    public IDisposable Mend()
    {
        mends++;
        GoOn();
        return new Mended(this);
    }

    public void OnFrame()
    {
        if (framesLeft > 0 && --framesLeft == 0) GoOn();
    }

    bool Spoils(PackItem pack)
    {
        if (mends > 0) return false;
        if (random.Next(100) < walk.Late)
        {
            framesLeft = random.Next(1, LongestDelay);
            WebSocketPack.Ins.Enabled = false;
        }
        // What the game reports and asks by itself breaks no rule.
        if (pack.IsUnasked || pack.NotShowWating || pack.NotAutoSend || pack.M == "System") return false;
        if (random.Next(100) >= walk.Refused) return false;
        OnRefused?.Invoke($"{pack}");
        return true;
    }

    void GoOn()
    {
        framesLeft = 0;
        WebSocketPack.Ins.Enabled = true;
    }

    sealed class Mended(PoorLine line) : IDisposable
    {
        public void Dispose() => line.mends--;
    }
}
