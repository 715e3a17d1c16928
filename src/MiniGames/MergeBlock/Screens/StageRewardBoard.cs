namespace MergeBlock;

/// <summary>Praises a number that is a milestone, and gives a few coins.</summary>
public sealed class StageRewardBoard : UIBehaviour
{
    const float BurstAfter = 0.5f, FlightTime = 0.5f;

    public Node board = null!, endPos = null!, perfect = null!, beautiful = null!, Effect = null!;
    public BlockItem Block = null!;
    public GameReward reward = null!;
    public Label banked = null!;

    /// <summary>The coins are the player's already, and so are those of the piggy bank.</summary>
    public static void Show(int number, int banked) => Host.Menu.Overlay<StageRewardBoard>(["UI/BlackBG", "UI/StageRewardBoard"], page =>
    {
        page.Block.Init(number);
        page.banked.Text = $"+{banked}";
        page.banked.Node.Parent!.Active = banked > 0;
    });

    public override void OnUIShow()
    {
        Sound.Play(MusicEnum.Reward);
        perfect.Active = Utils.GetRandom(50);
        beautiful.Active = !perfect.Active;
        reward.Init(OnClickClaim);
        After(BurstAfter, () =>
        {
            Sound.Play(MusicEnum.Boom);
            Effect.Active = true;
        });
    }

    public override void OnBackKey() => reward.GetReward(1);

    void OnClickClaim()
    {
        board.Active = false;
        Block.Node.ScaleTo(0.3f, FlightTime);
        Block.Node.MoveTo(endPos.Position, FlightTime).Ease(Easing.InBack).Then(Close);
    }
}

/// <summary>Coins that the player has got, or for a video as many times as a swinging pointer shows.</summary>
public sealed class GameReward : Component
{
    Action? cb;

    public SwingingMarker pointer = null!;
    public Label adTimes = null!, adReward = null!;

    public static int Amount => ClientData.GameData.specialValues["StageCoins"];

    public void Init(Action onTaken)
    {
        cb = onTaken;
        adReward.Text = $"x{Amount}";
    }

    public void OnClickGemReward()
    {
        int times = pointer.Times;
        Video.Show(Stats.Ad_Reward_GetMultipleCoin_Click, Stats.Ad_Reward_GetMultipleCoin_Finish, () => GetReward(times),
            ("local", "Achievement"), ("N", times));
    }

    /// <summary>Pays what a video adds, once only, and shows them all.</summary>
    public void GetReward(int times)
    {
        if (cb is not { } onTaken) return;
        cb = null;
        ClientData.GameData.AddCoin(Amount * (times - 1));
        CoinsFlyPanel.Show(Amount * times);
        onTaken();
    }

    protected override void OnFrame()
    {
        if (Host.IsInited) adTimes.Text = "claim".ToLocalized() + $"x{pointer.Swing()}";
    }
}
