/*
 * Shows the agreement from an array of pages that is filled on opening and emptied on closing.
 * Both ways in lead to Show, which starts at the first page and offers either the choice or the
 * plain close button. Agree saves the setting before it sends Agreed, so listeners find it stored.
 */
namespace GameUI;

/// <summary>The user agreement, page by page. Whoever hasn't agreed yet is asked below it.</summary>
public sealed class UserAgreement : Component
{
    const string ReadSetting = "ReadUserAgreement";
    string[] userAgreements = [];
    int currentPageNum;

    public Label txtAgreement { get; set; } = null!;
    public Label txtPageNum { get; set; } = null!;
    public Node goChooseButtons { get; set; } = null!;
    public Node goCloseButton { get; set; } = null!;

    /// <summary>Sent when the player agrees.</summary>
    public Signal Agreed { get; } = new();

    public void FirstShowAgreement() => Show(true);
    public void ShowAgreement() => Show(false);
    public void NextPage() => ShowAgreementPage(currentPageNum + 1);
    public void LastPage() => ShowAgreementPage(currentPageNum - 1);

    public void ShowAgreementPage(int pageNum)
    {
        // Keeps NextPage and LastPage, which steps back by one, within the pages: of three, index
        // 2 reads "3/3" and index 3 is ignored.
        if (pageNum < 0 || pageNum >= userAgreements.Length) return;
        currentPageNum = pageNum;
        txtAgreement.Text = userAgreements[pageNum].Trim();
        txtPageNum.Text = $"{pageNum + 1}/{userAgreements.Length}";
    }

    public void Agree()
    {
        CloseAgreement();
        Settings.User.Set(ReadSetting, 1);
        Settings.User.Save();
        Agreed.Send();
    }

    public void Refuse() => NoticeTip.Show(new("是否确定退出游戏？", World.Get<AppEvents>().Quit));

    public void CloseAgreement()
    {
        Node.Active = false;
        // From here on ShowAgreementPage ignores every number until Show loads the pages again.
        userAgreements = [];
    }

    void Show(bool isFirst)
    {
        userAgreements = Client.Words.GetUserProtocal();
        ShowAgreementPage(0);
        Node.Active = true;
        goChooseButtons.Active = isFirst;
        goCloseButton.Active = !isFirst;
    }
}
