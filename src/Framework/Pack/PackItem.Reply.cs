using OrvPlugin.Common;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Pack;

// How a request stands: open, or settled by a reply or a failure.
public sealed partial class PackItem
{
    const int Open = -1; // the number of ErrorCode.DEFAULT

    internal bool IsOpen => RetCode.Code == Open && !IsAnswered;

    /// <summary>Begins to wait for an outcome, from now on.</summary>
    internal void Reopen()
    {
        StartTime = RealTime.Now;
        RetCode = ErrorCode.DEFAULT;
        IsAnswered = false;
    }

    /// <summary>
    /// Takes over the server's reply: [0, result] or [code, [type, info, desc]] or [code, type, info, desc, result].
    /// </summary>
    public void SetNetMsg(JArray netMsg)
    {
        Response = netMsg;
        IsAnswered = true;
        Msg = new();
        try
        {
            int code = netMsg[0].AsInt();
            if (code == 0)
            {
                Msg = netMsg[1].AsArray();
                RetCode = ErrorCode.SUCCESS;
            }
            else if (netMsg[1] is JArray { Count: >= 3 } error) RetCode = new(code, error);
            else
            {
                Msg = netMsg[4].AsArray();
                RetCode = ReadLongFailure(code, netMsg);
            }
            Msg.HasOpenEnd = true; // servers differ in how much they add
        }
        catch (JsonException)
        {
            Msg = new();
            RetCode = ErrorCode.NET_MSG_ERROR;
        }
    }

    static ErrorCode ReadLongFailure(int code, JArray reply)
    {
        string info = reply[2] is { IsNumber: true } or { IsString: true } ? reply[2].OptString() : "";
        return new(code, reply[1].AsEnum<ErrorCodeType>(), info, reply[3].GetString() ?? info);
    }
}
