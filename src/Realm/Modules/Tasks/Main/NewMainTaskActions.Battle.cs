/*
 * Records the win of the current main task's battle and pays its experience once; IsMet later
 * reads that record to let a TaskCampaignTalk task finish.
 */
namespace Realm.Modules;

sealed partial class NewMainTaskActions
{
    /// <summary>The battle of the current task is won; only the first win brings experience.</summary>
    public MainTaskWinReply TaskCampaignWin(JArray heroes, string task, int petID, int petIndex)
    {
        var level = Tables.Find<CampaignRows.TaskCampaign>(task);
        Check(level is not null && task == CurrentID, "当前任务没有这场战斗");
        My<TeamActions>().CheckHeroes(heroes);
        var pet = petID == -1 ? null : My<TeamActions>().FindPet(new JObject { ["ID"] = petID, ["Index"] = petIndex });
        // Must be read before the next line stores this win, or no win would count as first and
        // pay experience.
        bool isFirst = !HasWonBattleOf(task);
        Me["_TaskCampaign"]["Won"] = task;
        if (isFirst) My<PlayerActions>().EarnExp(level.RewardPlayerExp);
        var team = My<TeamActions>().GiveExp(heroes, pet, isFirst ? level.RewardHeroExp : 0);
        var me = Me.Profile;
        var stamina = My<StaminaActions>().Value;
        return new(team, me.Level, me.Exp, me.AdvancedLevel, me.AdvancedExp, stamina.Value, stamina.RestoreStart);
    }

    /// <summary>
    /// Only the latest won ID is kept, so winning another task's battle overwrites it.
    /// </summary>
    bool HasWonBattleOf(string task) => Me["_TaskCampaign"]["Won"].GetString() == task;
}
