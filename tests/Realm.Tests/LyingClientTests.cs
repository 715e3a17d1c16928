/*
 * Sends what an honest game wouldn't: broken forms, oversized values, names with invisible letters
 * and orders opened side by side. The server has to refuse with a plain answer, keep within its
 * limits and go on serving the same player. File rights are checked as well, since the database
 * holds the accounts.
 */
using OrvPlugin.Http;

namespace Realm.Tests;

/// <summary>What no game of ours would send.</summary>
public sealed class LyingClientTests : IDisposable
{
    readonly TestRealm realm = new();

    [Fact]
    public async Task BrokenAndHugeFormsAreAnsweredPlainly()
    {
        using var game = new TestGame();
        // Entries of an unexpected shape do no harm to a notice, which is still answered as usual.
        Assert.Equal(0, (await game.Post("/notice", ("data", "[[],[[]],[null]]")))["code"].AsInt());
        Assert.Equal("请求无效", (await game.Post("/order", ("orders", new string('1', 70_000))))["error"]["info"].AsString());

        // A multipart form needs a boundary in its header to be split. This one names none, so
        // reading it fails.
        using var broken = new StringContent("--", null, "multipart/form-data");
        using var reply = await OwnServices.Client.PostAsync(OwnServices.Address + "/notice", broken);
        Assert.Contains("请求无效", JObject.Parse(await reply.Content.ReadAsStringAsync())!["error"]["info"].AsString());
    }

    [Fact]
    public async Task WhatIsKeptUnreadIsBounded()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Each value breaks a different bound: depth, number of elements and length of a text.
        var nested = JToken.Parse(new string('[', 990) + new string(']', 990))!;
        var wide = new JArray(Enumerable.Range(0, 900).Select(number => (JToken)number));
        foreach (var value in new JToken[] { nested, wide, new string('x', 1001) })
            Assert.Equal("请求无效", (await game.Ask("Task", "SetTaskStat", "Count", value)).Info);
        Assert.Equal("请求无效", (await game.Ask("System", "SetScriptValue", "Guide." + new string('x', 101), 1)).Info);

        // Exactly 1000 names fit, so a refused value kept under "Count" would make the last one
        // fail. A full store still lets known names change.
        for (int i = 0; i < 1000; i++) Assert.Equal(0, (await game.Ask("Task", "SetTaskStat", $"Count{i}", 1)).Code);
        Assert.Equal("请求无效", (await game.Ask("Task", "SetTaskStat", "Another", 1)).Info);
        Assert.Equal(0, (await game.Ask("Task", "SetTaskStat", "Count0", 2)).Code);
        Assert.Equal(0, (await game.Enter()).Code);
    }

    /// <summary>
    /// A space without width, a mark that turns the direction of writing, a blank Hangul letter and
    /// a tag character. The last takes two chars in UTF-16, so checking single chars would not
    /// recognise it.
    /// </summary>
    [Theory]
    [InlineData(0x200B), InlineData(0x202E), InlineData(0x3164), InlineData(0xE0041)]
    public async Task NamesHoldNothingUnseen(int letter)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal("昵称中含有无法显示的字符", (await game.Ask("Player", "ChangeName", "悟" + char.ConvertFromUtf32(letter) + "空")).Info);
    }

    [Fact]
    public async Task OpeningSeveralOrdersDoesNotPassALimit()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        async Task<string> Order() => (await game.Ask("Pay", "RequestOrder", 2, 2)).Result[0].AsString();
        // Both orders are opened before either is paid, when the limit isn't reached yet. Of the
        // two, the later one can be paid.
        string first = await Order(), second = await Order();

        Assert.NotEqual(0, await PayTests.Pay(game, first));
        Assert.Equal(0, await PayTests.Pay(game, second));
        Assert.Equal("已达到购买上限", (await game.Ask("Pay", "RequestOrder", 2, 1)).Info); // though the goods aren't fetched yet
    }

    [Fact]
    public async Task OtherUsersOfTheComputerCannotReadTheAccounts()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        if (OperatingSystem.IsWindows()) return;
        // The journal holds the same data as the file until it is written back, so it needs the
        // same rights. It is looked at while the realm still runs.
        foreach (string name in new[] { "realm.db", "realm.db-wal" })
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(realm.Folder, name)));
    }

    public void Dispose() => realm.Dispose();
}
