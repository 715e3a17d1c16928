/*
 * Celebrates a new highest number and pays for it. While the page is open the marker swings with
 * every frame, and the plain claim button appears after a delay. Both ways to claim end in Take,
 * which marks the stage as taken, saves the game, closes the page and gives the gems.
 */
namespace ShootMerge;

/// <summary>Rewards a new highest number with gems; a video multiplies them by what a swinging marker points at.</summary>
public sealed class StageDialog : BoardDialog
{
    const int RewardGem = 15;
    const float ClaimAfter = 2, FireworkEvery = 1, FireworkRadius = 190, FireworkHeight = 70;

    static readonly VideoOffer video = new("Stage", "Game", "GetEightfoldDiamonds", "StageDialog") { ClickEvent = "GeteEightfoldDiamonds" };

    public BlockItem block1 = null!;
    public Label rewardTip = null!, adTimes = null!, adReward = null!;
    public SwingingMarker marker = null!;
    public Node btnClaim = null!, sky = null!;
    public Template firework = null!;

    /// <summary>One of them is shown.</summary>
    public string[] captions = [];

    public static void Show(int firstNum) =>
        Host.Menu.Overlay<StageDialog>(["UI/AlphaBGBlock", "UI/StageDialog"], page => page.block1.Init(firstNum));

    public override void OnUIShow()
    {
        rewardTip.Text = captions[Random.Shared.Next(captions.Length)];
        adReward.Text = $"x{RewardGem}";
        Stats.NumberCreate(block1.Number, (int)Board.Map.TimeRecord);
        SwingMarker();
        After(ClaimAfter, () => btnClaim.Active = true);
        Every(FireworkEvery, FireWork, ClaimAfter);
    }

    /// <summary>
    /// The back key claims the plain reward too, so the page isn't left without it.
    /// </summary>
    public override void OnBackKey() => OnClickGemReward();

    public void OnClickGemReward() => AfterInter("Stage", () => Take(RewardGem));

    public void OnClickAdGemReward()
    {
        // Fixed at the click, before the video, so later swings can't change it: with the marker
        // at 3 it is 15 * 3 = 45.
        int amount = RewardGem * marker.Times;
        video.Watch(() => Take(amount));
    }

    protected override void OnFrame() => SwingMarker();

    /// <summary>Lights one somewhere on an arch over the block.</summary>
    void FireWork()
    {
        if (Host.Ads.IsVideoRunning) return;
        // Half a turn keeps y at 0 or above, which makes the arch: an angle of 0 gives (190, 70),
        // a quarter turn gives (0, 260).
        var (y, x) = MathF.SinCos(Random.Shared.NextSingle() * MathF.PI);
        var burst = firework.Build(sky, made => made.Position = new(x * FireworkRadius, y * FireworkRadius + FireworkHeight, 0));
        // Next leaves out its upper bound, hence the + 1 to let Threshold itself be drawn.
        burst.GetBelow<Particles>()!.Color = new(Color.White, Themes.Hue(Random.Shared.Next(1, BoardRules.Threshold + 1)).Effect);
    }

    void SwingMarker() => adTimes.Text = "CLAIM_X".ToLocalized(marker.Swing());

    void Take(int amount)
    {
        // Comes before Save, so that the saved game already knows the stage as taken.
        Board.game.Rules.TakeStage();
        Board.game.Save();
        Close();
        GemTip.Give(amount);
    }
}
