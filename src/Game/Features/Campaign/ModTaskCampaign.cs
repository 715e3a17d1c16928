using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTaskCampaign TaskCampaign => Find<ModTaskCampaign>();
}

/// <summary>The battles that main tasks ask for. Their team is kept on this device, and the server hears only of a win.</summary>
public sealed class ModTaskCampaign : ClientModule
{
    const string TeamSetting = "TaskCampaignTeam";

    public Dictionary<int, TaskCampaignInfo> CampaignInfos { get; } = [];
    [NotASetting] public TeamInfo Team { get; private set; } = new();

    /// <summary>Keeps the team, and sends it into the battle of the current main task if that has one.</summary>
    public void SaveTeam(TeamInfo info)
    {
        SavedTeam.Save(TeamSetting, info);
        Team = info;
        if (Client.MainTask.CurTaskInfo is { IsCampaignTalkTask: true, mTaskData: { } task })
            CampaignInfos[int.Parse(task.GoalParam)].StartGame(null);
    }

    public void TaskCampaignWin(Action<bool>? onDone)
    {
        var (heroes, pet) = SavedTeam.Read(TeamSetting);
        JArray result = [new JArray(heroes), Client.MainTask.CurTaskInfo.mTaskData?.ID, pet?.Data.ID ?? -1, pet?.Index ?? -1];
        Client.DataPack.AskForExp("NewMainTask", "TaskCampaignWin", result, 0, onDone, (MainTaskWinReply reply) =>
        {
            var me = Client.Me;
            Client.Game.GameInfo.TakeHeroLevels(reply.Team);
            me.Level.SetValue(reply.Level, reply.Exp);
            me.Level.setAdvancedValue(reply.AdvancedLevel, reply.AdvancedExp);
            if (reply is { Stamina: { } stamina, RestoreStart: { } since }) me.Stamina.SetValue(stamina, since); // new levels bring some
            me.PrintAdvancedLevel();
        });
    }

    public override void InitData(DbAccess db) => db.ReadTable("TaskCampaign", "ID", CampaignInfos, static row => new(new(row)));

    public override void InitInfo(JObject json) => Team = SavedTeam.Load(TeamSetting);
    public override void ResetInfo() => Team = new();
    public override void ResetData() => CampaignInfos.Clear();
}

/// <summary>The battle of a main task.</summary>
public sealed class TaskCampaignInfo(CampaignData data) : MapInfo(data)
{
    public new CampaignData Data => (CampaignData)base.Data;

    /// <summary>Needs nobody's leave.</summary>
    public override void StartGame(Action<bool>? onDone)
    {
        InitEnemy();
        Client.Game.SetUp(this, GameMode.TaskCampaign, Client.TaskCampaign.Team);
        InitDrop();
        Client.Game.StartGame(Data.SceneName);
        onDone?.Invoke(true);
    }

    public override void OnGameReady() => TaskCampaignStartBoard.show(true, base.OnGameReady);

    public override void GameWin(Action<bool>? onDone) => Client.TaskCampaign.TaskCampaignWin(isDone =>
    {
        if (isDone) Client.EventMgr.SendEvent(EventEnum.Task_CampaignTalk, []);
        onDone?.Invoke(isDone);
    });

    public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);
    public override int GetKillGoldReward(EnemyDef enemy) => 0; // its win pays experience alone
    public override int CalcDrop(DropItemData drop) => Roll(drop, Data.VipDropRate);
}
