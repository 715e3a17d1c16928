namespace Realm.Services;

/// <summary>Slows down whoever guesses: after a few wrong passwords an account takes one try every half minute.</summary>
sealed class WrongPasswords
{
    const int FreeTries = 5, SecondsBetween = 30;

    readonly Dictionary<int, (int Count, long Last)> tries = [];

    /// <summary>Counts a try before it is judged, so that many at once count too; refuses one that comes too soon.</summary>
    public void Try(Account account, long now)
    {
        var (count, last) = tries.GetValueOrDefault(account.ID);
        Refusal.Unless(count < FreeTries || Math.Abs(now - last) >= SecondsBetween, "密码错误次数过多，请稍后再试");
        tries[account.ID] = (count + 1, now);
    }

    /// <summary>The password was right.</summary>
    public void Forgive(Account account) => tries.Remove(account.ID);
}
