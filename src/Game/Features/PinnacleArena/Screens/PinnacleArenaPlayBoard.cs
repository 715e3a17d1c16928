/*
 * Shows how a running match stands: the wins of both sides, a lamp for each bout, the line-up and
 * a short tip when a bout ends. The board reads the match from the game's current map, while
 * SetWinCount and WaveFinish are called from outside as bouts go by. The tip runs on its own timer
 * and hides itself.
 */
using Game;

namespace GameUI;

/// <summary>The board of a duel, with a lantern for each bout and the bouts that each side has won.</summary>
public sealed class PinnacleArenaPlayBoard : DuelPlayBoard, IPinnacleArenaUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_PinnacleArenaPlay, ["UI/Dialog/PinnacleArena/PinnacleArenaPlayBoard"]) { SortIndex = 0 };

    public Label txtMeWinCount = null!, txtEnemyWinCount = null!;
    public PinnaclePlayTip tipVic = null!;
    public RivalRow rivals = null!;

    /// <summary>One for each bout that a match can have.</summary>
    public Picture[] boutLamps = [];

    /// <summary>
    /// Null when the current map is no pinnacle match; the board then shows no lamps and no team.
    /// </summary>
    static PinnacleArenaInfo? Match => Client.Game.MapInfo as PinnacleArenaInfo;

    public static void Show() => UI.Dialog.ShowUI<PinnacleArenaPlayBoard>(ThisInfo);

    /// <summary>
    /// Only the two texts use the arguments. The lamps follow resultDetail, so a result has to be
    /// in there before this call.
    /// </summary>
    public void SetWinCount(int myWin, int enemyWin)
    {
        txtMeWinCount.Text = $"胜场：{myWin}";
        txtEnemyWinCount.Text = $"胜场：{enemyWin}";
        var ended = Match?.resultDetail ?? [];
        // With two bouts ended, lamps 0 and 1 show won or lost, lamp 2 is on and the rest are off.
        boutLamps.ShowEach([.. Enumerable.Range(0, Match?.RivalTeams.Count ?? 0)], (Picture lamp, int bout) =>
            lamp.Path = "ui/pinnacle/lamp-" + (bout > ended.Count ? "off" : bout == ended.Count ? "on" : ended[bout] ? "won" : "lost"));
    }

    public void WaveFinish(int wave, bool isWin)
    {
        tipVic.Show(isWin, isTimeUp: GameManager.ins is { AreaTime: <= 0 });
        ShowTeam(wave);
        rivals.Clear();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SetWinCount(0, 0);
        ShowTeam(1);
    }

    /// <summary>
    /// Takes a number from 1, as BattleTeam is keyed. A missing team hands null to each slot.
    /// </summary>
    void ShowTeam(int wave)
    {
        var team = Match?.BattleTeam.GetValueOrDefault(wave);
        foreach (var (place, slot) in heroInfos.Index()) slot.Announce(team?.GetHero(place));
    }
}

/// <summary>Tells for a moment how a bout has ended.</summary>
public sealed class PinnaclePlayTip : Component
{
    float timer;

    public Node winObj = null!, failObj = null!, timeUpObj = null!;
    public float time = 1.6f;

    /// <summary>Over its time, from 0 to 1.</summary>
    public Curve scaleCurve = null!, offsetYCurve = null!;

    public void Show(bool win, bool isTimeUp)
    {
        // A tip that comes while another is showing starts over from the beginning.
        timer = 0;
        timeUpObj.Active = isTimeUp;
        winObj.Active = win;
        failObj.Active = !win;
        Node.Active = true;
        // Posed at once, or it could appear for a frame as the last tip left it.
        Pose();
    }

    protected override void OnFrame()
    {
        // Hidden as soon as the time is reached, so the curves aren't asked beyond 1.
        if ((timer += Time.Delta) >= time) Node.Active = false;
        else Pose();
    }

    void Pose()
    {
        Node.Scale = new(scaleCurve.Evaluate(timer / time));
        Node.Rect!.AnchoredPosition = new(0, offsetYCurve.Evaluate(timer / time));
    }
}
