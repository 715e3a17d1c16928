namespace GameClient;

public sealed partial class Client
{
    public static ModTimer Timer => Find<ModTimer>();
}

/// <summary>Calls back at a time of the server's clock, or again and again. It looks once a second.</summary>
public sealed class ModTimer : ClientModule
{
    /// <summary>Calls back once when the server's clock reaches the time.</summary>
    public void AddTimer(long date, Action act) => throw new NotImplementedException();

    /// <summary>Takes back one call of <see cref="AddTimer"/>.</summary>
    public void RemoveTimer(long date, Action act) => throw new NotImplementedException();

    /// <summary>Calls back every so many seconds of real time.</summary>
    public void AddUpdateTimer(float time, Action act) => throw new NotImplementedException();

    /// <summary>Takes back one call of <see cref="AddUpdateTimer"/>.</summary>
    public void RemoveUpdateTimer(float time, Action act) => throw new NotImplementedException();
}
