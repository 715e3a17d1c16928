/*
 * Supplies keys for sounds: AudioController turns a member into its name and Find looks that text
 * up, falling back to a file of the same name, so renaming a member changes what is found.
 */
namespace GameUI;

/// <summary>The named sounds and pieces of music; sounds/clips.names says which file each stands for.</summary>
public enum AudioName
{
    /// <summary>
    /// Being zero, this is what an AudioPlay holds until its audioName is set; SetAudio looks it up
    /// by name like the others.
    /// </summary>
    None,
    Music_Menu, Music_Campaign, Music_Arena,
    Audio_Normal_Button, Audio_Adventure_Fail, Audio_Adventure_Win,
    Movie_Dud,
    Audio_Show_Dialog, Audio_Close_Dialog, Audio_Open_Chest, Audio_Ranking_Up, Audio_Rating_Up, Audio_Sale_Buy, Audio_Show_Details_Tip,
    Audio_Show_Fireworks, Audio_Show_Func_Tip, Audio_Show_Lock_Tip, Audio_Start_Fight, Audio_Team_Up, Audio_Click_Hero, Audio_Equipment,
    Audio_Exp_Up, Audio_Get_Item, Audio_Get_Reward, Audio_Change_Page, Audio_Over_Star, Audio_Show_Boss, Audio_Melee_Start, Audio_Store_Buy,
    Audio_Open_Normal, Audio_Open_Store, Audio_Open_Trial, Audio_Open_Bag,
    Music_Tutorial, Music_TutorialFight, Music_WorldBoss, Music_CG,
    Audio_EquipStore_Breakdown, Audio_EquipStore_Crafting,
    Music_CG_Audio, Music_Catch,
}
