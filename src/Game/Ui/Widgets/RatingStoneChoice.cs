namespace GameUI;

/// <summary>Takes the stone that decides the quality of the equipment that is being made.</summary>
static class RatingStoneChoice
{
    /// <summary>Takes this stone, or none, and closes the dialog; says what is wrong if it doesn't fit.</summary>
    public static void Choose(ItemData? stone, bool isStrict)
    {
        var equip = SynthesisInfo.Ins.data;
        string problem = stone is null ? ""
            : stone.ItemParam > equip.MaxRating ? "当前天工超出装备的最高品质"
            : isStrict && stone.ItemParam < equip.MinRating ? "当前天工低于装备的最低品质"
            : isStrict && equip.IsOnlyRating ? "当前装备无需使用天工"
            : "";
        if (problem.Length > 0)
        {
            TextTip.Show(problem);
            return;
        }
        SynthesisInfo.Ins.SetRatingStone(stone);
        UI.Dialog.CloseUI();
    }
}
