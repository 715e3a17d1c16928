namespace GameClient;

/// <summary>How a device tells the game the end of something that took longer: a text with a "code" and a "msg".</summary>
public static class DeviceMessage
{
    /// <summary>Calls an operation such as "SDKPay._IAPCallback", wherever its node is.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public static void Send(string receiver, int code, string msg)
    {
        var world = World.Current;
        string text = new JObject { ["code"] = code, ["msg"] = msg }.ToString();
        if ((Operation.Find(world.Kept, receiver, out _) ?? Operation.Find(world.Scene, receiver, out _)) is { } operation)
            operation.Call(text);
        else Log.Error($"[Device] Nobody hears {receiver}");
    }

    /// <summary>Reads a message; a code that is missing or no number counts as 0.</summary>
    public static T Read<T>(string text, out string msg) where T : struct, Enum
    {
        var message = JObject.OptParse(text);
        msg = message["msg"].OptString();
        return message["code"].OptEnum<T>(default);
    }
}
