/*
 * Fills small, separate pieces of the boss screens from data handed to them or read from the
 * client. The ranking table draws a whole field in one call, and the score boxes redraw whenever a
 * dialog goes back. Only the face and the hero dialog work together: holding the face passes its
 * player to the dialog, and letting go hides it.
 */
using Game;

namespace GameUI;

/// <summary>A field's whole ranking below its boss, as a panel.</summary>
public sealed class WorldBossRankingTable : Component
{
    const long ShortFrom = 100_000, Myriad = 10_000;

    public LoopListContent scrollContent = null!;
    public Picture sprBoss = null!;
    public Label labRankingText = null!, labRanking = null!, labMyDamage = null!;
    public Label labBossName = null!, labTotalDamage = null!, labTime = null!, labBossLv = null!;
    public CommonPlayerIcon icon = null!;
    public ProgressBar bar = null!;

    /// <param name="date">A time on the field's day.</param>
    public void SetData(long date, WorldBossInfo info, List<IPlayerLeader> list)
    {
        sprBoss.Show(info.Data.Boss.Icon.Content);
        labBossName.Text = info.Data.Boss.Name;
        labBossLv.Text = $"LV{info.CurrentDamageLevel}";
        bar.Value = info.LifeLeft;
        labTotalDamage.Text = $"剩余血量：{BossWords.Percent(info.LifeLeft)}";
        // Only the day comes from date; the hours are the field's own opening and closing times.
        labTime.Text = $"{date.ToDateTime():yyyy年M月d日} {info.OpenHour:00}:{info.OpenMin:00}-{info.CloseHour:00}:{info.CloseMin:00}";
        var mine = list.Find(static leader => leader.Player.IsMe);
        icon.SetData(Client.Me);
        labRanking.Text = $"{mine?.RankingIndex}";
        // A player in the list gets their ranking. One who isn't there is told that they have none
        // if they did no damage, or else that they are behind the list: with 50 leaders, beyond
        // place 50.
        labRankingText.Text = mine is not null ? "我的排名：" : info.MyDamage < 1 ? "我的排名：暂无" : $"我的排名：大于{list.Count}名";
        // Below 100,000 the number is written in full. From there on it is cut to whole units of
        // 10,000, so 123,456 becomes 12万.
        labMyDamage.Text = info.MyDamage < ShortFrom ? $"我的伤害：{info.MyDamage}" : $"我的伤害：{info.MyDamage / Myriad}万";
        scrollContent.setData(list);
    }
}

/// <summary>The face of somebody in the room; while it is held, their heroes are shown.</summary>
public sealed class WorldBossOtherPlayerItem : HeldDown
{
    FakeWorldBossPlayerInfo? info;

    public Picture imgPlayerIcon = null!;
    public WorldBossPlayerInfoDialog InfoDialog = null!;

    public void SetInfo(FakeWorldBossPlayerInfo? player)
    {
        // Null empties the seat: the face is hidden, and IsShown turns false with it.
        Node.Active = (info = player) is not null;
        imgPlayerIcon.Show(player?.PlayerInfo.Avatar.Content);
    }

    protected override bool IsShown => info is not null;

    protected override void Begin()
    {
        if (info is not null) InfoDialog.SetInfo(info);
    }

    protected override void End() => InfoDialog.SetShown(false);
}

public sealed class WorldBossPlayerInfoDialog : Component
{
    public CommonPlayerIcon PlayerIcon = null!;
    public CommonHeroIcon[] HeroIcons = [];
    public Label txtBattlePower = null!;

    public void SetInfo(FakeWorldBossPlayerInfo info)
    {
        Node.Active = true;
        PlayerIcon.SetData(info.PlayerInfo);
        // Flattens the groups into one row and drops empty places, which are null: [A], [null],
        // [B] gives A, B. The battle power is summed over the same heroes.
        List<HeroInfo> heroes = [.. info.HeroInfos.SelectMany(static group => group).OfType<HeroInfo>()];
        HeroIcons.ShowEach(heroes, static (icon, hero) => icon.SetData(hero));
        txtBattlePower.WriteLarge(heroes.Sum(static hero => hero.BattlePoint));
    }
}

/// <summary>The boxes of the day's score, on a bar beside it.</summary>
[Needs(typeof(ScoreReward))]
public sealed class WorldBossShareReward : Component
{
    public void InitData() => Get<ScoreReward>()!.Show(Client.DailyTask.GetLivenessTask(), Client.DailyTask.DailyScoreGet);

    protected override void OnStart() => InitData();
    /// <summary>
    /// Listens only while enabled; the pair has to stay balanced, or one step back would redraw the
    /// boxes twice or reach a disabled panel.
    /// </summary>
    protected override void OnEnable() => UI.Dialog.OnBack += OnBack;
    protected override void OnDisable() => UI.Dialog.OnBack -= OnBack;

    void OnBack(UIStack last, UIStack now) => InitData(); // from the rewards of a box
}
