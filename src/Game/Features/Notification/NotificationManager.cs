/*
 * Hands each reminder request to SDKManager with its kind cast to a number, and keeps no state, so
 * ModNotification asks CheckNotification before it schedules or cleans a kind.
 */
namespace GameClient;

/// <summary>The kinds of reminders; devices know them by these numbers. The last three are never sent.</summary>
public enum NotificationType
{
    /// <summary>
    /// Names matter as well as numbers: ModNotification stores the player's switch under the
    /// member's name, so a renamed kind loses the stored choice and counts as wanted again.
    /// </summary>
    Nine_Clock = 90, Twelve_Clock = 120, Eighteen_Clock = 180, Nineteen_Clock = 190, Twenty_One_Clock = 210,
    PowerFull = 300, SkillFull = 310, ResFull = 320, Attacked = 330, Chat = 340,
}

/// <summary>The device's reminders, by their kinds.</summary>
public static class NotificationManager
{
    public static void Init() => SDKManager.InitNotification();

    public static void NotificationMessage_Second(string message, NotificationType type, int second, bool isRepeatDay) =>
        SDKManager.NotificationMessageSecond(message, (int)type, second, isRepeatDay);

    public static void NotificationMessage_Hour(string message, NotificationType type, int hour, bool isRepeatDay) =>
        SDKManager.NotificationMessageHour(message, (int)type, hour, isRepeatDay);

    public static void CleanAllNotification() => SDKManager.CleanAllNotification();
    public static void CleanNotification(NotificationType type) => SDKManager.CleanNotification((int)type);
    public static bool CheckNotification(NotificationType type) => SDKManager.CheckNotification((int)type);
}
