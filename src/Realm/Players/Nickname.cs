using OrvPlugin.Security;

namespace Realm.Players;

/// <summary>What players may call themselves and their guilds.</summary>
static class Nickname
{
    const int Longest = 12;

    /// <summary>Refuses names that the game wouldn't send.</summary>
    public static void Check(string name, string what = "昵称", int longest = Longest)
    {
        Refusal.Unless(name.Length > 0, $"请输入{what}");
        Refusal.Unless(name.Length <= longest, $"{what}不能超过{longest}个字");
        Refusal.Unless(!name.Any(static letter => char.IsWhiteSpace(letter) || char.IsControl(letter)), $"{what}中不能有空格");
        Refusal.Unless(!name.EnumerateRunes().Any(Letters.IsUnseen), $"{what}中含有无法显示的字符");
        DFAUtil.FilterWords(name, out bool isForbidden); // with the words that the game has read
        Refusal.Unless(!isForbidden, $"您输入的{what}中包含敏感字符，请检查");
    }
}
