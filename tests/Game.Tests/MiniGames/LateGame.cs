/*
 * Holds saves of far advanced games, one for each game and mode, with all that is needed to take
 * them up again. GoOn presses the buttons in Way from the first page, and Play then makes the
 * moves, each followed by a wait until the board rests. GoOn has to come first: Rules, IsAtRest
 * and the moves are functions because they reach the running board through its static Ins, which
 * they read only when called. Linked and Shot wrap the part that differs between modes into the
 * save that a game's modes share.
 */
namespace Game.Tests.MiniGames;

/// <summary>A game in which everything has happened already, as it lies in a player's save.</summary>
/// <param name="Save">All that the player has in it, in JSON.</param>
/// <param name="Way">What is pressed to go on with it, from the first page.</param>
sealed record LateGame(
    GameCenterRankingType Type, string Save, string[] Way, Func<object> Rules, Func<bool> IsAtRest, params Action<SignedInStage>[] Moves)
{
    /// <summary>The best score that these players have ever had; few have a better one.</summary>
    public const int Best = 900_000_000;

    /// <summary>
    /// Five rows of five numbers, with no two equal ones side by side or one above the other.
    /// </summary>
    const string Tiles = """{"cells":[[1,5,9,1,5],[9,13,17,9,13],[1,5,21,1,5],[9,13,17,9,13],[1,3,2,3,5]],"life":2,"score":7000}""";

    /// <summary>
    /// Items pairs a cell with its number, and Relations links two cells, here 3 and 4 with the
    /// numbers 20 and 21. Cells count from the bottom left, six to a row, so 11 is the last cell of
    /// the second row. Props names the same cells as Items; whoever changes one list should change
    /// the others too.
    /// </summary>
    const string Blocks = """
        {"Items":[[0,3],[1,4],[2,3],[3,20],[4,21],[5,8],[11,9]],"Relations":[[3,4]],"Props":[[0,0],[1,0],[2,0],[3,0],[4,0],[5,1],[11,0]],
        "Timer":4,"TotalTimer":300,"GameScore":7000,"Count25":1,"First25Time":200,"ReviveCount":2}
        """;

    /// <summary>
    /// MaxNumber agrees with the largest number in Items, 14.
    /// </summary>
    const string Powers = """
        {"Items":[[0,14],[1,13],[2,3],[3,11],[4,10],[5,9]],"SpawnItem":3,"IsOver":false,"IsEnded":false,"Score":70000,
        "BuyHammerCount":1,"BuySpannerCount":2,"GameTime":20,"TimeRecord":500,"GemCount":70,"GemItemIndex":4,"ShootTar":20,"ShootCount":4,
        "DoubleNumber":15,"DoubleItemIndex":-1,"ShowNewBest":true,"ReviveNum":1,"CanReviveTime":2,"InitNum":9,"MaxNumber":14,
        "StageDue":0,"IsClearingDue":false,"PaidProps":[3]}
        """;

    /// <summary>Each game in each of its modes.</summary>
    public static Dictionary<string, LateGame> All { get; } = new()
    {
        ["TapMerge"] = new(GameCenterRankingType.TGame, $$"""
            {"best_score":{{Best}},"last_score":800,"relive_num":1,"tool1_count":2,"tool2_count":1,"is_click_bubble":true,
            "max_merge_num":22,"max_current_merge_num":21,"max_combo_num":7,"unbelievable_num":1,"recover":{{Tiles}}}
            """, ["继续上局"], static () => Grid.Rules, static () => Grid.IsSettled,
            static stage => stage.Press(Grid[new(4, 2)].Node), static stage => stage.Press(Grid[new(2, 2)].Node)),
        ["MergeBlock"] = Linked(1, $"\"SaveData\":{Blocks}"),
        ["MergeBlock endless"] = Linked(2, $"\"EndlessData\":{Blocks}"),
        ["ShootMerge"] = Shot($"\"ShootMergeNormalData\":{Powers}", "点击开始"),
        ["ShootMerge challenge"] = Shot($"\"ChallengeData\":{Powers}", "Pause", "暂回大厅", "千斤闸挑战", "点击开始"),
    };

    public void GoOn(SignedInStage stage)
    {
        // Each button may be on a page that the one before it opened, so a second passes before
        // each touch.
        foreach (string button in Way)
        {
            stage.Run(1);
            stage.Touch(button);
        }
        Rest(stage, 0.5f);
    }

    public void Play(SignedInStage stage)
    {
        foreach (var move in Moves)
        {
            move(stage);
            Rest(stage, 2);
        }
    }

    void Rest(SignedInStage stage, float seconds)
    {
        World.Current.Get<Input>().FeedPointer(default); // where it shows nothing
        // Time runs before IsAtRest is asked, since a board that has not begun to move yet would
        // pass for one at rest.
        stage.Run(seconds);
        stage.Await(IsAtRest, "the board to rest");
    }

    static TGame.Gird Grid => TGame.GameBoard.Ins!.grid;

    /// <summary>
    /// The argument game is a JSON property without braces around it, as in "SaveData":{...}, since
    /// it is put into the outer object. The move drags the 3 in cell 0 up, over the 4 in cell 1 and
    /// down on the 3 in cell 2.
    /// </summary>
    static LateGame Linked(int mode, string game) => new(GameCenterRankingType.MergeBlock, $$"""
        {"TutorialFinished":true,"UnlockSaw":true,"UnlockTimer":true,"EndlessOpen":true,"GetKey":true,"FinishedGames":5,"TotalCoin":345,
        "TotalSaw":2,"TotalRestTime":3,"PiggyBankNum":150,"BestScore":{{Best}},"EndlessBestScore":9500,"BestNumber":24,
        "LastMode":{{mode}},{{game}}}
        """, ["点击开始"], static () => MergeBlock.PlayBoard.Ins!.Game, static () => MergeBlock.PlayBoard.Ins!.Game.OperatorIsOver,
        static stage => stage.DragBlock(BlockBoards.Way("0,0 0,1 2,1 2,0")));

    /// <summary>
    /// Only the way differs in length: the challenge is reached through the normal game, by pausing
    /// it and going back to the hall. The move looks for the click item when it is made, not when
    /// the table is built.
    /// </summary>
    static LateGame Shot(string game, params string[] way) => new(GameCenterRankingType.ShootMerge, $$"""
        {"Game":{"TutorialIsFinished":true,"FirstChallenge":true,"Judged":true,"BestScore":{{Best}},"BestNumber":14,
        "ChallengeBestScore":95000,"ChallengeBestNumber":14},
        "GameMod":{"Gem":345,"Hammer":2,"Spanner":0,"Bank":1600,"Challenged":true,"UsedTheme":302,"HaveThemes":3},{{game}}}
        """, way, static () => ShootMerge.GameBoard.Ins!.game.Rules, static () => !ShootMerge.GameBoard.Ins!.game.IsMoving,
        static stage => stage.Drag(ShootMerge.GameBoard.Ins!.Node.GetBelow<ShootMerge.GameClickItem>()!.Node.Rect!.OnScreen.Center));
}
