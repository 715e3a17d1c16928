namespace MergeBlock;

// The tutorial: a fixed board without time or score, on which one block at a time may go to one column.
public sealed partial class GameManager
{
    public const string newBlockContent = """{"Items": [[0, 1], [1, 2], [2, 1], [4, 4], [5, 3], [11, 5]]}""";

    static readonly (int Cell, int Column)[] TutorialSteps = [(0, 2), (1, 2), (11, 3), (2, 5), (4, 5), (3, 5)];

    /// <summary>How many steps of the tutorial are done.</summary>
    public int TutorialStage { get; private set; }

    public bool IsTutorial => Mode == GameMode.Tutorial;

    /// <summary>Whose block is to be dragged, and where to; no cell once all is done.</summary>
    public (int Cell, int Column) TutorialStep => TutorialStage < TutorialSteps.Length ? TutorialSteps[TutorialStage] : (-1, -1);

    /// <summary>Makes a real game of what the tutorial has left.</summary>
    public void FinishTutorial(GameMode mode, int maxCount)
    {
        Mode = mode;
        MaxCount = maxCount;
        PushAtOnce(1);
    }

    public bool CanMove(GameItem item) => !IsTutorial || item.Index == TutorialStep.Cell;

    void FollowTutorial()
    {
        int cell = TutorialStep.Cell;
        if (cell >= 0 && this[cell % Column, cell / Column] is null) TutorialStage++;
    }
}
