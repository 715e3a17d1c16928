/*
 * Shows one conquest stage and lets the player fight for it, claim its chest or reset the whole
 * climb. Show refreshes the data before the board opens; SetData draws what is known, refreshes
 * again, and then either opens a waiting chest or calls GoOn, which may travel onwards. The shown
 * stage is kept in info, which the buttons, the chest and the travel share. While a chest is being
 * claimed or a travel runs, IsBusy blocks the actions that would replace or claim that stage.
 */
using Game;

namespace GameUI;

/// <summary>One stage of the conquest: who holds it, or the chest that they have left.</summary>
public sealed partial class ConquestBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Conquest, ["UI/Dialog/Conquest/ConquestBoard"]) { SortIndex = 0, IsOnCloseClear = true };

    /// <summary>
    /// The stage on show, which need not be the one the player is currently at, since the arrows
    /// lead to others.
    /// </summary>
    ConquestInfo info = null!;

    public ConquestBoxShow boxShow = null!;
    public Label labLevel = null!, labPlace = null!, labResetTimes = null!, btnLabel = null!, labChest = null!;
    public Label labNickName = null!, labBattlePower = null!;
    public CommonPlayerIcon userIcon = null!;
    public Button butReset = null!;
    public Node sprPrevButton = null!, sprNextButton = null!, butStart = null!, goLoading = null!, goStage = null!;
    public ConquestHero[] heroes = [];
    public RewardListItem[] rewards = [];
    public ConquestTrail trail = null!;

    static ModConquest Conquest => Client.Conquest;
    /// <summary>
    /// The first count keeps an empty roster from passing for a fallen one.
    /// </summary>
    static bool HasLostEverybody => Conquest.GetAvailableHeros(false).Count > 0 && Conquest.GetAvailableHeros(true).Count == 0;

    public static void Show() => Show(false);

    public static void Show(bool isAudio)
    {
        if (!FeatureDoor.IsOpen(Conquest.GetFunc(), isAudio)) return;
        Conquest.RefreshInfo(static isDone =>
        {
            if (isDone) UI.Dialog.ShowUI<ConquestBoard>(ThisInfo);
        });
    }

    public override void SetData()
    {
        // Drawn at once from the data at hand, then again after the reply; the result isn't looked
        // at, so a failed refresh still goes on with the old data.
        ShowCurrent();
        Conquest.RefreshInfo(_ =>
        {
            if (IsDestroyed) return;
            ShowCurrent();
            if (info.CanGetReward) OpenChest(); // as after a win, which leads here
            else GoOn();
        });
    }

    public override void Renew()
    {
        ShowResets();
        // A redraw now would switch the loading view off in the middle of a travel, or pose the
        // chest anew while its lid opens.
        if (!IsBusy) GoOn();
    }

    /// <summary>
    /// With no current stage, the furthest one reached stands in for it.
    /// </summary>
    public void ShowCurrent() => SetData(Conquest.GetConquest() ?? Conquest.Furthest!);

    public void SetData(ConquestInfo stage)
    {
        info = stage;
        var enemy = info.EnemyPlayer;
        bool isOpen = info.State != ConquestState.Rewarded;
        goStage.Active = true;
        goLoading.Active = false;
        butStart.Active = isOpen;
        sprPrevButton.Active = !info.IsFirst;
        // The way onwards appears once the chest has been claimed, and not on the last stage.
        sprNextButton.Active = !info.IsLast && !isOpen;
        labLevel.Text = $"第{CommonUtil.GetChineseNum(info.Data.MapID)}重";
        labPlace.Text = info.Data.MapName;
        btnLabel.Text = info.CanGetReward ? "领 取" : "挑 战";
        ShowResets();
        labNickName.Text = info.RivalName;
        labBattlePower.Text = $"{enemy.Team.TotalBattlePoint:#,0}";
        userIcon.SetData(enemy);
        labChest.Text = info.Data.ChestName;
        rewards.ShowEach(info.Data.Rewards, static (slot, reward) => slot.OnSetItemData(0, reward));
        trail.Show(info.Data.MapID, Conquest.Furthest!);
        // Damage is the share of life lost: 0.3 leaves a bar of 0.7, and 1 leaves 0, at which
        // ConquestHero hides the figure.
        foreach (var (place, slot) in heroes.Index()) slot.SetData(enemy.Team.GetHero(place), 1 - enemy.Damage[place]);
        boxShow.SetBox(info.Data.ChestPrefab, info.State);
    }

    public void StartGame()
    {
        if (IsBusy) return;
        // On a won stage the same button claims the chest, or says that it has been claimed
        // already.
        if (info.State != ConquestState.UnPass) GetReward();
        else if (HasLostEverybody) AskToReset("英雄都已阵亡，重置后才能再次出战。\n");
        else
        {
            // Has to come before the preparation is shown, because ConquestPreparation reads its
            // stage from here.
            GameLevelInfoDialog.battleLevel = info;
            FightPrepareBoard.Show(FightPrepareClass.Conquest);
        }
    }

    public void GetReward()
    {
        if (IsBusy) return;
        if (info.CanGetReward) OpenChest();
        else TextTip.Show(info.State == ConquestState.Rewarded ? "该关卡奖励已领取" : "通关当前关卡即可获得丰厚奖励");
    }

    public void ResetConquest()
    {
        if (Conquest.IsUntouched) TextTip.Show("还没打过一场，不必重置");
        else AskToReset("");
    }

    public void ShowRule() => ConquestRuleDialog.Show();
    public void SweepButton() => TextTip.Show("通关功能暂未开启");

    void ShowResets()
    {
        labResetTimes.Text = $"{Conquest.RemainResetTimes}";
        butReset.SetGrey(Conquest.RemainResetTimes < 1 || Conquest.IsUntouched);
    }

    void AskToReset(string reason) => NoticeTip.Show(NoticeTipData.Loss($"{reason}是否重置{Conquest.GetFunc()!.DisplayName}？", () =>
    {
        // The count is read when the player confirms, not when the question is put.
        if (Conquest.RemainResetTimes > 0) GoBackToStart();
        else GameUIInterface.ShowLimit("重置次数不足", "，提升VIP等级增加重置次数。", static row => row.LimitResetConquest, "查看VIP");
    }));

    void OpenChest()
    {
        // Held apart from info, which may point to another stage by the time the reply is handled.
        var opened = info;
        isClaiming = true;
        var lid = boxShow.SetOpen();
        // The request goes out while the lid is opening; its result is handled through the lid's
        // Suspense, so the redraw doesn't cut the motion off.
        opened.GetReward((isDone, goods) => lid.Then(() =>
        {
            isClaiming = false;
            if (!IsDestroyed) SetData(opened);
            // GoOn won't set out for the next stage as long as this dialog is the current one.
            if (isDone) GetItemDialog.Show("登仙台奖励", goods);
        }));
    }

    // A menu that comes over the board stops the chest and the travel half way.
    protected override void OnDisable()
    {
        // Both halves of IsBusy are cleared, or the board could come back with its buttons
        // blocked. The dropped travel never calls its arrival, so the stage is drawn by the next
        // SetData or Renew.
        isClaiming = false;
        boxShow.StopTravel();
    }
}

/// <summary>Walks the player to the gate from which the conquest sets out.</summary>
public sealed class ConquestName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Conquest.GetFunc();
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Conquest);
}

public sealed class ConquestStoreButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => StoreBoard.Show(ShopType.Conquest, false);
}
