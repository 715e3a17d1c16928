/*
 * Moves the board between stages, by the arrows, after an emptied chest or after a reset. Each way
 * asks ModConquest for a stage and hands the answer to Travel, which blanks the board, plays the
 * passes on boxShow and lets SetData fill it on arrival. IsBusy keeps the arrows from starting a
 * second travel meanwhile.
 */
namespace GameUI;

// From stage to stage.
public sealed partial class ConquestBoard
{
    const int PassesOfReset = 2;

    bool isClaiming;

    bool IsBusy => isClaiming || boxShow.IsTravelling;

    public void ShowPrevConquest()
    {
        if (info.IsFirst) TextTip.Show("当前已是第一阶！");
        else if (!IsBusy) Conquest.GetPrevConquest(info.Data.MapID, (_, stage) => Travel(stage, passes: 1));
    }

    public void ShowNextConquest()
    {
        if (info.IsLast) TextTip.Show("当前已是最后一阶！");
        else if (info.State == ConquestState.UnPass) TextTip.Show("当前关卡未通关！");
        else if (info.State == ConquestState.Passed) TextTip.Show("请领取当前关卡奖励！");
        else if (!IsBusy) Conquest.GetNextConquest(info.Data.MapID, (_, stage) => Travel(stage, passes: 1));
    }

    /// <summary>Shows the stage anew, and sets out for the next one when its chest has just been emptied.</summary>
    void GoOn()
    {
        SetData(Conquest.GetConquest() is { } current && current.Data.MapID == info.Data.MapID ? current : info);
        if (Conquest.GetConquest() is not null || UI.Dialog.CurrentDialog == UIType.Dialog_GetItem) return;
        // A next stage with a chest of grade 2 takes 2 or 3 passes, as Next(2) gives 0 or 1.
        Conquest.GetNextConquest(Conquest.Furthest!.Data.MapID, (_, stage) =>
            Travel(stage, (stage?.Data.ChestGrade ?? 0) + Random.Shared.Next(2)));
    }

    void GoBackToStart() => Conquest.ResetConquest(isDone =>
    {
        if (isDone) Travel(Conquest.GetConquest(), PassesOfReset, "重置中...");
    });

    /// <param name="to">Null, as after a failed request, leaves the board as it is.</param>
    void Travel(ConquestInfo? to, int passes, string loadText = "探索中...")
    {
        if (to is null || IsDestroyed) return;
        goStage.Active = butStart.Active = sprPrevButton.Active = sprNextButton.Active = false;
        goLoading.Active = true;
        labNickName.Text = loadText;
        labBattlePower.Text = "0";
        userIcon.SetData(null);
        foreach (var slot in heroes) slot.SetData(null, 0);
        // Compared before info is replaced, or both IDs would be equal: from 5 to 6 is upwards,
        // from 5 back to 1 is not.
        bool isUpwards = to.Data.MapID > info.Data.MapID;
        // Set before the motion, so that GoOn finds the new stage even if the travel is cut short.
        info = to;
        boxShow.PlayChangeLevel(isUpwards, passes, () => SetData(to));
    }
}
