using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>Name and ID card of the player.</summary>
public sealed partial class BindCardUI : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Load_BindCard, ["UI/Tip/NoClickBGTip", "UI/Load/BindCardUI"]);

    public TextField inpName { get; set; } = null!;
    public TextField inpCard { get; set; } = null!;

    public static void Show() => UI.Tip.ShowUI<BindCardUI>(info);

    /// <summary>Begins empty: what was typed last may be somebody else's.</summary>
    public override void SetData() => inpName.Text = inpCard.Text = "";

    public void BindCard()
    {
        string name = inpName.Text;
        string card = inpCard.Text;
        if (MistakeIn(name, card, Client.Config.IsTVMode) is { } mistake) TextTip.Show(mistake);
        else Client.Login.BindCard(name, card, result =>
        {
            TextTip.Show(result ? "实名注册成功" : result.Info);
            if (result && this != null) Close();
        });
    }

    /// <summary>Closes it. Whom the rules for minors hold back until they have shown a card goes back to the login.</summary>
    public void Close()
    {
        CloseScreen();
        if (Client.Login.NeedsCard) LoginUI.Show(Client.Login.Info.Account, Client.Login.Info.Password);
    }

    /// <summary>What is wrong with a name and the number of an ID card, or null.</summary>
    /// <param name="takesLatin">Whether the name may be spelled in Latin letters: a remote control writes no others.</param>
    public static string? MistakeIn(string name, string card, bool takesLatin) =>
        name == "" ? "请输入姓名" :
        !NamePattern.IsMatch(name) && !(takesLatin && LatinNamePattern.IsMatch(name)) ? "您输入的姓名不正确" :
        card == "" ? "请输入身份证号" :
        !CardPattern.IsMatch(card) ? "您输入的身份证号不正确" : null;

    [GeneratedRegex(@"^[\u4E00-\u9FA5\uF900-\uFA2D·]{2,20}\z")]
    private static partial Regex NamePattern { get; }

    [GeneratedRegex(@"^[A-Za-z]{2,20}\z")]
    private static partial Regex LatinNamePattern { get; }

    /// <summary>
    /// Place, birthday and number, with a check digit at the end; old cards have a year of two digits and no check digit.
    /// </summary>
    [GeneratedRegex(@"^[1-9][0-9]{5}((18|19|[23][0-9])[0-9]{2}(0[1-9]|1[0-2])(0[1-9]|[12][0-9]|3[01])[0-9]{3}[0-9Xx]"
        + @"|[0-9]{2}(0[1-9]|1[0-2])(0[1-9]|[12][0-9]|3[01])[0-9]{3})\z")]
    private static partial Regex CardPattern { get; }
}
