using Engine;
using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>What players read of the services themselves: plain texts of content/config.</summary>
static class WebPages
{
    static readonly Dictionary<string, (string Title, string File)> pages = new()
    {
        ["terms"] = ("用户协议", "UserProtocol.txt"),
        ["privacy"] = ("隐私政策", "Privacy.txt"),
        ["feedback"] = ("客户服务", "Feedback.txt"),
        ["forget_pwd"] = ("忘记密码", "ForgottenPassword.txt"),
        ["index"] = ("账号中心", "AccountCenter.txt"),
        ["games"] = ("小游戏", "CasualGames.txt"),
        ["ucenter/user/license.html"] = ("用户协议", "UserProtocol.txt"),
        ["ucenter/user/privacy.html"] = ("隐私政策", "Privacy.txt"),
        ["ucenter/user/reset_password.html"] = ("忘记密码", "ForgottenPassword.txt"),
        ["user/my.html"] = ("账号中心", "AccountCenter.txt"),
    };

    /// <summary>The page of an address with its title, or null.</summary>
    public static string? Find(HttpRequest request)
    {
        string name = request.Query["a"].ToString() is { Length: > 0 } action ? action : request.Path.ToString().Trim('/');
        return pages.TryGetValue(name, out var page) && Resources.FindFile(page.File) is { } file
            ? $"{page.Title}\n\n{File.ReadAllText(file).Trim().Replace("|", "\n\n")}"
            : null;
    }
}
