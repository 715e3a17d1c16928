namespace GameUI;

/// <summary>The board of a win with stars.</summary>
public sealed class VictoryBoard : ExpResultBoard
{
    const string Unhurt = "队伍无伤亡";
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Victory, ["UI/Dialog/Adventure/BattleOverBackGround", "UI/Dialog/Adventure/VictoryBoard"]) { SortIndex = 0 };

    /// <summary>What each star is given for; those that were won come first.</summary>
    public Label[] txtStars = [];

    /// <summary>How to win the star for the time; empty for whoever has it.</summary>
    public Label labFaster = null!;

    public static void Show() => ResultBoards.Show<VictoryBoard>(ThisInfo);

    /// <summary>What it takes to win all stars.</summary>
    public static string StarRule(int secondsLeft) => $"{Unhurt}，打完至少剩{secondsLeft}秒";

    public override void SetData()
    {
        base.SetData();
        string inTime = InTime(Client.Game.StarLimitTime);
        (txtStars[1].Text, txtStars[2].Text) = Client.Game.GameInfo is { ClearRank: 2, NotHurt: true }
            ? (Unhurt, inTime)
            : (inTime, Unhurt);
        labFaster.Text = IsSlow && Client.Game.MapData is { LevelBuff.Count: > 0 } ? "看见读条就断招，打得最快。" : "";
    }

    static bool IsSlow => Client.Game.GameInfo is { ClearRank: 1 } or { ClearRank: 2, NotHurt: true };

    static string InTime(int secondsLeft) => $"时间剩余{secondsLeft}秒";
}
