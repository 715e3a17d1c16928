/*
 * Drives the game's start through its update check, with a local server that plays both the update
 * service and the host of the files. The usual course is to set the answer for "update", call
 * Begin, and step the game until a notice or the login shows up among what it has displayed. Offer
 * builds replies that list files, ServeFiles hands the files out and notes their names in fetched,
 * and OfferUntilHeld changes to "nothing new" once the game reports patch version 3. The download
 * folder and the limit on silence outlast a single request, so the tests also look at what is left
 * there.
 */
using System.Text;
using Microsoft.AspNetCore.Http;
using OrvPlugin.Http;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace Game.Tests.Net;

public sealed class ModUpdateTests : IDisposable
{
    /// <summary>
    /// Type 0 without any files lets the login follow at once.
    /// </summary>
    const string UpToDate = """{"code":0,"Type":0}""";
    readonly GameStart game = new();
    /// <summary>
    /// Filled by the server's handler while the test runs, hence the lock there. The asserts
    /// compare order as well as content, so a repeated download shows up as a second entry.
    /// </summary>
    readonly List<string> fetched = [];

    public void Dispose()
    {
        game.Dispose();
        // The limit is static and one test lowers it to 2 seconds, which would otherwise carry
        // over into the tests that follow.
        HttpManager.MostSilence = TimeSpan.FromSeconds(30);
    }

    /// <summary>A reply with files "name:content", version 1; a file without a content has to go.</summary>
    string Offer(int type, params string[] files) =>
        $$"""{"code":0,"Type":{{type}},"PatchVersion":3,"Info":"新内容","URL":"{{game.Server.WebUrl}}file?{0}-{1}","Patches":{""" +
        string.Join(",", files.Select(f => f.Split(':')).Select(f => $$"""
            "{{f[0]}}":{"Version":1,"Size":2.5,"MD5":"{{(f[1] == "" ? "" : MD5Util.GetMD5(f[1]).ToUpperInvariant())}}"}
            """)) + "}}";

    /// <summary>Serves each file with its own name as content, unless it is told to fail.</summary>
    void ServeFiles(Func<string, bool>? fails = null, bool fallsSilent = false) => game.Server.Pages["file"] = async context =>
    {
        // The offered URL ends in "file?{0}-{1}", filled with name and version, so the query is
        // "?a.txt-1". Dropping the first character and the last two leaves "a.txt", which holds as
        // long as the version has one digit.
        string name = Uri.UnescapeDataString(context.Request.QueryString.Value![1..])[..^2];
        lock (fetched) fetched.Add(name);
        // The content equals the name, so the MD5 fits for offers of the form "a.txt:a.txt". A
        // failing file either gets status 500 at once or no answer at all until the client itself
        // breaks off.
        if (fails?.Invoke(name) != true) await context.Response.WriteAsync(name);
        else if (fallsSilent) await Task.Delay(Timeout.Infinite, context.RequestAborted);
        else context.Response.StatusCode = 500;
    };

    // Offers files until the game says that it has them.
    void OfferUntilHeld(string offer) =>
        game.Answer("update", request => request.Form["Data"].ToString().Contains("\"PatchVersion\":3") ? UpToDate : offer);

    [Fact]
    public void WithNothingNewTheLoginFollows()
    {
        // UpToDate has a single closing brace, so the replacement adds one more member to the
        // object: {"code":0,"Type":0,"IsInReview":false}.
        game.Answer("update", UpToDate.Replace("}", ",\"IsInReview\":false}"));
        game.Begin();
        game.Step(1);
        // This second call comes while the first check is under way and must not send a second
        // request; Single() below would fail on two.
        Client.Update.DoUpdate(null); // as when the logo closes meanwhile
        game.Until(() => game.Seen.Exists(s => s.StartsWith("login")));
        Assert.Equal(["正在检查服务器配置... 0", "验证内容... 0.5", "验证内容通过... 1", "正在进入游戏... 1", "login as "], game.Seen);
        Assert.Equal("""Data={"Version":1,"PatchVersion":0,"User":"d1","Platform":"1","Access":"ChannelID","MD5":"PackMD5"}""",
            game.Forms("update").Single());
        // The last part is the patch version, 0 here because nothing was downloaded; after patch 3
        // it reads 1.0.0.3.
        Assert.Equal("1.0.0.0", Client.Update.CurrentVersion);
    }

    /// <summary>
    /// The third file fails in both ways that ServeFiles knows. Files that were complete before the
    /// failure are kept, so after the retry only "third.txt" is asked for again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [Logs("下载补丁包出错", "Patch Download Fail")]
    public void ADownloadThatBreaksOffGoesOnWhereItEnded(bool fallsSilent)
    {
        bool isBroken = true;
        // The silent case ends by this limit alone, so it is lowered to spare the test a wait of
        // 30 seconds.
        HttpManager.MostSilence = TimeSpan.FromSeconds(fallsSilent ? 2 : 30);
        ServeFiles(name => isBroken && name.StartsWith("third"), fallsSilent);
        // "_!_" in a name marks a folder, which is why the first file is later found as
        // "config/NickName". "old.txt" has an empty MD5, so it is to be removed and never appears
        // in fetched.
        OfferUntilHeld(Offer(2, "config_!_NickName.txt:config_!_NickName.txt", "second.txt:second.txt", "third.txt:third.txt", "old.txt:"));
        game.Begin();
        game.UntilSeen("notice 资源下载失败，请重试！");
        isBroken = false;
        game.Press("重试");
        game.UntilSeen("下载资源:100.00%(1/2)");
        game.UntilSeen("login as");
        Assert.Equal(["config_!_NickName.txt", "second.txt", "third.txt", "third.txt"], fetched);
        Assert.Equal("config_!_NickName.txt", Resources.Load<TextResource>("config/NickName")!.Text); // in place of the shipped one
        Assert.Equal("1.0.0.3", Client.Update.CurrentVersion);
    }

    /// <summary>
    /// The size asked about covers just what has to be fetched: two files of 2.5 make 5KB, and
    /// later one damaged file makes 2.5KB.
    /// </summary>
    [Fact]
    public void PlayersOnACostlyLineAreAskedFirst()
    {
        game.Device.Network = "4G";
        ServeFiles();
        OfferUntilHeld(Offer(2, "a.txt:a.txt", "b.txt:b.txt"));
        game.Begin();
        game.UntilSeen("notice 新内容，资源大小:5KB");
        // Time passes without a press, to show that the question holds the download back and
        // doesn't merely announce it.
        game.Step(20);
        Assert.Empty(fetched);
        game.Press("下载");
        game.UntilSeen("login as");

        // The new reply lists no files at all, so the game must find the damage by checking what
        // it holds against what it remembers of the earlier offer.
        File.WriteAllText(game.Downloads + "a.txt", "damaged");
        game.Answer("update", Offer(0));
        Client.Update.DoUpdate(null);
        game.UntilSeen("notice 新内容，资源大小:2.5KB");
        Assert.Equal(["a.txt", "b.txt"], fetched);
        game.Press("下载");
        game.UntilSeen("login as");
        Assert.Equal(["a.txt", "b.txt", "a.txt"], fetched);
    }

    [Fact]
    [Logs("arrived damaged", "[Browser]", "Update Error Code")]
    public void FilesThatKeepArrivingDamagedEndInANotice()
    {
        // The server sends "a.txt" while the offer below gives the MD5 of "something else", so no
        // attempt can ever match. The game fetches three times, then gives the notice and leaves
        // no damaged file behind.
        ServeFiles();
        game.Answer("update", request =>
            request.Form["Data"].ToString().Contains("\"PatchVersion\":3") ? Offer(0) : Offer(2, "a.txt:something else"));
        game.Begin();
        game.UntilSeen("notice 资源下载失败，请重试！");
        Assert.Equal(["a.txt", "a.txt", "a.txt"], fetched);
        Assert.False(File.Exists(game.Downloads + "a.txt"));
        // Type 1 sends the player to a page instead of offering files, so the button leads to the
        // URL.
        game.Answer("update", """{"code":0,"Type":1,"URL":"nonsense","Info":"请更新"}""");
        game.Press("重试");
        game.UntilSeen("notice 请更新");
        game.Press("更新");
        game.UntilSeen("notice 通信数据异常"); // the page can't be opened
    }

    /// <summary>
    /// The first rows are errors told by the service, where type 4 leaves quitting as the way out,
    /// and answers that can't be read. Then come offers without a URL or with an entry that is no
    /// object. The last rows have names that would leave the download folder, directly or once
    /// "_!_" has become a separator, or that would overwrite the index ".patchIndex".
    /// </summary>
    [Theory]
    [InlineData("""{"code":7,"error":{"info":"维护中"}}""", "维护中", "重试")]
    [InlineData("""{"code":7,"error":{"type":4,"info":"停服"}}""", "停服", "退出")]
    [InlineData("not json", "未知错误信息", "重试")]
    [InlineData("""{"code":0,"Type":7}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"Patches":{"a.txt":{"MD5":"00"}}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{"a.txt":5}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{"../a.txt":{"MD5":""}}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{"..\\a.txt":{"MD5":""}}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{".._!_a.txt":{"MD5":""}}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{"_!_etc_!_a.txt":{"MD5":""}}}""", "通信数据异常", "重试")]
    [InlineData("""{"code":0,"Type":2,"URL":"x","Patches":{".patchIndex":{"MD5":""}}}""", "通信数据异常", "重试")]
    [Logs("[Update] The service", "Update Error Code")]
    public void ABadAnswerIsToldAndChangesNothing(string answer, string expected, string button)
    {
        game.Answer("update", answer);
        game.Begin();
        game.UntilSeen("notice " + expected);
        // Checked before the retry: a refused offer must leave nothing but the index in the
        // folder.
        Assert.Equal([".patchIndex"], Directory.GetFileSystemEntries(game.Downloads).Select(Path.GetFileName));
        game.Answer("update", UpToDate);
        game.Press(button);
        if (button == "重试") game.UntilSeen("login as");
        else Assert.True(Client.Ins.World.Get<AppEvents>().IsQuitting);
    }

    [Fact]
    [Logs("Device active error", "Update Error Code:1001")]
    public void AServiceThatIsAwayCanBeTriedAgain()
    {
        // A service that can't be reached gets another notice than an answer that can't be used,
        // and the retry has to send the request anew.
        game.Server.Refuses = true;
        game.Begin();
        game.UntilSeen("notice 网络访问异常");
        game.Server.Refuses = false;
        game.Answer("update", UpToDate);
        game.Press("重试");
        game.UntilSeen("login as");
    }

    /// <summary>
    /// The file is downloaded for version 1. In the first row the program has become version 2 with
    /// a sound index; in the second the version is the same but the index can't be read.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)]
    [Logs("is given up")]
    public void DownloadsOfAnotherVersionOrWithoutAnIndexAreGivenUp(int version, bool isIndexDamaged)
    {
        ServeFiles();
        OfferUntilHeld(Offer(2, "a.txt:a.txt"));
        game.Begin();
        game.UntilSeen("login as");
        if (isIndexDamaged) File.WriteAllBytes(game.Downloads + ".patchIndex", Encoding.UTF8.GetBytes("half a fi"));
        Client.Config.VersionCode = version;
        game.Answer("update", UpToDate);
        Client.Update.DoUpdate(null);
        game.UntilSeen("login as");
        Assert.False(File.Exists(game.Downloads + "a.txt"));
        // With the downloads gone the game must report patch version 0 again, or the service would
        // believe that it still holds patch 3.
        Assert.Contains($"\"Version\":{version},\"PatchVersion\":0", game.Forms("update")[^1]);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void TheNextStartUsesOnlyTheDownloadsOfItsOwnVersion(int version, bool isUsed)
    {
        ServeFiles();
        OfferUntilHeld(Offer(2, "a.txt:a.txt"));
        game.Begin();
        game.UntilSeen("login as");
        // Called directly, as at a start, so that the result depends on nothing but the version
        // given and the folder left by the session above.
        UpdateManager.UseDownloads(version);
        Assert.Equal(isUsed, Engine.Resources.FindFile("a.txt") is not null);
    }

    [Fact]
    [Logs("is given up")]
    public async Task GamesThatStartAtTheSameTimeShareTheFolder()
    {
        // Each round takes a version that no earlier round has used, so the threads meet over a
        // folder that belongs to another version. There is no assert: an exception in any thread
        // comes out of WhenAll and fails the test.
        for (int version = 2; version < 12; version++)
        {
            // The barrier lets the four go on together and needs all of them running at once,
            // hence LongRunning instead of waiting for pool threads. The await has to stay inside
            // the loop, because the threads read the loop's own variable and use this barrier.
            using var start = new Barrier(4);
            await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Task.Factory.StartNew(() =>
            {
                start.SignalAndWait();
                UpdateManager.UseDownloads(version);
            }, TaskCreationOptions.LongRunning)));
        }
    }
}
