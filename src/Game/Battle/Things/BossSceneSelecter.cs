namespace Game;

/// <summary>
/// The two halves of the world boss's scene: its story, which is told once on each device, and the fight. Both begin off.
/// </summary>
public sealed class BossSceneSelecter : Singleton<BossSceneSelecter>
{
    const string SeenSetting = "BossCGReaded";

    /// <summary>Null in a room without an entrance.</summary>
    public Node? cgSceneObj;

    public Node gameSceneObj = null!;

    public static bool isBossCGReaded => Settings.User.GetBool(SeenSetting);

    public static void SetBossCGReaded() => Settings.User.Set(SeenSetting, true);

    /// <summary>The story brings a board of its own, which takes the place of whatever is open.</summary>
    public void EnterCGScene()
    {
        gameSceneObj.Active = false;
        cgSceneObj!.Active = true;
    }

    public void EnterGameScene()
    {
        WorldBossPlayBoard.Show();
        MainUICameraFade.instance?.FadeIn(Color.Black, 1.5f);
        cgSceneObj?.Active = false;
        gameSceneObj.Active = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (isBossCGReaded || cgSceneObj == null) EnterGameScene();
        else EnterCGScene();
    }
}
