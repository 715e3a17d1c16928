namespace GameClient;

/// <summary>Requests whose answers bring the player experience, as wins and sweeps do.</summary>
static class ExpRequests
{
    /// <summary>
    /// Like <see cref="ModDataPack.Ask"/>, but a new level is announced once and last, over whatever the callback has opened. The
    /// stamina that the request costs is taken first, so that the announcement shows only what the new level brings.
    /// </summary>
    public static void AskForExp(this ModDataPack line, string module, string action, JArray parameters, int stamina,
        Action<bool>? onDone, Action<JArray> onSuccess) => line.AddPack(new()
    {
        M = module, A = action, P = parameters,
        CallBack = pack =>
        {
            if (!pack.Success)
            {
                onDone?.Invoke(false);
                return;
            }
            var me = Client.Me;
            if (stamina > 0) me.Stamina.ChangeValue(-stamina);
            me.BeforeAddExp();
            try
            {
                onSuccess(pack.Msg);
                onDone?.Invoke(true);
            }
            finally { me.AfterAddExp(); }
        },
    });

    public static void AskForExp<T>(this ModDataPack line, string module, string action, JArray parameters, int stamina,
        Action<bool>? onDone, Action<T> onSuccess) where T : ServerReply =>
        line.AskForExp(module, action, parameters, stamina, onDone, reply => onSuccess(ServerReply.Read<T>(reply)));
}
