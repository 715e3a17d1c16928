/*
 * Holds the dialogs that open from the fight's screens: cards for a guild, a ranked player and an
 * opponent, and the rules with their rewards. Each card's static Show opens the dialog and hands
 * the record to SetData(info), which fills the labels from it without a request of its own. The
 * opponent's card also leads into the battle, for which it reads the board's current fight. The
 * rules need no record and take their rewards from the guild module's tables.
 */
namespace GameUI;

/// <summary>The card of a guild that takes part.</summary>
public sealed class GuildAcrossInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildAcrossInfo, [BackGround, "UI/Dialog/GuildAcross/GuildAcrossInfoDialog"]);

    public GuildSign sign = null!;
    public Label txtServer = null!, txtJoinCount = null!, txtScore = null!, txtPower = null!, txtLevel = null!;

    public static void Show(GuildAcrossLeaderInfo info) =>
        UI.Dialog.ShowUI<GuildAcrossInfoDialog>(ThisInfo, dialog => dialog.SetData(info));

    public void SetData(GuildAcrossLeaderInfo info)
    {
        sign.Show(info);
        // Label texts can carry markup, as the colour tags in the player's card show, so names
        // from outside are escaped first.
        txtServer.Text = Label.Escape(info.ServerName);
        txtJoinCount.Text = info.JoinCount;
        txtScore.Text = $"{info.Score}";
        txtPower.Text = info.TotalPower;
        txtLevel.Text = $"{info.Level}";
    }
}

/// <summary>The card of a ranked player.</summary>
public sealed class GuildAcrossPlayerInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildAcrossPlayerInfo,
        [BackGround, "UI/Dialog/GuildAcross/GuildAcrossPlayerInfoDialog"]);

    public CommonPlayerIcon icon = null!;
    public CharacterRotate figure = null!;
    public Label txtServer = null!, txtGuild = null!, txtScore = null!, txtWinRate = null!;

    public static void Show(GuildAcrossPlayerInfo info)
    {
        // The player's own entry gets a hint instead of a card.
        if (info.IsMe) TextTip.Show("当前为自己的信息，点击其他条目可查看其他玩家信息");
        else UI.Dialog.ShowUI<GuildAcrossPlayerInfoDialog>(ThisInfo, dialog => dialog.SetData(info));
    }

    public void SetData(GuildAcrossPlayerInfo info)
    {
        icon.SetData(info);
        figure.ShowSingleHero(info.Figure);
        txtServer.Text = Label.Escape(info.ServerName);
        txtScore.Text = $"{info.Score}";
        txtWinRate.Text = info.WinRate;
        // Stays empty without a guild and also where the duty has no name, so that no empty
        // brackets appear.
        string post = info.Guild?.GetDutyName(info.PlayerID) is { Length: > 0 } duty ? $"（{duty}）" : "";
        // The guild's text is escaped before it goes between the colour tags; escaping the
        // finished string would rob the tags of their effect. Without a guild, GuildInfoText says
        // so itself.
        txtGuild.Text = $"所属帮会：<color=#0093DD>{Label.Escape(info.GuildInfoText)}{post}</color>";
    }
}

/// <summary>The opponent with their team, and the way into the battle.</summary>
public sealed class GuildAcrossFightEnemyDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildAcrossFightEnemy,
        [BackGround, "UI/Dialog/GuildAcross/GuildAcrossFightEnemyDialog"]);

    public CommonPlayerIcon icon = null!;
    public Label txtServer = null!, txtGuild = null!, txtPower = null!;
    public CommonHeroIconBase[] heros = [];
    public TeamStage stage = null!;

    public static void Show(GuildAcrossPlayerInfo info) =>
        UI.Dialog.ShowUI<GuildAcrossFightEnemyDialog>(ThisInfo, dialog => dialog.SetData(info));

    public void SetData(GuildAcrossPlayerInfo info)
    {
        icon.SetData(info);
        txtServer.Text = Label.Escape(info.ServerName);
        txtGuild.Text = Label.Escape(info.GuildInfoText);
        // An opponent may come without a team; then the power is 0 and the list below is empty.
        // StartGame in GuildAcrossFightInfo refuses such a battle.
        txtPower.WriteLarge(info.Team?.TotalBattlePoint ?? 0);
        // OfType drops empty places, so a team with three heroes in five places gives a list of
        // three. Icons and stage share this list and thus show the same heroes.
        List<HeroInfo> team = [.. info.Team?.Heros.OfType<HeroInfo>() ?? []];
        heros.ShowTeam(team);
        stage.Show(team, "greet");
    }

    // The dialog may have stood open until after the fight.
    public void BtnFight()
    {
        // The hour is read at the click, not when the dialog opened, and so is the fight whose
        // StartGame is passed on.
        if (GuildAcrossBoard.Fight.GetTimeState() != GuildAcrossFightTimeState.DuringFight) TextTip.Show("当前不在帮战时间内");
        else Preparation.StartBattle(GuildAcrossBoard.Fight.StartGame, static _ => { });
    }
}

/// <summary>The rules, and what the places of each stage bring.</summary>
public sealed class GuildAcrossRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildAcrossRule, [BackGround, "UI/Dialog/GuildAcross/GuildAcrossRuleDialog"]);

    public Label txtTitle = null!;

    /// <summary>Each takes a line for every reward of its stage.</summary>
    public Node firstRewards = null!, againRewards = null!, finalRewards = null!;
    public Template line = null!;

    public static void Show() => UI.Dialog.ShowUI<GuildAcrossRuleDialog>(ThisInfo);

    public override void SetData() => txtTitle.Text = $"{GuildAcrossBoard.FightName}规则";

    /// <summary>
    /// The rewards come from a table and don't depend on the state of the fight, so they are listed
    /// once at creation and not with each SetData.
    /// </summary>
    protected override void OnCreate()
    {
        List(GuildAcrossFightRewardStage.First, firstRewards);
        List(GuildAcrossFightRewardStage.Again, againRewards);
        List(GuildAcrossFightRewardStage.Final, finalRewards);
    }

    void List(GuildAcrossFightRewardStage stage, Node column)
    {
        // Rows keep the table's order. Ranking is only the last place of a reward: if a row with 1
        // is followed by one with 3, the second is for places 2 and 3.
        var rows = Client.Guild.GetGuildAcrossFightRewardsByStage(stage);
        ArenaRewardItem.List([.. rows.Select(static row => new RankingReward(row.Ranking, row.Items))], line, column);
    }
}
