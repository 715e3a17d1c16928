using System.Numerics;
using Game;

namespace GameClient;

public sealed partial class ModScene
{
    /// <summary>The number of the scene from which a casual game was entered, and where the avatar stood.</summary>
    [NotASetting] public int lastScene { get; set; }
    [NotASetting] public Vector3 lastPos { get; set; }
}

// The way into a casual game and back. The hub stays open meanwhile, unseen, so that the way back through the menus is kept.
public sealed partial class ModGameCenter
{
    const float LongestWaitForAvatar = 10;

    Routine? homecoming;
    bool isTravelling;

    /// <summary>The game that is being visited, if any.</summary>
    [NotASetting] public GameCenterRankingType? Playing { get; private set; }

    public static string SceneOf(GameCenterRankingType game) => game switch
    {
        GameCenterRankingType.TGame => "3Game",
        GameCenterRankingType.MergeBlock => "MergeBlockPlay",
        _ => "ShootMergeMenu",
    };

    /// <summary>Changes to a game behind clouds; nothing happens until the avatar stands in the city.</summary>
    public void EnterGame(GameCenterRankingType game)
    {
        if (isTravelling || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        Client.Scene.lastScene = UI.Interface.CurrentSceneNumber;
        Client.Scene.lastPos = avatar.Position;
        Client.Ins.OpenTables(); // which the game reads first of all
        Travel(() =>
        {
            if (FindTablesFault() is { } fault)
            {
                StayHere(fault);
                return;
            }
            BeginVisit(game);
            GameUIInterface.LoadSceneAsync(SceneOf(game), Arrive);
        });
    }

    /// <summary>Leads back to the hub, and to where the avatar stood.</summary>
    public void LeaveGame()
    {
        if (isTravelling || Playing is null) return;
        Travel(() => GameUIInterface.LoadSceneAsync(Client.Scene.lastScene, () =>
        {
            EndVisit();
            homecoming = Run(PutAvatarBack());
        }));
    }

    /// <summary>Makes room for a game, whose scene is to be loaded next.</summary>
    public void BeginVisit(GameCenterRankingType game)
    {
        Playing = showRankingType = game;
        ShowMainGame(false);
    }

    void EndVisit()
    {
        homecoming?.Stop();
        if (Playing is not null) ShowMainGame(true);
        Playing = null;
        isTravelling = false;
    }

    static void ShowMainGame(bool isShown)
    {
        var dialogs = UI.Dialog.Node.GetOrAdd<Fade>();
        dialogs.Opacity = isShown ? 1 : 0;
        dialogs.Touchable = isShown;
        AudioController.Instance?.IsLent = !isShown;
        SystemBroadcastTip.CanShow = isShown;
    }

    void Travel(Action behindClouds)
    {
        isTravelling = true;
        LoadingCloud.Show("载入中...", () =>
        {
            LoadingBar.IsLoaded = false;
            behindClouds();
        });
    }

    static Exception? FindTablesFault()
    {
        try { _ = Client.Tables; }
        catch (Exception fault) { return fault; }
        return null;
    }

    // As on a full disk: the game's scene would stay empty, without a way back.
    void StayHere(Exception fault)
    {
        Log.Exception("[GameCenter] The game data can't be opened", fault);
        Client.CloseTables();
        LoadingBar.IsLoaded = true;
        Arrive();
        NoticeTip.Show(new(GameContent.TellUnwritable(fault) ?? "小游戏暂时无法打开，请稍后再试！", 1, "确定", null));
    }

    void Arrive()
    {
        isTravelling = false;
        LoadingCloud.IsTweenEnd = true;
    }

    IEnumerator<Wait> PutAvatarBack()
    {
        double giveUp = Time.RealNow + LongestWaitForAvatar;
        yield return Wait.Until(() => MainMenuGameCamera.Ins?.Target != null || Time.RealNow > giveUp);
        MainMenuGameCamera.Ins?.ResetTargetPos(Client.Scene.lastPos);
        Arrive();
    }
}
