namespace GameUI;

/// <summary>The names of the scenes outside of battles.</summary>
public static class UISceneName
{
    public const string
        SCENE_MENU = "MenuScene",
        SCENE_MENU3D_DAY = "zhuchengDayTime",
        SCENE_MENU3D_NIGHT = "zhuchengNight",
        SCENE_EMPTY = "EmptyScene",
        SCENE_CG = "CGScene",
        SCENE_BOSSSHOW = "BossShow",
        SCENE_CHOOSE_CHARACTER = "xuanren";

    /// <summary>The city by day or by night.</summary>
    public static string SCENE_MENU3D => throw new NotImplementedException();
}
