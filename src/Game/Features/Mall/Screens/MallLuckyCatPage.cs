/*
 * Runs the lucky cat's page on one clock, time, which Roll sets to 0 and OnFrame advances. The
 * server answers while the reels spin: the gems won become the digits in num, and OnFrame writes
 * each digit once its reel's stoptime has come. After RollSeconds the roll is ended and UpdateInfo
 * shows the new figures, which it holds back until then. The cat's talk runs apart from this, on
 * cattime.
 */
namespace GameUI;

/// <summary>The lucky cat's page: five reels that stop on the gems won, and a cat that talks.</summary>
public sealed class MallLuckyCatPage : Component, ISpinClock
{
    public const string Title = "招财猫";
    /// <summary>
    /// AtRest lies far beyond RollSeconds, so a page without a roll counts as long finished.
    /// </summary>
    const float AtRest = 1000, RollSeconds = 5.3f, TalkCycle = 10, TalkFrom = 5;
    /// <summary>
    /// Digits is both the number format and, by its length, the count of digits kept.
    /// </summary>
    const string Digits = "00000", RestingDigits = "88888";

    static readonly string[] speeches =
    [
        "招财送宝啦~好多好多的元宝~",
        $"每人5次机会，{Purple("V5")}/{Purple("7")}/{Purple("10")}机会更多哦~",
        "喵呜~招财又可爱~喵~",
    ];

    public CatDialogNumber[] cats = [];
    public Label txtNeedGem = null!, txtTotalGem = null!, txtCanGetGem = null!, Lefttimes = null!, txtButton = null!, txtCatTalk = null!;
    public Node EffPos = null!, CatTalk = null!, next = null!, spent = null!;
    public Button roll = null!;
    public MallTime times = null!;
    public MallNotice MallNotice = null!;

    /// <summary>How many seconds into a roll its gems rain.</summary>
    public float EffActTime;

    /// <summary>
    /// One character for each reel, so cats may have no more than five entries.
    /// </summary>
    string num = RestingDigits;
    float cattime;
    bool hasShield;

    /// <summary>The seconds since the last roll began.</summary>
    [NotASetting] public float time { get; private set; } = AtRest;
    [NotASetting] public bool IsRolling { get; private set; }

    static MallLuckyCat Cat => Client.Mall.MallLuckyCat;

    public void UpdateInfo()
    {
        if (IsRolling) return; // the numbers would give away what the reels are about to show
        txtNeedGem.Write(Cat.NeedGem);
        txtCanGetGem.Write(Cat.CanGetGem);
        txtTotalGem.Text = $"{Client.Me.Gem.Amount:#,0}";
        Lefttimes.Text = $"当前VIP{Client.Me.VIPLevel.Level}剩余次数：{Cat.LeftTimes}/{Cat.VipTotalTimes}";
        txtButton.Text = LeadsToVip ? "查看VIP" : "招财送宝";
        // With no rolls left the button stays lit if a higher VIP level has more, since it then
        // leads there.
        roll.SetGrey(Cat.LeftTimes < 1 && !LeadsToVip);
        next.Active = Cat.HasNext;
        spent.Active = !Cat.HasNext;
        if (Cat.ActivityInfo is { } activity) times.SetData(activity.GetTimeDesc(ActivityTimeType.Short), activity.EndTime);
    }

    public void BtnLuckyCat()
    {
        if (IsRolling) return;
        switch (Cat.GetBuyState())
        {
            case MallBuyState.CanBuy: Roll(); break;
            case MallBuyState.OutDate: TextTip.Show("当前所售物品不在可购买时间内"); break;
            case MallBuyState.NeedVipLevel:
                GameUIInterface.OfferVip($"当前活动次数已用完，提升至VIP{Cat.NeedVip}可获得更多活动次数！");
                break;
            case MallBuyState.NoCurrency: GameUIInterface.ShowNoGemTip(); break;
            case MallBuyState.SoldOut:
                TextTip.Show("次数已用完，请下次再来");
                if (LeadsToVip) DiamondDialog.ShowVIP(Cat.NeedVip);
                break;
        }
    }

    public void ShowRankBoard() =>
        Cat.GetLuckyCatRank(static (isDone, rows) => { if (isDone) CommonRankingBoard.Show(Title, ListItemName.PlayerRankingItem, rows); });

    protected override void OnEnable()
    {
        time = AtRest;
        // A page that is opened again shows the resting digits, not the last win.
        num = RestingDigits;
        txtCatTalk.Text = speeches[^1];
        UpdateInfo();
        Cat.Read();
    }

    protected override void OnDisable() => StopRolling();

    protected override void OnFrame()
    {
        time += Time.Delta;
        // The shield is only up after a successful answer, so no gems rain for a roll that failed.
        EffPos.Active = hasShield && time > EffActTime;
        // Written on every frame, not just once, so that an answer arriving after a reel's stop
        // still reaches it.
        for (int reel = 0; reel < cats.Length; reel++)
            if (time >= cats[reel].stoptime) cats[reel].txtNum.Write(num[reel] - '0');
        if (IsRolling && time > RollSeconds)
        {
            // Must come before UpdateInfo, which does nothing while IsRolling is set.
            StopRolling();
            UpdateInfo();
        }
        Talk();
    }

    /// <summary>Whether the rolls are used up, but a higher VIP level would have more.</summary>
    static bool LeadsToVip => Cat.LeftTimes < 1 && Cat.HasNext;

    static string Purple(string text) => UIData.StrColorDkPurple + text + UIData.StrColorEnd;

    void Roll()
    {
        // The clock starts before the request, so the reels turn while the answer is awaited.
        time = 0;
        IsRolling = true;
        txtButton.Text = "正在招财中";
        MallNotice.FetchIn(RollSeconds);
        Cat.GetLuckyGem((isDone, won) =>
        {
            if (IsDestroyed) return;
            // Padded to five digits, and only the last five are kept: 88 becomes 00088, and 123456
            // becomes 23456.
            if (isDone) num = won.ToString(Digits)[^Digits.Length..];
            // An answer after the roll's end refreshes the figures at once. A failure during the
            // roll changes nothing yet, because UpdateInfo returns early; OnFrame refreshes them
            // at the end.
            if (!isDone || !IsRolling) UpdateInfo();
            else if (hasShield = UI.Help.CurrentHelp == UIType.None) HelpShield.Show();
        });
    }

    // The guide uses the shield's layer too, and what it shows there has to stay.
    void StopRolling()
    {
        if (hasShield && UI.Help?.CurrentHelp == UIType.Help_Sheild) HelpShield.Close();
        hasShield = IsRolling = false;
    }

    void Talk()
    {
        if ((cattime += Time.Delta) > TalkCycle)
        {
            // Going back to 0 also hides the bubble in this frame, so the speech changes out of
            // sight. It is hidden for the first 5 seconds of a cycle and shown for the next 5.
            cattime = 0;
            txtCatTalk.Text = speeches[Random.Shared.Next(speeches.Length)];
        }
        CatTalk.Active = cattime > TalkFrom;
    }
}
