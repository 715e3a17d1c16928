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
        SCENE_CHOOSE_CHARACTER = "xuanren",
        SCENE_WELCOME = "Welcome";

    /// <summary>The city by day or by night, after the player's own clock.</summary>
    public static string SCENE_MENU3D => CityAt(DateTime.Now.Hour);

    /// <summary>Whether a scene is the city.</summary>
    public static bool IsCity(string scene) => scene is SCENE_MENU3D_DAY or SCENE_MENU3D_NIGHT;

    /// <summary>The city by day or by night at an hour.</summary>
    public static string CityAt(int hour) => hour is >= 8 and <= 18 ? SCENE_MENU3D_DAY : SCENE_MENU3D_NIGHT;
}
