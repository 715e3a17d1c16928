using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>Registers players and signs them in. What the game sends as password is a digest of what the player typed.</summary>
sealed class AccountService(RealmState realm)
{
    sealed record ExpectedLogin(string Name, string Digest, Task<Account?> Found);

    const int ShortestName = 3, LongestName = 16, LongestPassword = 64;

    ExpectedLogin? expected;

    public JObject Answer(HttpRequest request, IFormCollection form)
    {
        string name = $"{form["account"]}", password = $"{form["password"]}";
        return (string?)request.Query["a"] switch
        {
            "login" => Login(name, password, isUnasked: form.ContainsKey("unasked")),
            "register" => Register(name, password),
            "quick_login" => AddVisitor(),
            "name_visitor" => NameVisitor(Authenticate($"{form["visitor"]}", $"{form["visitorPassword"]}"), name, password),
            "find_visitors" => FindVisitors($"{form["known"]}".Split(','), $"{form["pass"]}"),
            "third_login" => LoginFromOutside($"{form["args"]}"),
            "bind_card" => BindCard(Authenticate(name, password), $"{form["cardName"]}", $"{form["cardID"]}"),
            _ => throw Refusal.WrongRequest("There is no such account request"),
        };
    }

    /// <summary>Begins to check with what somebody will sign in; that is known for one login, and only in memory.</summary>
    public void Expect(string name, string password) => expected = new(name, Credential.Digest(password), Task.Run(() =>
    {
        Account? account;
        lock (realm.Gate) account = realm.Accounts.Find(name);
        return account is not null && Credential.Matches(password, account) ? account : null;
    }));

    public JObject AddVisitor() => Add(null, Credential.Create());

    /// <param name="isUnasked">The game tries it by itself, and mustn't put another window out that plays this account.</param>
    JObject Login(string name, string password, bool isUnasked = false)
    {
        var account = Authenticate(name, password);
        lock (realm.Gate)
            Refusal.Unless(!isUnasked || !realm.Sessions.Online.Contains(account.ID), "这个账号正在另一个窗口里玩");
        return SignIn(account, password);
    }

    public JObject Register(string name, string password)
    {
        CheckName(name);
        return Add(name, password);
    }

    /// <summary>Gives a visitor's account a name and a password, and leaves everything else as it is.</summary>
    JObject NameVisitor(Account visitor, string name, string password)
    {
        CheckName(name);
        Refusal.Unless(!name.Equals(realm.TestAccount, StringComparison.OrdinalIgnoreCase), "游客的账号不能改成测试账号");
        string credential = Protect(password);
        lock (realm.Gate)
        {
            Refusal.Unless(IsStillVisitor(visitor), "这个账号已经有名字了");
            CheckIsFree(name);
            return realm.Database.Atomically(() => SignIn(realm.Accounts.Name(visitor, name, credential), password));
        }
    }

    /// <summary>
    /// The visitors who have played here and whom the game doesn't know any more, as after the loss of its settings. Nobody has ever seen
    /// their passwords, so they get new ones. Also tells whom of those that it knows there isn't.
    /// </summary>
    /// <param name="pass">Whom the casual games know, who may have a saved game that the login doesn't offer.</param>
    JObject FindVisitors(string[] known, string pass)
    {
        Account[] lost;
        JArray gone;
        lock (realm.Gate)
        {
            lost = [.. realm.Accounts.Visitors.Where(visitor => !known.Contains(visitor.Name) && realm.HasPlayer(visitor.ID))];
            gone = [.. known.Append(pass).Where(name => realm.Accounts.Find(name) is null)];
        }
        var found = new JArray();
        foreach (var visitor in lost)
        {
            string password = Credential.Create(), credential = Credential.Protect(password);
            lock (realm.Gate)
            {
                if (!IsStillVisitor(visitor)) continue;
                realm.Accounts.SetCredential(visitor, credential);
            }
            found.Add(new JObject { ["account"] = visitor.Name, ["password"] = password });
        }
        return new() { ["accounts"] = found, ["gone"] = gone };
    }

    // They may take a name in another window while a password is being protected.
    bool IsStillVisitor(Account visitor) => realm.Accounts.Find(visitor.ID) is { IsVisitor: true };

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
        return new() { ["age"] = Minors.AgeOn(realm.Now, birthday), ["antiAddict"] = RulesFor(birthday) };
    }

    // The slow hashes are computed outside of the gate, so that players don't wait for each other.
    public Account Authenticate(string name, string password)
    {
        Account? account;
        lock (realm.Gate) account = realm.Accounts.Find(name);
        if (account is null && realm.Database.Damage is { } damage) throw Refusal.WithNotice(damage);
        Refusal.Unless(account is not null, "账号或密码错误");
        bool isRight = account.IsVisitor && realm.KnowsVisitor(name, password)
            || IsExpected(name, password, account) || Credential.Matches(password, account);
        Refusal.Unless(isRight, "账号或密码错误");
        return account;
    }

    // The account may have another password since.
    bool IsExpected(string name, string password, Account account)
    {
        if (expected is not { } login || login.Name != name || login.Digest != Credential.Digest(password)) return false;
        expected = null;
        return login.Found.GetAwaiter().GetResult() == account;
    }

    JObject Add(string? name, string password)
    {
        string credential = Protect(password);
        lock (realm.Gate)
        {
            if (name is not null) CheckIsFree(name);
            return realm.Database.Atomically(() => SignIn(realm.Accounts.Add(name, credential), password));
        }
    }

    // What one of the game's two pages for new accounts allows is right; each may ask for more.
    static void CheckName(string name)
    {
        Refusal.Unless(name.Length >= ShortestName, "您输入的用户名太短");
        Refusal.Unless(name.Length <= LongestName, "您输入的用户名太长");
        Refusal.Unless(name.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign == '_'), "您输入的用户名含有非法字符");
    }

    void CheckIsFree(string name) => Refusal.Unless(realm.Accounts.Find(name) is null, "该用户名已被注册");

    static string Protect(string password)
    {
        Refusal.Unless(password.Length is > 0 and <= LongestPassword, "请输入密码");
        return Credential.Protect(password);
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
            ["age"] = account.Birthday is { } birthday ? Minors.AgeOn(realm.Now, birthday) : 0,
            ["visitor"] = account.IsVisitor ? 1 : 0,
            ["antiAddict"] = RulesFor(account.Birthday),
        };
    }

    // 1 when the game has to look at the player's age before it lets them in.
    int RulesFor(DateOnly? birthday) => realm.LimitsMinors && (birthday is null || !Minors.MayPlayAt(realm.Now)) ? 1 : 0;
}
