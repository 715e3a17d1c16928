namespace Game.Tests.Net;

/// <summary>The computer as it is, with a list of the reports and reminders that it was given.</summary>
sealed class ListeningDevice : IDevice, IDisposable
{
    readonly DesktopDevice desktop = new();

    public ListeningDevice() => SDKManager.Device = this;

    public List<string> Reports { get; } = [];

    /// <summary>The hour or the seconds of each reminder, in the order in which they were set.</summary>
    public List<(NotificationType Type, int When)> Reminders { get; } = [];

    public object? Call(DeviceFunction function, params object?[] arguments)
    {
        if (arguments is [string action, IReadOnlyDictionary<string, object> values]) Reports.Add($"{action}{string.Concat(values)}");
        if (arguments is [string, int type, int when, bool]) Reminders.Add(((NotificationType)type, when));
        return desktop.Call(function, arguments);
    }

    public void Dispose() => SDKManager.Device = new DesktopDevice();
}
