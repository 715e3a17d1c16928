namespace TGame;

/// <summary>The sparks, points and praise over the board. What it shows takes itself away.</summary>
public sealed class Effect : Component
{
    const int ShortestPraised = 3;
    const float WordsLast = 1.2f;

    public Gird Gird = null!;
    public Template exp = null!, addScore = null!, banner = null!;

    /// <summary>What is called out at the start, and for chains of three steps and more; the last one serves all longer ones.</summary>
    public string goFx = "";
    public string[] comboFx = [];

    public void PlayBeginEffect() => ShowWords(banner, goFx, Vector3.Zero);

    public void ShowPoints(int points, Cell cell) => ShowWords(addScore, $"+{points}", PlaceOf(cell));

    protected override void OnCreate()
    {
        Gird.afterClear += Burst;
        Gird.afterSingleMerge += (points, cell) =>
        {
            Burst(cell);
            ShowPoints(points, cell);
        };
        Gird.cycleEnd += combo =>
        {
            if (combo >= ShortestPraised) ShowWords(banner, comboFx[Math.Min(combo - ShortestPraised, comboFx.Length - 1)], Vector3.Zero);
        };
    }

    Vector3 PlaceOf(Cell cell) => Node.ToLocal(cell.Node.WorldPosition);

    void Burst(Cell cell) => exp.Build(Node, sparks => sparks.Position = PlaceOf(cell));

    void ShowWords(Template layout, string words, Vector3 place)
    {
        var shown = layout.Build(Node, top => top.Position = place);
        shown.GetBelow<Label>()!.Text = words;
        shown.DestroyAfter(WordsLast);
    }
}
