namespace GameUI;

/// <summary>Counts down to the opening and then to the closing, and sends the player to the boss's warden.</summary>
public sealed class WorldBossButton : EventMarker
{
    protected override (long Start, long End)? Times => Client.WorldBoss.GetCurrentField()?.NextTimes;
    protected override string Note => Client.WorldBoss.GetCurrentField() is { } info ? $"剩{CommonUtil.GetDayOrTime(info.Countdown)}" : "";

    public override SystemFunc? GetSystemFunc() => Client.WorldBoss.GetFunc();
    public override void Show() => Game.UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.BossChart);
}

/// <summary>A name plate for boards, which is offered only while the seal is open and leads straight to the lair.</summary>
public sealed class WorldBossName : FunctionName
{
    public override bool IsShow => Client.WorldBoss.GetCurrentField() is { IsOpening: true };

    public override SystemFunc? GetSystemFunc() => Client.WorldBoss.GetFunc();

    public void Show() => WorldBossBoard.Show();

    protected override void OnEnable() => Check(GetSystemFunc(), null);
}

/// <summary>Tells of each opening, and at the login of one that has begun. Afterwards it looks for the mail with the reward.</summary>
public sealed class WorldBossNews : UIListener
{
    public override void Register()
    {
        if (Client.WorldBoss.GetCurrentField() is not { NextTimes: var (start, end) }) return;
        At(start, WorldBossComingTip);
        At(end, Register);
        At(end + BossRules.LastBlowSeconds + 1, static () => Client.Mailbox.CheckNewMail(null));
    }

    static void WorldBossComingTip()
    {
        if (Client.WorldBoss.GetFunc() is { Unlocked: true } && Client.WorldBoss.GetCurrentField() is { IsOpening: true })
            TextTip.Show("密境猎魔开启，快去加入抵抗邪神的战斗吧！");
    }
}

// The talk with the boss's warden.
public sealed partial class NpcDialog
{
    long shownTime = -1;

    protected override void OnFrame()
    {
        if (_npcType != NpcType.WorldBoss || Client.WorldBoss.GetFunc() is not { Unlocked: true }) return;
        if (WorldBossBoard.ShowWorldBossInfo is not { } info || info.Countdown == shownTime) return;
        shownTime = info.Countdown;
        time.Text = $"{WorldBossDoors.SealWords(info)}{UIData.StrColorDarkGreen}{CommonUtil.GetDayOrTime(shownTime)}{UIData.StrColorEnd}";
    }

    void GetWorldBoss(List<NpcButtonItem> list)
    {
        shownTime = -1;
        list.AddRange(
        [
            new("开始讨伐", WorldBossDoors.Prepare), new("奖励预览", WorldBossDoors.ShowRewards), new("激励", WorldBossBuffDialog.Show),
            new("排行榜", WorldBossDoors.ShowRanking), new("规则", WorldBossRuleDialog.Show),
        ]);
    }
}
