/*
 * Takes a gift code from the player and reports what became of it. CheckCDKey filters the typed
 * text and passes it to Client.System, whose answer ShowOutcome turns into a reward window or a
 * tip. RewardCodeName is the entry that leads to the counter's place rather than opening the
 * dialog itself.
 */
using Game;

namespace GameUI;

/// <summary>The cloth dealer takes a gift code.</summary>
public sealed class CDKeyInputDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_CDKeyInput, [BackGround, "UI/Dialog/Player/CDKeyInputDialog"]);

    public TextField labText = null!;
    public CharacterRotate figure = null!;

    /// <summary>The hero who stands behind the counter.</summary>
    public int keeper;

    public static void Show() => UI.Dialog.ShowUI<CDKeyInputDialog>(ThisInfo);

    public override void SetData() => figure.ShowSingleHero(Client.Hero[keeper]!);

    public void CheckCDKey()
    {
        // The length is tested after filtering, so input of which nothing remains gets the tip and
        // is not sent.
        if (UIInputRegex.IgnoreSpecialCharacters(labText.Text) is { Length: > 0 } code) Client.System.UseRewardCode(code, ShowOutcome);
        else TextTip.Show("请输入兑换码");
    }

    static void ShowOutcome(bool isDone, RewardCodeState state, List<RewardItemInfo>? rewards)
    {
        // A request that failed carries no verdict on the code, so no state is shown for it.
        if (!isDone) return;
        if (state == RewardCodeState.Success) GetItemDialog.Show("成功兑换", rewards!);
        else TextTip.Show(state switch
        {
            RewardCodeState.UsedOut => "兑换码已用完",
            RewardCodeState.AlreadyUsed => "已使用过该兑换码",
            RewardCodeState.Limited => "您已使用过此类型兑换码，不能再次使用",
            _ => "兑换码不存在或已过期",
        });
    }
}

public sealed class RewardCodeName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.System.GetRewardCodeFunc();
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.CDKey);
}
