namespace ShootMerge;

/// <summary>How the lowest block of a challenge stands to the dead line.</summary>
public enum Danger { None, Near, Below }

// The challenge: the board sinks towards a line below its last row, and shots and chains push it back.
public sealed partial class BoardRules
{
    /// <summary>The seconds that the first row takes to the line, and those that a shot and a further link of a chain take back.</summary>
    const float DescentTime = 105, ShootTime = 1, MergeTime = 2;

    /// <summary>In rows, from the middle of a block.</summary>
    const float FirstRowToLine = Rows - 0.5f, WarningDistance = 2 / 3f;

    const float GameOverInterval = 1.5f;

    float gameOverTimer;

    /// <summary>By how many rows the board has sunk.</summary>
    public float Depth => Map.GameTime / DescentTime * FirstRowToLine;

    public Danger Danger
    {
        get
        {
            if (Map.Mode != GameMode.Challenge || Map.IsOver || Items.Count == 0) return Danger.None;
            int lowest = 0;
            foreach (var block in Items) lowest = Math.Max(lowest, block.Row);
            return (FirstRowToLine - lowest - Depth) switch { < 0 => Danger.Below, < WarningDistance => Danger.Near, _ => Danger.None };
        }
    }

    /// <summary>Lets seconds of play go by. An empty board waits at the top, and one that is over the line sinks no further.</summary>
    public void Pass(float seconds)
    {
        if (Map.IsOver) return;
        Map.TimeRecord += seconds;
        if (Map.Mode != GameMode.Challenge) return;
        if (Danger == Danger.Below) Map.IsOver = (gameOverTimer += seconds) > GameOverInterval;
        else
        {
            gameOverTimer = 0;
            Map.GameTime = Items.Count > 0 ? Map.GameTime + seconds : 0;
        }
    }
}
