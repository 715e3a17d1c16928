/*
 * Mirrors each channel's IsShow flag in a toggle: SetData copies the flags into the toggles, and
 * the change handlers write the value they are given straight back to the channel. There is no
 * step to confirm, so a change counts at once and closing the dialog doesn't undo it.
 */
namespace GameUI;

/// <summary>Which channels the chat bar shows.</summary>
public sealed class ChatSettingDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ButtonChatSetting, [BackGround, "UI/Dialog/Chat/ChatSettingDialog"]);

    public Toggle systemToggle = null!, worldToggle = null!, guildToggle = null!, privateToggle = null!, crossServerToggle = null!;

    public static void Show() => UI.Dialog.ShowUI<ChatSettingDialog>(ThisInfo);

    public override void SetData()
    {
        var chat = Client.Chat;
        // Each toggle has to read the channel that its handler writes, or a press would change
        // another one.
        systemToggle.On = chat.Broadcast.IsShow;
        worldToggle.On = chat.PublicChat.IsShow;
        privateToggle.On = chat.PrivateChat.IsShow;
        crossServerToggle.On = chat.CrossServerChat.IsShow;
        guildToggle.On = Client.Chat.GuildChat.IsShow;
    }

    public void ShowGameSettings() => SettingsDialog.Show();

    public void OnSystemChange(bool isOn) => Client.Chat.Broadcast.IsShow = isOn;
    public void OnWorldChange(bool isOn) => Client.Chat.PublicChat.IsShow = isOn;
    public void OnGuildChange(bool isOn) => Client.Chat.GuildChat.IsShow = isOn;
    public void OnPrivateChange(bool isOn) => Client.Chat.PrivateChat.IsShow = isOn;
    public void OnCrossServerChange(bool isOn) => Client.Chat.CrossServerChat.IsShow = isOn;
}
