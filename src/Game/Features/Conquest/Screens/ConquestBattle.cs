/*
 * Leads from a chosen conquest stage into its battle. The preparation takes its stage from
 * GameLevelInfoDialog.battleLevel, lists heroes by whether they have ConquestLife left, and on
 * confirmation stores the team before the stage's own StartGame runs. The play board then labels
 * the running battle with the number of its map.
 */
using Game;

namespace GameUI;

/// <summary>The team for a stage, out of those who are old enough; the fallen are listed too.</summary>
public sealed class ConquestPreparation : Preparation
{
    /// <summary>
    /// battleLevel has to hold a ConquestInfo before this object is created, since the cast gives
    /// null for any other level.
    /// </summary>
    readonly ConquestInfo stage = (GameLevelInfoDialog.battleLevel as ConquestInfo)!; // others may be looked at meanwhile

    public override FightPrepareClass Class => FightPrepareClass.Conquest;
    public override string Goal => $"第{CommonUtil.GetChineseNum(stage.Data.MapID)}重 - {stage.Data.MapName}";
    public override string ConfirmText => BeginFight;

    /// <summary>The fallen come last, or they would soon hide the others.</summary>
    public override List<HeroInfo> Heroes => [.. Client.Conquest.GetAvailableHeros(false).OrderBy(static hero => hero.ConquestLife <= 0)];

    public override string NoHeroText => $"英雄等级需达到{Client.Conquest.HeroRequireLevel}级";
    public override int UsableHeroes => Client.Conquest.GetAvailableHeros(true).Count(static hero => !hero.IsWorking);

    public override TeamInfo MakeTeam() => Client.Conquest.GetBattleTeam();
    protected override bool IsFit(HeroInfo member) => member.ConquestLife > 0;

    public override bool Check(TeamInfo team, bool isGuiding)
    {
        // A stage that is already won can still be looked at, but the battle is refused.
        if (stage.State != ConquestState.UnPass) TextTip.Show("当前层数不可进入");
        return stage.State == ConquestState.UnPass;
    }

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        // The team is stored first, so that it is in place when StartGame runs.
        Client.Conquest.SetTeam(team);
        StartBattle(stage.StartGame, onDone);
    }
}

public sealed class ConquestPlayBoard : PlayBoard, IConquestUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_ConquestPlay, ["UI/Dialog/Conquest/ConquestPlayBoard"]) { SortIndex = 0 };

    public Label labLevelName = null!;

    public static void Show() => UI.Dialog.ShowUI<ConquestPlayBoard>(ThisInfo);

    public override void SetData() => labLevelName.Text = $"第{CommonUtil.GetChineseNum(Client.Game.MapData?.MapID ?? 1)}层";
}
