namespace GameUI;

/// <summary>Gives a button the red dot of the rank of the hero on the character board, which limits the talents.</summary>
public sealed class TalentButton : Component
{
    public CommonRedPoint redPoint = null!;

    protected override void OnEnable() => redPoint.SetData(CharacterBoard.ShowHeroInfo.Rank.NotifyMark);
}

/// <summary>
/// A button that fills a bar of experience of its own, and nobody's talent: <c>clicked=UseItem repeat=4 fastestRepeat=25</c>.
/// </summary>
public sealed class TalExpButton : Component
{
    const int Step = 5;

    int nowexp;

    public Picture sprIcon = null!;
    public ProgressBar expbar = null!;
    public Label talexp = null!;
    public int maxexp = 500;

    public void SetData(ItemData data) => sprIcon.Show(data.Icon.Content);

    public void UseItem()
    {
        nowexp += Step;
        expbar.Value = (float)nowexp / maxexp;
        if (nowexp >= maxexp)
        {
            nowexp = 0;
            NoticeTip.Show(new("天赋升级成功", 1, "确定", null));
        }
        talexp.Text = $"{nowexp}/{maxexp}";
    }
}
