namespace GameUI;

/// <summary>The rules of an arena, with what the player's place brings and what every other would; the part RankingRuleWindow.</summary>
public abstract class RankingRuleDialog : RuleDialog
{
    public Label labTip = null!, labRanking = null!;
    public Node goBestRanking = null!;
    public ArenaRewardItem nowReward = null!;

    /// <summary>Takes a line for each band.</summary>
    public Node tipReward = null!;
    public Template line = null!;

    protected abstract RewardBands Bands { get; }

    /// <summary>The player's place; 0 for none.</summary>
    protected abstract int Place { get; }

    /// <summary>The place that is written large.</summary>
    protected virtual int ShownPlace => Place;

    /// <summary>Whether the places have been paid for, until the next season begins.</summary>
    protected virtual bool IsClosed => false;

    protected virtual string PlaceText => $"{Place}名";

    public override void SetData()
    {
        base.SetData();
        labRanking.Text = ShownPlace > 0 ? $"{ShownPlace}" : "未入榜";
        var band = IsClosed ? null : Bands.Of(Place);
        goBestRanking.Active = band is not null;
        if (band is null) return;
        string arena = Client.FuncMgr.GetFunc(FuncName)!.DisplayName;
        labTip.Text = $"你的{arena}排名是{PlaceText}，保持当前的排名（第{Bands.PlacesOf(band)}名），可领奖励为：";
        nowReward.SetItemData(band.Items);
    }

    protected override void OnCreate() => List(Bands, tipReward);

    protected void List(RewardBands bands, Node column) => ArenaRewardItem.List(bands, line, column);
}
