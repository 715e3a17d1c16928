using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModAchieve Achieve => Find<ModAchieve>();
}

/// <summary>The honors that achievements bring.</summary>
public sealed partial class ModAchieve : ClientModule
{
    public List<AchieveData> AchieveDatas { get; } = [];
    public AchieveInfo AchieveInfo { get; } = new();

    /// <summary>All names, or all frames.</summary>
    public List<AchieveData> GetContent(bool selectName) =>
        AchieveDatas.FindAll(honor => honor.Type == (selectName ? AchieveType.AchieveName : AchieveType.AchieveFrame));

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("Achieve"); row.Read();) AchieveDatas.Add(new(row));
    }

    public override void InitInfo(JObject json) => AchieveInfo.CurrentScore = json["Achieve"].OptObject()["Score"].OptInt(0);
    public override void ResetInfo() => AchieveInfo.CurrentScore = 0;
    public override void ResetData() => AchieveDatas.Clear();
}

/// <summary>The player's score in achievements, which earns honors.</summary>
public sealed partial class AchieveInfo
{
    public int CurrentScore { get; set; }

    public bool IsAchieveUnlock(AchieveData honor) => CurrentScore >= honor.NeedScore;
    public AchieveData? GetAchieve(int id) => Client.Achieve.AchieveDatas.Find(honor => honor.ID == id);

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
