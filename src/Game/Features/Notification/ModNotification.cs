using static GameClient.NotificationType;

namespace GameClient;

public sealed partial class Client
{
    public static ModNotification Notification => Find<ModNotification>();
}

/// <summary>Has the device remind the player of the day's hours, and of stamina and skill points that are full again.</summary>
public sealed class ModNotification : ClientModule
{
    static readonly Reminder[] reminders =
    [
        new(Nine_Clock, "商店又购置了一批新的货物，快来看看吧~", Hour: 9),
        new(Twelve_Clock, "duang~午餐时间到~免费午餐随便领啦！", Hour: 12),
        new(Eighteen_Clock, "早餐要吃好，晚餐要吃饱！豪华晚餐等你来拿~", Hour: 18),
        new(Nineteen_Clock, "密境猎魔开启，快来拯救世界吧！", Hour: 20),
        new(Twenty_One_Clock, "吃完夜宵，睡觉才睡得香哦~", Hour: 21),
        new(PowerFull, "体力值已满，我感到我有使不完的力气！", Filling: static () => Client.Me?.Stamina),
        new(SkillFull, "技能点恢复满点啦！还不快来变得更强力！", Filling: static () => Client.Hero?.SkillPoint),
    ];

    public void Init()
    {
        NotificationManager.Init();
        Client.EventMgr.AddSysListener(EventEnum.System_ClientInited, (_, _) => ScheduleAfresh());
        Client.EventMgr.AddSysListener(EventEnum.Player_StaminaChange, (_, _) => DealNotificationStatu(PowerFull));
        Client.EventMgr.AddSysListener(EventEnum.Hero_SkillPointChange, (_, _) => DealNotificationStatu(SkillFull));
    }

    /// <summary>Whether the player wants a kind; it is kept with the player's other switches.</summary>
    public bool GetStatus(NotificationType type) => Find(type) is not null && Client.Setting.GetBool($"{type}", true);

    public void ChangeStatus(NotificationType type)
    {
        if (Find(type) is null) return;
        Log.Info($"[Client] 监听到通知变化 {type} statu = {GetStatus(type)}");
        Client.Setting.SetBool($"{type}", !GetStatus(type));
        DealNotificationStatu(type);
    }

    /// <summary>From now on the reminders are also brought up to date whenever the game is put aside.</summary>
    public void StartMonitor()
    {
        World.Get<AppEvents>().Paused -= ApplyAll;
        World.Get<AppEvents>().Paused += ApplyAll;
    }

    static Reminder? Find(NotificationType type) => Array.Find(reminders, reminder => reminder.Type == type);

    void ScheduleAfresh()
    {
        Log.Info("[Client] 清除所有通知");
        NotificationManager.CleanAllNotification();
        Log.Info($"[Client] 初始化完成 注册所有通知 count = {reminders.Length}");
        ApplyAll();
    }

    void ApplyAll() => Array.ForEach(reminders, reminder => DealNotificationStatu(reminder.Type));

    void DealNotificationStatu(NotificationType type)
    {
        if (!Client.IsInited) return; // the player's switches aren't known yet
        var (_, text, hour, filling) = Find(type)!;
        bool isWanted = GetStatus(type), isScheduled = NotificationManager.CheckNotification(type);
        if (isWanted && isScheduled && hour is not null) return;
        if (isScheduled) NotificationManager.CleanNotification(type);
        if (!isWanted) return;
        if (hour is not null) NotificationManager.NotificationMessage_Hour(text, type, hour.Value, true);
        else if (filling!() is { IsRestoring: true } value)
            NotificationManager.NotificationMessage_Second(text, type, value.RestoreAllTime, false);
    }

    /// <summary>It comes every day at an hour, or once when something is full.</summary>
    sealed record Reminder(NotificationType Type, string Text, int? Hour = null, Func<AutoRestoreValue?>? Filling = null);
}
