using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>Registers players and signs them in. What the game sends as password is a digest of what the player typed.</summary>
sealed class AccountService(RealmState realm)
{
    const int ShortestName = 3, LongestName = 15, LongestPassword = 64;

    readonly WrongPasswords wrongPasswords = new();

    public JObject Answer(HttpRequest request, IFormCollection form) => (string?)request.Query["a"] switch
    {
        "login" => Login(form["account"].ToString(), form["password"].ToString()),
        "register" => Register(form["account"].ToString(), form["password"].ToString()),
        "quick_login" => AddVisitor(),
        "third_login" => LoginFromOutside(form["args"].ToString()),
        "bind_card" =>
            BindCard(Authenticate(form["account"].ToString(), form["password"].ToString()), $"{form["cardName"]}", $"{form["cardID"]}"),
        _ => throw Refusal.WrongRequest("There is no such account request"),
    };

    public JObject AddVisitor() => Add(null, Credential.Create());

    JObject Login(string name, string password) => SignIn(Authenticate(name, password), password);

    public JObject Register(string name, string password)
    {
        Refusal.Unless(name.Length >= ShortestName, "您输入的用户名太短");
        Refusal.Unless(name.Length <= LongestName, "您输入的用户名太长");
        Refusal.Unless(name.All(char.IsAsciiLetterOrDigit), "您输入的用户名含有非法字符");
        return Add(name, password);
    }

    /// <summary>Whoever shows the same proof of an outside account gets the same account here.</summary>
    JObject LoginFromOutside(string proof)
    {
        Refusal.Unless(proof.Length > 0, "外部账号登录失败");
        string digest = Credential.Digest(proof), name = "外部" + digest[..16], password = digest[32..];
        bool isKnown;
        lock (realm.Gate) isKnown = realm.Accounts.Find(name) is not null;
        return isKnown ? Login(name, password) : Add(name, password);
    }

    public JObject BindCard(Account account, string cardName, string cardID)
    {
        Refusal.Unless(cardName.Length is >= 2 and <= 20, "您输入的姓名不正确");
        var birthday = IdentityCard.ReadBirthday(cardID) ?? throw Refusal.Because("您输入的身份证号不正确");
        lock (realm.Gate) realm.Accounts.BindCard(account, birthday);
        return new() { ["age"] = AgeOf(birthday) };
    }

    // The slow hashes are computed outside of the gate, so that players don't wait for each other.
    public Account Authenticate(string name, string password)
    {
        Account? account;
        lock (realm.Gate) account = realm.Accounts.Find(name);
        if (account is null && realm.Database.Damage is { } damage) throw Refusal.WithNotice(damage);
        Refusal.Unless(account is not null, "账号或密码错误");
        lock (realm.Gate) wrongPasswords.Try(account, realm.Now);
        Refusal.Unless(Credential.Matches(password, account.Credential), "账号或密码错误");
        lock (realm.Gate) wrongPasswords.Forgive(account);
        return account;
    }

    JObject Add(string? name, string password)
    {
        Refusal.Unless(password.Length is > 0 and <= LongestPassword, "请输入密码");
        string credential = Credential.Protect(password);
        lock (realm.Gate)
        {
            Refusal.Unless(name is null || realm.Accounts.Find(name) is null, "该用户名已被注册");
            return SignIn(realm.Accounts.Add(name, credential), password);
        }
    }

    JObject SignIn(Account account, string password)
    {
        string token;
        lock (realm.Gate) token = realm.Accounts.CreateToken(account);
        return new()
        {
            ["userID"] = account.ID,
            ["token"] = token,
            ["userType"] = 0,
            ["openUID"] = account.ID.ToString(),
            ["account"] = account.Name,
            ["password"] = password,
            ["is_bindcard"] = account.Birthday is not null,
            ["age"] = account.Birthday is { } birthday ? AgeOf(birthday) : 0,
            ["visitor"] = account.IsVisitor ? 1 : 0,
            ["antiAddict"] = realm.LimitsMinors && (account.Birthday is null || !IsHourOfMinors(realm.Now.ToDateTime())) ? 1 : 0,
        };
    }

    static bool IsHourOfMinors(DateTime time) => time.Hour == 20
        && (time.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday
            || (time.Month, time.Day) is (1, 1) or (5, 1) or (10, <= 3));

    int AgeOf(DateOnly birthday)
    {
        var today = DateOnly.FromDateTime(realm.Now.ToDateTime());
        int age = today.Year - birthday.Year;
        return birthday.AddYears(age) > today ? age - 1 : age;
    }
}
