using System.Text.RegularExpressions;
using Engine.Tests;

namespace Game.Tests.Tables;

/// <summary>One thing has one name, the one on its buttons and in its messages.</summary>
public sealed partial class WordingTests
{
    static readonly string[] kinds = [".table", ".tree", ".lua", ".json", ".txt", ".cs"];

    /// <summary>Everything that players may read, and where: the code's own characters for line breaks and spacing aren't texts.</summary>
    static readonly (string File, string Text)[] texts = new[] { "content", "src" }
        .SelectMany(static folder =>
            Directory.EnumerateFiles(Path.Combine(DrawnFrames.RepositoryRoot(), folder), "*", SearchOption.AllDirectories))
        .Where(static file => kinds.Contains(Path.GetExtension(file)))
        .Where(static file => Path.GetFileName(file) is not ("LineBreaks.cs" or "SignSpacing.cs"))
        .Select(static file => (file, File.ReadAllText(file))).ToArray();

    [Theory]
    [InlineData("(?<!灵)魂石", "精魄, or 本源精魄")]
    [InlineData("魂砂", "魂晶")]
    [InlineData("灵石", "元神石")]
    [InlineData("扫荡", "通关 for one that is won without a fight")]
    [InlineData("图样", "天工图 for what raises the quality, 图谱 for the piece itself")]
    [InlineData("号角(?!台)", "跨服喇叭")]
    [InlineData("贵客(?!临门)", "VIP")]
    [InlineData("灵宠", "宠物")]
    [InlineData("行囊里|\"行囊\"", "背包: what is packed for sale may be a 行囊")]
    [InlineData("首领(来袭|关)", "头目: 首领 are the giants that a guild or the whole city fights")]
    [InlineData("令箭", "通关券")]
    [InlineData("阅历", "经验, or 双倍经验卡")]
    [InlineData("祭坛召唤", "在祭坛开光: what it brings is called, the button isn't")]
    [InlineData("嘉年华|狂欢盛典", "灯会")]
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
    [InlineData(@"[^\s/*|] [，。；：！？、）》”]", "no blank before a Chinese sign")]
    public void EachThingHasOneName(string wrong, string right)
    {
        var found = texts.Where(text => Regex.IsMatch(text.Text, wrong)).Select(static text => text.File);
        Assert.True(!found.Any(), $"Write {right} in {string.Join(", ", found)}");
    }

    /// <summary>Whoever asks in plain words for money, goods or progress says so with the notice's kind, too.</summary>
    [Theory]
    [InlineData("花费|支付|消耗|本源精魄，是否", "NoticeTipData.Price")]
    [InlineData("消失|丢失|损失|失去|清空|丢弃|放弃|分解|解散|删除|浪费|溢出", "NoticeTipData.Loss")]
    public void QuestionsThatCostSomethingLookLikeIt(string words, string right)
    {
        string[] harmless = ["不足", "不会", "测试支付"]; // they lead to where there is more, or say that nothing happens
        var plain = texts.Where(static text => text.File.EndsWith(".cs")).SelectMany(static text => Question().Matches(text.Text))
            .Select(static found => found.Value).ToArray();
        Assert.NotEmpty(plain); // or the search is blind
        var found = plain.Where(text => Regex.IsMatch(text, words) && !harmless.Any(text.Contains) && !text.Contains("Kind ="));
        Assert.True(!found.Any(), $"Write {right} for {string.Join("\n", found)}");
    }

    [GeneratedRegex(@"NoticeTip\.Show\(new\(\$?""[^;]*;")]
    private static partial Regex Question();
}
