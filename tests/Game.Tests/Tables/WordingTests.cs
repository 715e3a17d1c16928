using System.Text.RegularExpressions;
using Engine.Tests;

namespace Game.Tests.Tables;

/// <summary>One thing has one name, the one on its buttons and in its messages.</summary>
public sealed class WordingTests
{
    static readonly string[] kinds = [".table", ".tree", ".lua", ".json", ".txt", ".cs"];

    /// <summary>Everything that players may read, and where: the code's own characters for line breaks aren't texts.</summary>
    static readonly (string File, string Text)[] texts = new[] { "content", "src" }
        .SelectMany(static folder => Directory.EnumerateFiles(Path.Combine(DrawnFrames.RepositoryRoot(), folder), "*", SearchOption.AllDirectories))
        .Where(static file => kinds.Contains(Path.GetExtension(file)) && Path.GetFileName(file) != "LineBreaks.cs")
        .Select(static file => (file, File.ReadAllText(file))).ToArray();

    [Theory]
    [InlineData("(?<!灵)魂石", "精魄, or 本源精魄")]
    [InlineData("魂砂", "魂晶")]
    [InlineData("灵石", "元神石")]
    [InlineData("扫荡", "通关 for one that is won without a fight")]
    [InlineData("图样", "天工图 for what raises the quality, 图谱 for the piece itself")]
    [InlineData("跨服号角", "跨服喇叭")]
    [InlineData("阅历", "经验, or 双倍经验卡")]
    [InlineData("祭坛召唤", "在祭坛开光: what it brings is called, the button isn't")]
    [InlineData("嘉年华", "灯会")]
    [InlineData("练武台商店", "擂台商店")]
    [InlineData("荡妖[卷令]", "荡妖券")]
    [InlineData("灵果|金果", "资质丸")]
    [InlineData("荣耀之战", "封神台")]
    [InlineData("(?<!巅峰)竞技场", "练武台")]
    [InlineData("专属装备|本命神兵", "专属武器")]
    [InlineData("帮会名声", "帮会声望")]
    [InlineData("公会", "帮会")]
    [InlineData("洗练", "洗炼")]
    [InlineData("信箱", "邮箱")]
    [InlineData("心法", "真言")]
    [InlineData("祈愿钱", "祈福钱: 祈愿 is what the weekly hero is called with")]
    [InlineData("[「」]", "“ and ”")]
    public void EachThingHasOneName(string wrong, string right)
    {
        var found = texts.Where(text => Regex.IsMatch(text.Text, wrong)).Select(static text => text.File);
        Assert.True(!found.Any(), $"Write {right} in {string.Join(", ", found)}");
    }
}
