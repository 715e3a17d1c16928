/*
 * Takes a new nickname through its checks, asks about the price if there is one, and closes once
 * the rename has succeeded. CloseScreen refuses while the nickname is empty, which forces a first
 * name.
 */
namespace GameUI;

/// <summary>Lets the player choose a name; the first one is free, and without one there is no way out.</summary>
public sealed class ChangeNameDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ChangeName, [BackGround, "UI/Dialog/Player/ChangeNameDialog"]);

    public TextField InputField = null!;

    /// <summary>Says what it costs.</summary>
    public Label labText = null!;

    bool isIniName;

    public static void Show() => UI.Dialog.ShowUI<ChangeNameDialog>(ThisInfo);

    public override void SetData()
    {
        int cost = Client.Me.RenameGemCost;
        labText.Text = cost > 0 ? $"更换昵称需花费 <icon=icons/currency/gem>{cost}" : "首次取名免费";
        // If SetData runs again, the price is renewed but the name typed so far stays.
        if (isIniName) return;
        isIniName = true;
        InputField.Text = Client.Me.Nickname;
        if (InputField.Text == "") SetRandomName();
    }

    public void SetRandomName() => InputField.Text = Client.Words.GetFilteredNickName();

    public void ChangeName()
    {
        string name = Writing.NameIn(InputField);
        int cost = Client.Me.RenameGemCost;
        if (!Writing.IsDecent(name, "昵称")) return;
        // The order decides which message shows: missing gems come before an empty or unchanged
        // name, and the price is asked about last.
        if (!Client.Me.CanRename) GameUIInterface.ShowNoGemTip("更换昵称", cost);
        else if (name == "") TextTip.Show("请输入昵称");
        else if (name == Client.Me.Nickname) TextTip.Show("昵称未更改!");
        else if (cost > 0) NoticeTip.Show(NoticeTipData.Price($"更换昵称需花费{cost}元宝。\n是否继续？", () => Rename(name)));
        else Rename(name);
    }

    public override void CloseScreen()
    {
        if (Client.Me.Nickname == "") TextTip.Show("请先设置昵称");
        else base.CloseScreen();
    }

    void Rename(string name) => Client.Me.Rename(name, isDone =>
    {
        if (!isDone) return;
        // For a first name this needs Nickname to be set already, else CloseScreen would refuse.
        CloseScreen();
        TextTip.Show("更改昵称成功");
    });
}
