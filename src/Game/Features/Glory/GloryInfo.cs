/*
 * Runs one glory duel against the server. The start reply brings today's play count and enters the
 * fight; the win or fail reply brings the new score and then announces the end. EnemyPlayer must
 * be set before any of these requests, since each sends its PlayerID. The task checker hears the
 * announcement and compares the score before and after the fight, so Score has to be written
 * before the event is sent.
 */
namespace GameClient;

/// <summary>A fight in glory, from its start to its result.</summary>
public sealed class GloryInfo() : DuelInfo(new())
{
    public GloryEnemy EnemyPlayer { get; set; } = null!;

    /// <summary>The player's score when the last fight began.</summary>
    public int OldScore { get; private set; }

    public override PlayerInfo Rival => EnemyPlayer;
    public override IReadOnlyList<TeamInfo> RivalTeams => [EnemyPlayer.Team!];
    public override (string, int, int)? Standing => ("积分：", Glory.Score, EnemyPlayer.Score);

    static ModGlory Glory => Client.Glory;
    JArray Result => [Glory.season, EnemyPlayer.PlayerID, Glory.GetGrade(OldScore)];

    public override void StartGame(Action<bool>? onDone) =>
        Client.DataPack.Ask("Glory", "Start", [Glory.season, EnemyPlayer.PlayerID], onDone, reply =>
        {
            Glory.TodayPlayedTimes = reply[0].AsInt();
            // Taken before a result replaces Score: the grade sent with the result, the promotion
            // tip and the champion task are measured from it.
            OldScore = Glory.Score;
            Enter(Glory.CurrentGloryData, GameMode.Glory, Glory.Team, EventEnum.Glory_GloryStart, EventEnum.Task_ChallengeGlory);
        });

    public override void GameWin(Action<bool>? onDone) => Client.DataPack.Ask("Glory", "Win", Result, onDone, reply =>
    {
        Glory.Score = reply[0].AsInt();
        EnemyPlayer.Score = reply[1].AsInt();
        if (Glory.Grade > Glory.GetGrade(OldScore)) TextTip.Show($"段位晋升：{Glory.CurrentGloryData.GradeName}");
        Client.EventMgr.Send(new DuelEnded(true) { What = EventEnum.Glory_GloryEnd });
    });

    public override void GameFail(Action<bool>? onDone) => Client.DataPack.Ask("Glory", "Fail", Result, onDone, static reply =>
    {
        Glory.Score = reply[0].AsInt();
        Client.EventMgr.Send(new DuelEnded(false) { What = EventEnum.Glory_GloryEnd });
    });
}

/// <summary>Counts the wins that have lifted the player's score to the task's parameter.</summary>
public sealed class GloryChampionChecker : CountingChecker
{
    int score;

    public override string StatKey => "GloryChampion";
    public override EventEnum[] EventEnums => [EventEnum.Glory_GloryEnd];
    public override void SetTaskParam(string paramStr) => score = int.Parse(paramStr);

    /// <summary>
    /// A win counts when it crosses the mark: with a parameter of 1000, going from 990 to 1005 adds
    /// one, while 1005 to 1020 leaves the progress as it is.
    /// </summary>
    protected override int Next(Happening? happening) =>
        happening is DuelEnded { IsWon: true } && Client.Glory.GloryInfo.OldScore < score && score <= Client.Glory.Score
            ? Plus(1) : TaskProgress;
}
