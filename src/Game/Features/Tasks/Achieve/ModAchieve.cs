using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModAchieve Achieve => Find<ModAchieve>();
}

/// <summary>The score in achievements, their counters and red dots, and the honors that they bring.</summary>
public sealed class ModAchieve : ClientModule
{
    public List<AchieveData> AchieveDatas { get; } = [];
    public AchieveInfo AchieveInfo { get; } = new();

    [NotASetting] public JObject StatValue { get; private set; } = new();

    /// <summary>The red dot of all achievements, and those of their pages.</summary>
    public NotifyMark AchieveTaskNotifyMark { get; } = new();
    public NotifyMark AdventureNotifyMark { get; } = new();
    public NotifyMark CultureNotifyMark { get; } = new();
    public NotifyMark ActivityNotifyMark { get; } = new();

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Achieve");

    public NotifyMark MarkOf(ChildTaskMode page) =>
        page switch { ChildTaskMode.Adventure => AdventureNotifyMark, ChildTaskMode.Culture => CultureNotifyMark, _ => ActivityNotifyMark };

    /// <summary>All names, or all frames.</summary>
    public List<AchieveData> GetContent(bool selectName) =>
        AchieveDatas.FindAll(honor => honor.Type == (selectName ? AchieveType.AchieveName : AchieveType.AchieveFrame));

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("Achieve"); row.Read();) AchieveDatas.Add(new(row));
    }

    public override void InitInfo(JObject json)
    {
        var saved = json["Achieve"].OptObject();
        AchieveInfo.CurrentScore = saved["Score"].OptInt(0);
        StatValue = saved["Stat"].OptObject();
        AchieveTaskNotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        foreach (var page in Enum.GetValues<ChildTaskMode>()) MarkOf(page).SetParentNotify(AchieveTaskNotifyMark);
    }

    public override void ResetInfo()
    {
        AchieveInfo.CurrentScore = 0;
        StatValue = new();
    }
    public override void ResetData() => AchieveDatas.Clear();
}

/// <summary>The player's score in achievements, which earns honors.</summary>
public sealed class AchieveInfo
{
    public int CurrentScore { get; set; }

    public bool IsAchieveUnlock(AchieveData honor) => CurrentScore >= honor.NeedScore;
    public AchieveData? GetAchieve(int id) => Client.Achieve.AchieveDatas.Find(honor => honor.ID == id);

    /// <summary>Asks for the players with the highest scores.</summary>
    public void GetAchieveRank(Action<bool, List<IPlayerLeader>> onDone) =>
        Client.Leaderboard.GetAchieveRank((isDone, leaders) => onDone(isDone, leaders ?? []));

    /// <summary>Wears an honor; asks nothing of the server when the score is too low.</summary>
    public void ChangeHonor(AchieveData honor, Action<bool>? onDone)
    {
        if (!IsAchieveUnlock(honor))
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Achieve", "ChangeHonor", [(int)honor.Type, honor.ID], onDone, _ =>
        {
            if (honor.Type != AchieveType.AchieveName) return; // a frame is put on by whoever chose it
            Client.Me.AchieveNameID = honor.ID;
            Client.EventMgr.SendEvent(EventEnum.Achieve_ChangeName, []);
        });
    }
}
