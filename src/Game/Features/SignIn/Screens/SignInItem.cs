/*
 * Draws the parts of the sign-in board: a leaf for each day, and a progress bar with its reward
 * boxes. Leaves derive their look from the day's GetState at each refresh and hand presses up to
 * SignInDialog. The bar reads the sign count and boxes from Client.SignIn and gives each box the
 * same maximum, so that boxes and bar share one scale.
 */
namespace GameUI;

/// <summary>A leaf of the calendar.</summary>
public sealed class SignInItem : ListItem<SignInData>
{
    public CommonItemIcon itemIcon = null!;
    public Label labDay = null!, labVipLevel = null!, labAmount = null!, signInTip = null!;
    public Node goVip = null!, goRemedy = null!, effectTrail = null!;

    /// <summary>The stamp of a day that is signed, and the shade over one that has nothing more to give.</summary>
    public Node goSelected = null!, vipSelectIcon = null!;
    public TimedMotion tweScaleSign = null!;

    protected override string KnownAs => $"Day{Info.Day}";

    public override void RefreshData()
    {
        var state = Info.GetState();
        itemIcon.SetItemIconData(Info.Reward.Data);
        labDay.Text = $"{Info.Day}日";
        labAmount.Text = $"{Info.Reward.Amount}";
        labVipLevel.Text = $"V{Info.VIP}";
        goVip.Active = Info.VIP > 0;
        goRemedy.Active = state is SignInState.CanSign or SignInState.CanRemedySignIn;
        signInTip.Text = state == SignInState.CanSign ? "可签到" : "可补签";
        // In both VIP states the normal reward is already taken, so the stamp shows; the shade
        // waits for AlreadySignIn, when the double is no longer open.
        goSelected.Active = state is SignInState.AlreadySignIn or SignInState.NeedVIP or SignInState.CanVipSignIn;
        vipSelectIcon.Active = state == SignInState.AlreadySignIn;
        effectTrail.Active = state == SignInState.CanSign;
    }

    /// <summary>Brings the stamp down.</summary>
    public void ChangeSelectIcon() => tweScaleSign.Restart();

    /// <summary>
    /// Looks the dialog up through the node tree, so a leaf must sit beneath a SignInDialog.
    /// </summary>
    public void Press() => Node.GetAbove<SignInDialog>()!.Press(Info);
}

/// <summary>The month's signs on a bar, with its boxes.</summary>
public sealed class SignInReward : Component
{
    public ProgressBar sliProgress = null!;
    public List<SignInRewardItem> goList = [];

    public void UpdateInfo()
    {
        // With no boxes the bar stays as it is; Max would throw on an empty list.
        if (Client.SignIn.ContinuedRewardList is not { Count: > 0 } chests) return;
        int maxScore = chests.Keys.Max();
        // The cast keeps the fraction: 7 signs of 28 give 0.25, where whole numbers would give 0.
        sliProgress.Value = (float)Client.SignIn.SignInCount / maxScore;
        goList.ShowEach([.. chests.Values], (box, chest) => box.InitData(chest, maxScore));
    }
}

public sealed class SignInRewardItem : BarBox
{
    const string Atlas = "UI_Atlas_Menu";

    SignInRewardData info = null!;

    public void InitData(SignInRewardData info, int maxScore)
    {
        this.info = info;
        // A box that needs at least as many signs as the month has days gets the full-attendance
        // label: 30 in a month of 30, while 7 shows its number.
        StandAt(info.NeedDay, maxScore, info.NeedDay >= Client.SignIn.SignInList!.Count ? "满勤奖" : $"{info.NeedDay}天");
        goNormal.Show(Atlas, info.SpriteNormal);
        goOpen.Get<Picture>().Show(Atlas, info.SpriteOpen);
        ShowState(info.CanGetReward, info.State == RewardState.Rewarded);
    }

    public override void OpenBox()
    {
        // An unreached box previews its rewards and a taken one only says so. What remains is
        // Completed, which asks the server and shows the rewards only on success.
        if (info.State == RewardState.Doing) TaskRewardListDialog.Show("奖励", info.ListRewards());
        else if (info.State == RewardState.Rewarded) TextTip.Show("已领取该奖励");
        else info.GetSignInReward(static (isDone, rewards) => { if (isDone) GetItemDialog.Show("奖励物品", rewards, ""); });
    }
}
