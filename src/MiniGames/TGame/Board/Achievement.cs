namespace TGame;

/// <summary>Watches the board for the player's records: the highest number, the longest chain, and how many were unbelievable.</summary>
public sealed class Achievement : Component
{
    const int LongestBelievable = 7;

    public Gird Gird = null!;

    static bool Counts => GameBoard.Ins!.IsKept;

    /// <summary>Notes the highest number that the game has merged so far.</summary>
    public static void CalcMaxMergeNum(MergeRules rules) => Raise(Defines.MAX_MERGE_NUM, rules.currentMaxMergeNum);

    /// <summary>Notes a turn of so many steps of merging.</summary>
    public static void CalcCombo(int combo)
    {
        Raise(Defines.MAX_COMBO_NUM, combo);
        if (combo > LongestBelievable) Host.Save[Defines.UNBELIEVABLE_NUM] = Host.Save[Defines.UNBELIEVABLE_NUM].OptInt(0) + 1;
    }

    protected override void OnCreate()
    {
        Gird.afterClick += static cell =>
        {
            if (Counts) Raise(Defines.MAX_MERGE_NUM, cell.Value);
        };
        Gird.cycleEnd += combo =>
        {
            if (!Counts) return;
            CalcMaxMergeNum(Gird.Rules);
            CalcCombo(combo);
        };
    }

    static void Raise(string record, int value)
    {
        if (value > Host.Save[record].OptInt(0)) Host.Save[record] = value;
    }
}
