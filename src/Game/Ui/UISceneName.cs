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

    // Saved positions and the regions of the world name their scenes by these numbers.
    static readonly Dictionary<int, string> numbered = new()
    {
        [6] = SCENE_MENU3D_DAY, [8] = SCENE_MENU3D_NIGHT,
        [17] = "LongGong", [18] = "PengLaiXianJing", [19] = "LiangJieShan", [20] = "Xiyu", [21] = "HuoYanShan",
    };

    /// <summary>The scene of a number; a number that none has leads to the city.</summary>
    public static string NameOf(int number) => numbered.GetValueOrDefault(number) ?? SCENE_MENU3D;

    /// <summary>The number of a scene, or -1.</summary>
    public static int NumberOf(string scene) => numbered.FirstOrDefault(pair => pair.Value == scene, new(-1, "")).Key;

    /// <summary>The city by day or by night, after the player's own clock.</summary>
    public static string SCENE_MENU3D => CityAt(Background.Clock.GetLocalNow().Hour);

    /// <summary>Whether a scene is a region of the city.</summary>
    public static bool IsCity(string scene) => NumberOf(scene) >= 0;

    /// <summary>The city by day or by night at an hour.</summary>
    public static string CityAt(int hour) => hour is >= 8 and <= 18 ? SCENE_MENU3D_DAY : SCENE_MENU3D_NIGHT;
}
