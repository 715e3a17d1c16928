namespace Realm.Services;

/// <summary>The rules for players who are under age: when they may play.</summary>
static class Minors
{
    const int FullAge = 18;

    /// <summary>From 20 to 21 o'clock on Fridays, weekends and holidays.</summary>
    public static bool MayPlayAt(long now)
    {
        var time = now.ToDateTime();
        return time.Hour == 20 && (time.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday
            || (time.Month, time.Day) is (1, 1) or (5, 1) or (10, <= 3));
    }

    public static int AgeOn(long now, DateOnly birthday)
    {
        var today = DateOnly.FromDateTime(now.ToDateTime());
        int age = today.Year - birthday.Year;
        return birthday.AddYears(age) > today ? age - 1 : age;
    }

    /// <summary>Sends a player away whose hour is over.</summary>
    public static void Check(long now, Account account)
    {
        if (account.Birthday is { } birthday && AgeOn(now, birthday) < FullAge && !MayPlayAt(now))
            throw Refusal.SignInAgain(ModDataPack.MinorsMayNotPlay);
    }
}
