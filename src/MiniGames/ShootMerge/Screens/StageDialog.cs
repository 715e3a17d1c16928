namespace ShootMerge;

/// <summary>Rewards a new highest number with gems; a video multiplies them by what a swinging marker points at.</summary>
public sealed class StageDialog : BoardDialog
{
    const int RewardGem = 15;
    const float ClaimAfter = 2, FireworkEvery = 1, FireworkRadius = 190, FireworkHeight = 70;

    static readonly VideoOffer video = new("Stage", "Game", "GetEightfoldDiamonds", "StageDialog") { ClickEvent = "GeteEightfoldDiamonds" };

    public BlockItem block1 = null!;
    public Label rewardTip = null!, adTimes = null!, adReward = null!;
    public UiRect sliderTimes = null!;
    public Node marker = null!, btnClaim = null!, sky = null!;
    public Template firework = null!;

    /// <summary>One of them is shown.</summary>
    public string[] captions = [];

    float swung = 0.5f;

    /// <summary>From 0 at the left to 1 at the right, and back.</summary>
    float Slider => 1 - Math.Abs(swung % 2 - 1);

    public static void Show(int firstNum) =>
        Host.Menu.Overlay<StageDialog>(["UI/AlphaBGBlock", "UI/StageDialog"], page => page.block1.Init(firstNum));

    /// <summary>Five times in the middle, twice at the ends.</summary>
    public static int TimesAt(float slider) =>
        Math.Abs(slider - 0.5f) switch { <= 1 / 12f => 5, <= 3 / 12f => 4, <= 5 / 12f => 3, _ => 2 };

    public override void OnUIShow()
    {
        (rewardTip.Text, adReward.Text) = (captions[Random.Shared.Next(captions.Length)], $"x{RewardGem}");
        Stats.NumberCreate(block1.Number, (int)Board.Map.TimeRecord);
        ShowMarker();
        After(ClaimAfter, () => btnClaim.Active = true);
        Every(FireworkEvery, FireWork, ClaimAfter);
    }

    public override void OnBackKey() => OnClickGemReward();

    public void OnClickGemReward() => AfterInter("Stage", () => Take(RewardGem));

    public void OnClickAdGemReward()
    {
        int amount = RewardGem * TimesAt(Slider);
        video.Watch(() => Take(amount));
    }

    protected override void OnFrame()
    {
        if (Host.Ads.IsVideoRunning) return;
        swung += Time.Delta;
        ShowMarker();
    }

    /// <summary>Lights one somewhere on an arch over the block.</summary>
    void FireWork()
    {
        if (Host.Ads.IsVideoRunning) return;
        var (y, x) = MathF.SinCos(Random.Shared.NextSingle() * MathF.PI);
        var burst = firework.Build(sky, made => made.Position = new(x * FireworkRadius, y * FireworkRadius + FireworkHeight, 0));
        burst.GetBelow<Particles>()!.Color = new(Color.White, Themes.Hue(Random.Shared.Next(1, BoardRules.Threshold + 1)).Effect);
    }

    void ShowMarker()
    {
        marker.Position = marker.Position with { X = (Slider - 0.5f) * sliderTimes.Size.X };
        adTimes.Text = "CLAIM_X".ToLocalized(TimesAt(Slider));
    }

    void Take(int amount)
    {
        Board.game.Rules.TakeStage();
        Board.game.Save();
        Close();
        GemTip.Give(amount);
    }
}
