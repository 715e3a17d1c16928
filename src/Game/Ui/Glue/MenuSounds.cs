/*
 * Looks up each newly shown menu or dialog by its type and plays the sound listed for it, or none
 * if it isn't listed.
 */
namespace GameUI;

/// <summary>Some menus and dialogs open with a sound of their own.</summary>
public sealed class MenuSounds : UIListener
{
    public override void Register() => WhenShown(static now =>
    {
        // While a dialog is open the menu below isn't asked: Dialog_Task over Menu_Store gives
        // Audio_Open_Normal, and an unlisted dialog there gives None.
        var sound = now.Dialog == UIType.None ? SoundOfMenu(now.Menu) : SoundOfDialog(now.Dialog);
        if (sound != AudioName.None) AudioController.Instance?.SetAudio(sound);
    });

    static AudioName SoundOfDialog(UIType dialog) => dialog switch
    {
        UIType.Dialog_Task or UIType.Dialog_DailyTask or UIType.Dialog_MailList => AudioName.Audio_Open_Normal,
        _ => AudioName.None,
    };

    static AudioName SoundOfMenu(UIType menu) => menu switch
    {
        UIType.Menu_TrialEquipmeng or UIType.Menu_TrialSupply => AudioName.Audio_Open_Trial,
        UIType.Menu_Package => AudioName.Audio_Open_Bag,
        UIType.Menu_Store => AudioName.Audio_Open_Store,
        _ => AudioName.None,
    };
}
