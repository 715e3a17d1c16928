/*
 * Checks that the game's service pages can be read in a browser, or in the game if there is none.
 * A script named xdg-open stands in for the browser and writes each address it is given to a file;
 * the test then fetches that address itself and looks at the heading. The tests change PATH and
 * LentPort.Time for the whole process, so Dispose puts both back. On Windows they return early.
 */
using OrvPlugin.Login;
using OrvPlugin.Tests;
using Realm.Services;

namespace Game.Tests.Ui;

/// <summary>What players read about the game's own services, which no browser reaches.</summary>
public sealed class ServicePageTests : IDisposable
{
    /// <summary>
    /// Names the environment variable, and hides System.IO.Path within this class, which is why
    /// paths are joined by hand.
    /// </summary>
    const string Path = "PATH";

    readonly string? before = Environment.GetEnvironmentVariable(Path);
    readonly string folder = Directory.CreateTempSubdirectory("browser").FullName;
    readonly SignedInStage stage = new(Account.New);

    public void Dispose()
    {
        LentPort.Time = TimeSpan.FromMinutes(1);
        Environment.SetEnvironmentVariable(Path, before);
        stage.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void EachStandsAtAPortOfItsOwnForAMinute()
    {
        if (OperatingSystem.IsWindows()) return; // which starts the browser itself
        string opened = folder + "/opened", opener = folder + "/xdg-open";
        // Appends its first argument as a line, so the file lists the addresses in the order of
        // opening.
        File.WriteAllText(opener, $"#!/bin/sh\necho $1 >> {opened}\n");
        File.SetUnixFileMode(opener, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        // The folder goes in front, so that this script is found before any real xdg-open.
        Environment.SetEnvironmentVariable(Path, $"{folder}:{before}");
        List<string> seen = [];
        Read("用户协议", static () => SDKManager.OpenNativeView(ModLogin.TERMS_URL));
        Read("用户协议", static () => SDKManager.OpenNativeView(ModLogin.TERMS_URL)); // pressed again
        Read("隐私政策", static () => SDKManager.OpenNativeView(ModLogin.PRIVACY_URL));
        Read("客户服务", static () => SDKManager.OpenNativeView(ModLogin.FEEDBACK_URL));
        Read("忘记密码", Client.Login.ForgetPassword);
        Read("账号中心", static () => SDKManager.OpenNativeView(Client.Login.Info.LoginURL_UserCenter));

        // With no time left to lend, the page opened next must soon stop answering, and the last
        // address is asked until it does.
        LentPort.Time = TimeSpan.Zero;
        Open(static () => SDKManager.OpenNativeView(ModLogin.TERMS_URL));
        World.Current.StepUntil(() => !Task.Run(() => Answers(seen[^1])).Result, static () => "the port stays open");

        void Read(string title, Action open)
        {
            Open(open);
            // The address is handed to another program, so the login token must not be part of it.
            Assert.DoesNotContain(Client.Login.Info.Token, seen[^1]);
            // Fetched on a pool thread, so that the request doesn't need the thread that Result
            // blocks.
            Assert.Contains($"<h1>{title}</h1>", Task.Run(() => Get(seen[^1])).Result);
        }

        // The file doesn't exist before the first opening, which counts as none.
        string[] Opened() => File.Exists(opened) ? File.ReadAllLines(opened) : [];

        void Open(Action open)
        {
            open();
            // Each opening adds one line to the file and one entry to seen, so a longer file means
            // that the new address has arrived.
            World.Current.StepUntil(() => Opened().Length > seen.Count, static () => "nothing opens");
            seen.Add(Opened()[^1]);
        }
    }

    [Fact]
    [Logs("no xdg-open")]
    public void WithoutABrowserTheyAreReadInTheGame()
    {
        if (OperatingSystem.IsWindows()) return;
        // PATH holds only the empty folder now, so no opener can be found.
        Environment.SetEnvironmentVariable(Path, folder);
        LoginManager.Ins.ForgetPassword();
        World.Current.StepUntil(static () => NoticeTip.IsAsking, static () => "nothing is shown");
        Assert.StartsWith("忘记密码", UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!.labText.Text);
    }

    static async Task<string> Get(string address)
    {
        using var browser = new HttpClient();
        return await browser.GetStringAsync(address);
    }

    static async Task<bool> Answers(string address)
    {
        // A port that is closed refuses the connection, which arrives as this exception and counts
        // as no answer.
        try { return await Get(address) != ""; }
        catch (HttpRequestException) { return false; }
    }
}
