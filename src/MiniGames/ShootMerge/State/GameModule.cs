namespace ShootMerge;

public enum GameMode { None, Normal, Challenge }

/// <summary>How far the player has come in the two modes. What belongs to one of them is that of <see cref="Mode"/>.</summary>
public sealed class GameModule() : SavedModule("Game")
{
    /// <summary>The lowest number that is rewarded, offered for doubling, and sold to start with.</summary>
    public const int DoubleThreshold = 9;

    const int MostStartChoices = 3;

    public static readonly ClientEvent RefreshBestScore = new();

    int reported;

    public GameMode Mode { get; set; } = GameMode.Normal;

    /// <summary>All that is left to chance on the board; tests put their own in its place.</summary>
    public Random Random { get; set; } = Random.Shared;

    public bool TutorialIsFinished { get => this["TutorialIsFinished"].OptBool(false); set => this["TutorialIsFinished"] = value; }

    /// <summary>Whether the player has rated the game.</summary>
    public bool Judged { get => this["Judged"].OptBool(false); set => this["Judged"] = value; }

    public bool HasChallenged { get => this["FirstChallenge"].OptBool(false); set => this["FirstChallenge"] = value; }

    /// <summary>The lowest number in play in the normal game, from which daily tasks reckon the block that they ask for.</summary>
    public int BlockNum { get => this["BlockNum"].OptInt(1); set => this["BlockNum"] = value; }

    public double BestScore => BestScoreOf(Mode);

    public int BestNumber => BestNumberOf(Mode);

    public double BestScoreOf(GameMode mode) => this[NameIn(mode, "BestScore")].OptDouble(0);

    public int BestNumberOf(GameMode mode) => this[NameIn(mode, "BestNumber")].OptInt(0);

    /// <summary>The numbers that a game can begin with: 2, and the highest ones reached.</summary>
    public List<int> GetInitNums()
    {
        int count = Math.Clamp(BestNumber - DoubleThreshold + 1, 0, MostStartChoices);
        return [1, .. Enumerable.Range(BestNumber - count + 1, count)];
    }

    /// <summary>Keeps whichever of the two is better than before.</summary>
    public void KeepBest(GameMode mode, double score, int number)
    {
        if (number > BestNumberOf(mode)) this[NameIn(mode, "BestNumber")] = number;
        if (score <= BestScoreOf(mode)) return;
        this[NameIn(mode, "BestScore")] = Tool.Saved(score);
        RefreshBestScore.Trigger();
    }

    /// <summary>Tells the ranking of a normal game's score, if it is news there. What was refused is sent again the next time.</summary>
    public void Report(double score)
    {
        int before = reported, best = (int)Math.Min(Math.Max(score, BestScoreOf(GameMode.Normal)), int.MaxValue);
        if (best <= before) return;
        reported = best;
        Client.GameCenter.ShootMergeRecord(best, isKept =>
        {
            if (!isKept) reported = Math.Min(reported, before);
        });
    }

    public override void Ready() => Client.GameCenter.ShootMergeGetOwnBestScore(score =>
    {
        if (IsOver) return;
        reported = Math.Max(reported, score);
        KeepBest(GameMode.Normal, score, 0);
        Report(score); // a better one may never have arrived
    });

    static string NameIn(GameMode mode, string name) => mode == GameMode.Normal ? name : $"Challenge{name}";
}
