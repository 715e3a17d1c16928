namespace GameUI;

/// <summary>What the world boss's boards and its warden in the city all offer.</summary>
public static class WorldBossDoors
{
    const string Weekdays = "一二三四五六日";

    /// <summary>What stands before a field's countdown.</summary>
    public static string SealWords(WorldBossInfo info) => info.IsOpening ? "距离封印生效：" : "距离封印失效：";

    /// <summary>A line for lists that recommend the boss.</summary>
    public static string Recommendation => WorldBossBoard.ShowWorldBossInfo is { IsOpening: false } next
        ? $"距离封印失效 <color=red>{CommonUtil.GetSimpleFormatTime(next.Countdown)}</color>" : "活动已开始";

    /// <summary>False while the feature is closed, after saying so.</summary>
    public static bool CheckUnlocked() => FeatureDoor.IsOpen(Client.WorldBoss.GetFunc());

    /// <summary>False while the seal holds, after saying when it gives way.</summary>
    public static bool CheckOpen(WorldBossInfo info)
    {
        if (info.IsOpening) return true;
        string time = $"{Weekdays[info.OpenDate - 1]}{info.OpenHour:00}:{info.OpenMin:00}";
        NoticeTip.Show(new($"太古邪神已被封印，其封印将于周{time}失效，等待侠客们来挑战！", 1, "确定", null));
        return false;
    }

    /// <summary>Enters the field and goes on.</summary>
    public static void Enter(Action then)
    {
        if (CheckUnlocked() && WorldBossBoard.ShowWorldBossInfo is { } info && CheckOpen(info)) info.Enter(isIn => { if (isIn) then(); });
    }

    public static void Prepare() => Enter(static () => FightPrepareBoard.Show(FightPrepareClass.WorldBoss));

    public static void ShowRanking() => Client.Leaderboard.GetWorldBossLeaderBoard(static (isThere, _, _, leaders) =>
    {
        if (isThere) CommonRankingBoard.Show("伤害排行", ListItemName.PlayerRankingItem, leaders);
    });

    /// <summary>Says how far the player has come in a field.</summary>
    public static void TellResult(WorldBossInfo info) =>
        TextTip.Show($"本场伤害{BossWords.Damage(info.MyDamage)}，排名{BossWords.Place(info.Ranking)}，奖励按最终排名发到邮箱");

    /// <summary>With the player's place as it is now, if there can be one.</summary>
    public static void ShowRewards()
    {
        bool isOn = Client.WorldBoss.GetFunc() is { Unlocked: true } && WorldBossBoard.ShowWorldBossInfo is { IsOpening: true };
        if (isOn) Enter(WorldBossRewardTipDialog.Show);
        else WorldBossRewardTipDialog.Show();
    }

    /// <summary>Asks whether the fallen team is to get up at once, for gems.</summary>
    public static void OfferRevival(BossInfo info)
    {
        if (Client.Me.Gem.Amount < info.GemReviveCost) TextTip.Show("您的元宝不足！");
        else NoticeTip.Show(NoticeTipData.Price($"是否花费{info.GemReviveCost}元宝立即复活？",
            () => info.GemRevive(TellRevival)));
    }

    static void TellRevival(bool isUp)
    {
        if (isUp) TextTip.Show("复活成功");
        else TextTip.ShowFailed("复活失败");
    }
}

/// <summary>The team for a boss: its heroes fight one by one, in the order of their places.</summary>
public abstract class BossPreparation : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.WorldBoss;
    public override string Goal => $"{Field.Data.Boss.Name} · 依次上阵";
    public override string ConfirmText => BeginFight;
    public override bool TakesPets => false;
    protected override string TeamName => Field.Mod.ModeName;

    protected abstract BossInfo Field { get; }

    public override TeamInfo MakeTeam() => new WorldBossTeamInfo(Field.Mod.Team ?? new()) { AutoArrange = false };

    public override void Confirm(TeamInfo team, Action<bool> onDone) => Field.Mod.SetTeam(team, isSaved =>
    {
        if (isSaved && Field.TeamReviveCD < 1)
        {
            StartBattle(Field.StartGame, onDone);
            return;
        }
        if (isSaved) WorldBossDoors.OfferRevival(Field);
        onDone(false);
    });
}

public sealed class WorldBossPreparation : BossPreparation
{
    protected override BossInfo Field => WorldBossBoard.ShowWorldBossInfo!;
}

/// <summary>Starts a fight with the team that is kept, or offers its revival.</summary>
public sealed class WorldBossStartButton : Component, IClickable
{
    public void OnClick(Pointer pointer)
    {
        if (WorldBossBoard.ShowWorldBossInfo is not { } info || !WorldBossDoors.CheckOpen(info)) return;
        if (info.TeamReviveCD > 0) WorldBossDoors.OfferRevival(info);
        else if (Client.WorldBoss.Team is not { ActualCount: > 0 } team)
        {
            TextTip.Show("请先设置出战队伍哦！");
            NoticeTip.Show(new("队伍未设置，请先设置队伍。", WorldBossDoors.Prepare));
        }
        else if (Preparation.AreAllHere(team))
        {
            info.StartGame(null);
            AudioController.Instance?.SetAudio(AudioName.Audio_Start_Fight);
        }
    }
}
