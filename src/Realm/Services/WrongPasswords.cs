namespace Realm.Services;

/// <summary>
/// Slows down whoever guesses: after a few wrong passwords an account takes one try every half minute. So that nobody else's guesses keep
/// the owner out, a device on which it has signed in since the realm's start has tries of its own, as has whoever shows the realm's key.
/// </summary>
sealed class WrongPasswords(string key)
{
    const int FreeTries = 5, SecondsBetween = 30;
    const int LongestDevice = 100;

    readonly HashSet<(int Account, string Device)> known = [];
    readonly Dictionary<(int Account, string Device), (int Count, long Last)> tries = [];

    /// <summary>Counts a try before it is judged, so that many at once count too; refuses one that comes too soon.</summary>
    public void Try(Account account, string device, long now)
    {
        var who = Known(account, device);
        var (count, last) = tries.GetValueOrDefault(who);
        Refusal.Unless(count < FreeTries || Math.Abs(now - last) >= SecondsBetween, "密码错误次数过多，请稍后再试");
        tries[who] = (count + 1, now);
    }

    /// <summary>The password was right.</summary>
    public void Forgive(Account account, string device)
    {
        tries.Remove(Known(account, device));
        if (device.Length is > 0 and <= LongestDevice && device != key) known.Add((account.ID, device));
    }

    (int Account, string Device) Known(Account account, string device) =>
        device == key || known.Contains((account.ID, device)) ? (account.ID, device) : (account.ID, "");
}
