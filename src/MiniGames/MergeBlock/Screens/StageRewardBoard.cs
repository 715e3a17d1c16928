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
    float swung = 0.5f;

    public Node pointer = null!;
    public Label adTimes = null!, adReward = null!;

    public static int Amount => ClientData.GameData.specialValues["StageCoins"];

    float Pointing => 1 - Math.Abs(swung % 2 - 1);

    /// <summary>With the pointer between 0 and 1: most in the middle.</summary>
    public static int TimesAt(float pointing) => (Math.Abs(pointing - 0.5f) * 12) switch { <= 1 => 5, <= 3 => 4, <= 5 => 3, _ => 2 };

    public void Init(Action onTaken) => (cb, adReward.Text) = (onTaken, $"x{Amount}");

    public void OnClickGemReward()
    {
        int times = TimesAt(Pointing);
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
        if (!Host.IsInited || Host.Ads.IsVideoRunning) return;
        swung += Time.Delta;
        pointer.Position = pointer.Position with { X = (Pointing - 0.5f) * pointer.Parent!.Rect!.Size.X };
        adTimes.Text = "claim".ToLocalized() + $"x{TimesAt(Pointing)}";
    }
}
