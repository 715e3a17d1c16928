using OrvPlugin.Data.Json;

namespace OrvPlugin.Common;

/// <summary>How an error is shown to the player. The servers send these numbers.</summary>
public enum ErrorCodeType
{
    Success = 0,
    /// <summary>A short message that goes by itself.</summary>
    Tip = 1,
    /// <summary>A notice to confirm.</summary>
    Notify = 2,
    /// <summary>A notice that offers to try again or to leave.</summary>
    Retry = 3,
    /// <summary>The player has to sign in again.</summary>
    Logout = 4,
}

/// <summary>
/// How a request ended. Two codes are equal when their numbers are, whatever their texts say;
/// a code counts as true when the request succeeded.
/// </summary>
public sealed class ErrorCode : IEquatable<ErrorCode>
{
    const string UnknownInfo = "未知错误信息";

    /// <summary>
    /// Without an information the player reads that the error is unknown; without a description the log has the information.
    /// </summary>
    public ErrorCode(int code, ErrorCodeType type, string? info, string? desc)
    {
        Code = code;
        Type = type;
        Info = string.IsNullOrEmpty(info) ? UnknownInfo : info;
        Desc = desc ?? info;
    }

    /// <summary>Reads the members "type", "info" and "desc" of a service's reply.</summary>
    public ErrorCode(int code, JObject error) : this(code, error["type"], error["info"], error["desc"]) { }

    /// <summary>Reads type, information and description of a game server's reply.</summary>
    public ErrorCode(int code, JArray error) : this(code, At(error, 0), At(error, 1), At(error, 2)) { }

    ErrorCode(int code, JToken type, JToken info, JToken desc)
    {
        Code = code;
        Type = type.OptEnum(ErrorCodeType.Tip);
        Info = info.OptString(UnknownInfo) ?? UnknownInfo;
        Desc = desc.OptString(Info);
    }

    /// <summary>The number: 0 for success, 1000 to 1005 and below 0 for the client's own errors, all others from servers.</summary>
    public int Code { get; set; }

    public ErrorCodeType Type { get; set; }

    /// <summary>What the player reads.</summary>
    public string Info { get; set; }

    /// <summary>What the log says.</summary>
    public string? Desc { get; set; }

    public static ErrorCode DEFAULT => new(-1, ErrorCodeType.Tip, "默认错误", "默认错误");
    public static ErrorCode SUCCESS => new(0, ErrorCodeType.Success, "成功", "成功");
    public static ErrorCode NET_DISCONNECT => new(1000, ErrorCodeType.Tip, "网络产生波动，请稍后再试！", "长连接已断开");
    public static ErrorCode NET_CONNECT_ERROR => new(1001, ErrorCodeType.Retry, "网络访问异常，请检查网络连接是否正常！", "网络错误（超时、无响应、VPN等）");
    public static ErrorCode NET_MSG_ERROR => new(1002, ErrorCodeType.Retry, "通信数据异常，请稍后再试！", "服务器返回数据格式错误（加密等）");
    public static ErrorCode NET_PACK_NO_REPLY => new(1003, ErrorCodeType.Retry, "服务器繁忙，请稍后再试！", "数据包未响应");
    public static ErrorCode CALLBACK_EXCEPTION => new(1004, ErrorCodeType.Retry, "客户端发生异常，请稍后再试！", "客服端执行发生异常");
    public static ErrorCode IS_LOGOUT => new(1005, ErrorCodeType.Retry, "已登出！", "已登出");

    public static implicit operator int(ErrorCode? code) => code is null ? -1 : code.Code;
    public static implicit operator bool(ErrorCode? code) => code is { Code: 0 };
    public static bool operator ==(ErrorCode? left, ErrorCode? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(ErrorCode? left, ErrorCode? right) => !(left == right);

    public bool Equals(ErrorCode? other) => other is not null && Code == other.Code;
    public override bool Equals(object? other) => other is ErrorCode code && Equals(code);
    public override int GetHashCode() => Code;
    public override string ToString() => $"[ErrorCode: Code={Code}, Type={Type}, Info={Info}, Desc={Desc}]";

    static JToken At(JArray error, int index) => index < error.Count ? error[index] : new JNull();
}
