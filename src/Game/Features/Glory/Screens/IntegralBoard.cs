/*
 * Draws the player's score, grade progress and daily chests from ModGlory, and lets chests be
 * claimed singly or all together. IntegralBoard hands each SetBox the chest of its slot, or null.
 * A click on an unlocked one turns the lid and sends the claim; GetReward changes the chest's
 * State, and the box then redraws itself from it. isOpening spans that time, blocking further
 * clicks and keeping redraws off the lid.
 */
using System.Numerics;

namespace GameUI;

/// <summary>The player's score and grade, with the grade's chests.</summary>
public sealed class IntegralBoard : Component
{
    public Label Integral = null!, LastNum = null!, ScoreTip = null!, labGrade = null!;
    public Picture Grade = null!;
    public ProgressBar progress = null!;
    public SetBox[] boxes = [];
    public TakeAllButton takeAll = null!;

    public void UpdateInfo()
    {
        var glory = Client.Glory;
        var grade = Client.Glory.CurrentGloryData;
        Integral.Text = $"积分：{glory.Score}";
        labGrade.Text = grade.GradeName;
        LastNum.Text = $"今日剩余次数：{glory.RemainPlayTimes}/{glory.PlayLimit}";
        ScoreTip.Text = glory.ScoreTip < 1 ? "当前已是最高段位" : $"距离下一段位还差{glory.ScoreTip}分";
        // The share of the way from this grade's score to the next one's: at 1050, between 1000
        // and 1200, ScoreTip is 150 and the bar shows 50 / 200 = 0.25. The highest grade has no
        // next one and fills the bar.
        progress.Value = glory.ScoreTip < 1 ? 1 : (float)(glory.Score - grade.Score) / (glory.Score + glory.ScoreTip - grade.Score);
        Grade.Show(grade.Icon);
        // GloryChests is empty until the state is fetched, so a missing slot gives null and is
        // drawn as empty.
        foreach (var (slot, box) in boxes.Index()) box.UpdateInfo(glory.GloryChests.ElementAtOrDefault(slot));
        takeAll.Show(static () => Client.Glory.GloryChests.OfType<GloryChestInfo>(), UpdateInfo, "恭喜获得");
    }
}

/// <summary>One chest on that panel. A click opens it, and only one claim is on its way at a time.</summary>
public sealed class SetBox : Component
{
    const float OpeningSeconds = 0.6f, OpenAngle = -110;

    GloryChestInfo? info;
    (GloryChestData Data, Node Node)? model;
    bool isOpening;

    public CharacterStateShow view = null!;
    public Label labName = null!, labState = null!;

    /// <summary>What stands in a slot that the grade leaves empty, and what shines while the chest can be opened.</summary>
    public Node goEmpty = null!, goReady = null!;

    public void UpdateInfo(GloryChestInfo? chest)
    {
        info = chest;
        view.SetShown(chest is not null);
        goEmpty.Active = chest is null;
        goReady.Active = chest is { State: GloryChestState.UnLocked };
        labName.Text = chest?.Data.Name ?? "";
        // A null chest matches none of the states and ends in the last case.
        labState.Text = chest?.State switch
        {
            GloryChestState.Locked => $"{chest.Data.Score}分解锁",
            GloryChestState.UnLocked => "可领取",
            GloryChestState.Rewarded => "今日已领",
            _ => "升段后开启",
        };
        if (chest is null) return;
        ShowModel(chest.Data);
        // A redraw during the opening would otherwise throw the lid back in the middle of its
        // tween.
        if (!isOpening) TurnLid(chest.State == GloryChestState.Rewarded ? OpenAngle : 0);
    }

    public void Open()
    {
        if (info is not { } chest || isOpening) return;
        if (chest.State == GloryChestState.Locked) TextTip.Show("当前宝箱未解锁");
        else if (chest.State == GloryChestState.Rewarded) TextTip.Show("当前奖励已领取");
        else
        {
            isOpening = true;
            AudioController.Instance?.SetAudio(AudioName.Audio_Open_Chest);
            Tween.Number(this, 0, OpenAngle, OpeningSeconds, TurnLid).Ease(Easing.OutBack);
            var lid = new Suspense(this, OpeningSeconds);
            chest.GetReward((_, rewards) => lid.Then(() => OnOpened(rewards)));
        }
    }

    /// <summary>
    /// A box hidden during a claim must take clicks again when it is next shown.
    /// </summary>
    protected override void OnDisable() => isOpening = false;

    void OnOpened(List<RewardItemInfo>? rewards)
    {
        // Cleared before the redraw, which sets the lid only while this is false. Null rewards
        // show no dialog, and a chest still unlocked gets its lid shut again.
        isOpening = false;
        if (rewards is not null) GetItemDialog.Show("恭喜获得", rewards);
        if (!IsDestroyed) UpdateInfo(info);
    }

    void ShowModel(GloryChestData chest)
    {
        // Each fetch makes new GloryChestInfo objects around the same table rows, so comparing the
        // row keeps the model until the grade brings another chest.
        if (model?.Data == chest) return;
        model?.Node.Destroy();
        model = (chest, Template.Build(chest.Prefab, view.Stage.characterPos)!);
    }

    void TurnLid(float angle) => model?.Node.Find("Lid")!.Angles = Vector3.UnitX * angle;
}
