/*
 * Turns the account service's replies into changes of loginInfo, of the remembered accounts and
 * into calls to the listener. SignIn posts a form and passes the reply to OnSignIn; the other
 * handlers are called from the callbacks of FindVisitors, ThirdBind and BindCard. Outcome reads
 * the service's code, and TrySetLoginInfo takes over the account. Since InitLogin can replace
 * loginInfo while a request is under way, replies count only if the object they were asked for is
 * still the current one.
 */
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace OrvPlugin.Login;

// What the account service answers.
public sealed partial class LoginManager
{
    void SignIn(string url, HttpForm form, bool isRegistration = false, Action? onDone = null)
    {
        var asked = loginInfo;
        HttpManager.SimplePost(url, form, (error, transfer) =>
        {
            // Checked before the network error, so that a reply from an earlier round ends as
            // IS_LOGOUT, whatever it holds.
            if (asked != loginInfo || IsLogout?.Invoke() == true) loginListener?.OnLoginFail(ErrorCode.IS_LOGOUT);
            else if (error is not null) loginListener?.OnLoginFail(ErrorCode.NET_CONNECT_ERROR);
            else OnSignIn(JObject.OptParse(transfer.Text), isRegistration, onDone);
        });
    }

    void OnSignIn(JObject reply, bool isRegistration, Action? onDone)
    {
        var outcome = Outcome(reply);
        // A reply that reports success but lacks a required field becomes NET_MSG_ERROR, which
        // below does not raise Refused: the name and password were not turned down.
        if (outcome && !TrySetLoginInfo(reply)) outcome = ErrorCode.NET_MSG_ERROR;
        if (!outcome)
        {
            loginListener?.OnLoginFail(outcome);
            if (outcome != ErrorCode.NET_MSG_ERROR) Refused?.Invoke();
            return;
        }
        // Runs only once the new account is saved. Naming a visitor relies on this: its onDone
        // forgets the visitor's old entry, which must stay if the service refuses.
        onDone?.Invoke();
        if (isRegistration) Registered?.Invoke();
        loginListener?.OnLoginSuccess(loginInfo);
    }

    void OnVisitorsFound(JArray accounts, JArray gone)
    {
        bool IsGone(string account) => gone.Any(name => name.OptString() == account);

        // Whoever has lost the saved game begins anew as a visitor, and isn't led to what isn't there. Names stay, as they have passwords.
        var lost = Array.FindAll(KnownAccount.All, known => known.IsVisitor && IsGone(known.Name));
        if (PassAccount.Username != "" && IsGone(PassAccount.Username)) PassAccount.Forget(); // or each visit would try it in vain
        if (accounts.Count + lost.Length == 0) return;
        // Forgetting comes before remembering, so a name in both lists ends up remembered.
        // Emptying loginInfo next lets the first account left take its place below.
        foreach (var visitor in lost) KnownAccount.Forget(visitor.Name);
        if (lost.Any(visitor => visitor.Name == loginInfo.Account))
        {
            loginInfo.Account = "";
            loginInfo.Password = "";
        }
        // Remember puts each account first, so going backwards keeps the service's order: of A and
        // B, B is stored first and A then lands before it.
        foreach (var account in Enumerable.Reverse(accounts))
            KnownAccount.Remember(account["account"].OptString(), account["password"].OptString(), isVisitor: true);
        if (KnownAccount.All is [var first, ..] && string.IsNullOrEmpty(loginInfo.Account))
        {
            loginInfo.Account = first.Name;
            loginInfo.Password = first.Password;
        }
        VisitorsFound?.Invoke();
    }

    void OnThirdBind(LoginInfo asked, string? error, Transfer transfer)
    {
        // Read before TrySetLoginInfo overwrites it; the comparison below tells whether the
        // binding led to another account.
        int userID = loginInfo.UserID;
        var reply = JObject.OptParse(transfer.Text);
        // TrySetLoginInfo changes the account, so it must stay last in this chain, behind the
        // checks that can stop it.
        bool isBound = asked == loginInfo && error is null && Outcome(reply) && TrySetLoginInfo(reply);
        loginListener?.OnBind(isBound, isBound && loginInfo.UserID != userID);
    }

    ErrorCode OnBindCard(LoginInfo asked, string? error, Transfer transfer)
    {
        if (asked != loginInfo) return ErrorCode.IS_LOGOUT; // the card is somebody else's by now
        var reply = JObject.OptParse(transfer.Text);
        var outcome = error is null ? Outcome(reply) : ErrorCode.NET_CONNECT_ERROR;
        if (outcome)
        {
            var account = reply["result"].OptObject();
            loginInfo.IsBindCard = true;
            loginInfo.UserAge = account["age"].OptInt(0);
            // Without the field the present value stays: true gives the default 1, which compares
            // as true again.
            loginInfo.AntiAddict = account["antiAddict"].OptInt(loginInfo.AntiAddict ? 1 : 0) == 1; // the hour may allow it
            CardBound?.Invoke();
        }
        return outcome;
    }

    static ErrorCode Outcome(JObject reply)
    {
        // A reply without a code reads as -1, so it is not mistaken for the 0 of success.
        int code = reply["code"].OptInt(-1);
        return code == 0 ? ErrorCode.SUCCESS : new(code, reply["error"].OptObject());
    }

    bool TrySetLoginInfo(JObject reply)
    {
        try
        {
            SetLoginInfo(reply["result"].AsObject());
            return true;
        }
        catch (JsonException fault)
        {
            Log.Exception("[Login] The service's reply is malformed", fault);
            return false;
        }
    }

    /// <summary>Takes the account over from a reply: whole, or not at all when something is missing.</summary>
    void SetLoginInfo(JObject info)
    {
        // These five are required and are read into locals before anything is assigned, so a
        // failure leaves loginInfo untouched. Another required field belongs up here; the Opt
        // calls below make do with defaults.
        int userID = info["userID"].AsInt();
        string token = info["token"].AsString();
        int userType = info["userType"].AsInt();
        string account = info["account"].AsString();
        string password = info["password"].AsString();
        loginInfo.UserID = userID;
        loginInfo.Token = token;
        loginInfo.UserType = userType;
        loginInfo.OpenUID = info["openUID"].OptString();
        loginInfo.Account = account;
        loginInfo.Password = password;
        KnownAccount.Remember(account, password, info["visitor"].OptInt(0) == 1);
        loginInfo.IsGM = info["is_gm"].OptBool(false);
        loginInfo.IsTest = info["is_test"].OptBool(false);
        loginInfo.QuiteReason = info["speak"].OptString();
        loginInfo.IsBindCard = info["is_bindcard"].OptBool(false);
        loginInfo.AntiAddict = info["antiAddict"].OptInt(0) == 1;
        if (loginInfo.IsBindCard)
        {
            loginInfo.UserAge = info["age"].OptInt(0);
            // In a sign-in this comes before onDone, Registered and OnLoginSuccess, which wait
            // until TrySetLoginInfo has returned.
            CardBound?.Invoke();
            return;
        }
        loginInfo.IsVisitor = info["visitor"].OptInt(0) == 1;
        if (loginInfo.IsVisitor) VisitorSignedIn?.Invoke();
    }
}
