using Microsoft.Data.Sqlite;

namespace Realm.Services;

/// <param name="Credential">The protected password.</param>
/// <param name="Birthday">Known when an identity card is bound.</param>
sealed record Account(int ID, string Name, string Credential, bool IsVisitor, DateOnly? Birthday);

/// <summary>Who may play, and the tokens with which games show who they are.</summary>
sealed class Accounts(Database database)
{
    public const int FirstID = 10001;
    const int TokensEach = 5;
    const string Columns = "SELECT id, name, credential, visitor, birthday FROM account ";

    public Account? Find(string name) => database.Query(Columns + "WHERE name = $0", Read, name).FirstOrDefault();

    public Account? Find(int id) => database.Query(Columns + "WHERE id = $0", Read, id).FirstOrDefault();

    /// <summary>Those who have never named themselves, the latest first.</summary>
    public List<Account> Visitors => database.Query(Columns + "WHERE visitor <> 0 ORDER BY id DESC", Read);

    /// <summary>The account that this token was given to; refuses all others.</summary>
    public Account Identify(string? id, string? token) => FindByToken(id, token) ?? throw Refusal.SignInAgain("登录已失效，请重新登录！");

    /// <summary>The same without a refusal: null.</summary>
    public Account? FindByToken(string? id, string? token)
    {
        var owner = database.Query(Columns + "WHERE id = (SELECT account FROM token WHERE digest = $0)", Read,
            Credential.Digest(token ?? ""));
        return owner is [var account] && account.ID.ToString() == id ? account : null;
    }

    /// <summary>A new account; one without a name is a visitor and gets one.</summary>
    public Account Add(string? name, string credential)
    {
        int id = database.Query("SELECT IFNULL(MAX(id) + 1, $0) FROM account", row => row.GetInt32(0), FirstID)[0];
        var account = new Account(id, name ?? $"游客{id}", credential, name is null, null);
        Store("INSERT INTO account (id, name, credential, visitor) VALUES ($0, $1, $2, $3)",
            id, account.Name, credential, account.IsVisitor);
        return account;
    }

    /// <summary>Names a visitor.</summary>
    public Account Name(Account visitor, string name, string credential)
    {
        Store("UPDATE account SET name = $0, credential = $1, visitor = 0 WHERE id = $2", name, credential, visitor.ID);
        return visitor with { Name = name, Credential = credential, IsVisitor = false };
    }

    public void SetCredential(Account account, string credential) =>
        Store("UPDATE account SET credential = $0 WHERE id = $1", credential, account.ID);

    /// <summary>Gives out a token; the oldest of many ends.</summary>
    public string CreateToken(Account account)
    {
        string token = Credential.Create();
        database.Atomically(() =>
        {
            database.Execute("INSERT INTO token (digest, account) VALUES ($0, $1)", Credential.Digest(token), account.ID);
            database.Execute("""
                DELETE FROM token WHERE account = $0
                    AND rowid NOT IN (SELECT rowid FROM token WHERE account = $0 ORDER BY rowid DESC LIMIT $1)
                """, account.ID, TokensEach);
        });
        return token;
    }

    /// <summary>Of the card only the day of birth is kept.</summary>
    public void BindCard(Account account, DateOnly birthday) =>
        Store("UPDATE account SET birthday = $0 WHERE id = $1", birthday.ToString("O"), account.ID);

    /// <summary>Remembers with which token an account plays: only that window may come back after a loss.</summary>
    public void SetPlaying(Account account, string token) =>
        database.Execute("UPDATE account SET playing = $0 WHERE id = $1", Credential.Digest(token), account.ID);

    public bool IsPlaying(Account account, string token) =>
        database.Query("SELECT 1 FROM account WHERE id = $0 AND playing = $1", _ => true, account.ID, Credential.Digest(token)).Count > 0;

    /// <summary>Changes what is sealed of an account.</summary>
    void Store(string sql, params object?[] values) => database.Atomically(() =>
    {
        database.Execute(sql, values);
        database.SealNewAccounts();
    });

    static Account Read(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetBoolean(3),
            row.IsDBNull(4) ? null : DateOnly.Parse(row.GetString(4)));
}
