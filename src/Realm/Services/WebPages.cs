/*
 * Maps an address to a title and a text file and renders the pair either as plain text or as a
 * whole HTML document. Find looks the address up in a fixed table, where several addresses can
 * share one file, and builds a Page from the file's paragraphs. The caller then picks Text or
 * ForBrowsers; both are put together anew at each reading.
 */
using System.Net;
using Engine;
using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>What players read in their browser: texts of content/config, where a blank line or a "|" begins a new paragraph.</summary>
static class WebPages
{
    const StringSplitOptions trimmed = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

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

    /// <summary>The page of an address, or null.</summary>
    public static Page? Find(HttpRequest request)
    {
        // A query value "a" wins over the path: "/?a=terms" gives "terms", and without it
        // "/user/my.html" gives "user/my.html". Keys of the table therefore have no slash at
        // either end.
        string name = request.Query["a"].ToString() is { Length: > 0 } action ? action : request.Path.ToString().Trim('/');
        // An unknown name and a missing file both give null. The file is read at each request, so
        // an edited text shows without a new start.
        return pages.TryGetValue(name, out var page) && Resources.FindFile(page.File) is { } file
            ? new(page.Title, File.ReadAllText(file).Split(["\n\n", "|"], trimmed))
            : null;
    }

    public sealed record Page(string Title, string[] Paragraphs)
    {
        public string Text => string.Join("\n\n", [Title, .. Paragraphs]);

        /// <summary>
        /// Two dollar signs leave the single braces of the CSS as they are; only double ones are
        /// filled in.
        /// </summary>
        public string ForBrowsers => $$"""
            <!doctype html>
            <html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{Title}} · 灯火西行</title>
            <style>
              body { margin: 0; background: #16202b; color: #4a3420; font: 18px/1.8 "Noto Sans CJK SC", sans-serif }
              main { max-width: 42em; margin: 3em auto; padding: 1.5em 2.5em;
                background: #f1e3bf; border: 2px solid #d9a24e; border-radius: 12px }
              h1 { color: #7a2518; font: bold 28px "Noto Serif CJK SC", serif }
            </style>
            <main><h1>{{Title}}</h1>
            {{string.Join('\n', Paragraphs.Select(static p => $"<p>{WebUtility.HtmlEncode(p)}</p>"))}}
            </main></html>
            """;
    }
}
