using System.Diagnostics.CodeAnalysis;
using Microsoft.Data.Sqlite;

namespace Realm.Actions;

/// <summary>Ends an action without any effect; the player reads why.</summary>
sealed class Refusal(ErrorCode code) : Exception(code.Desc)
{
    // 1 to 999 are free for features whose errors the game tells apart.
    const int RuleCode = 2000, RequestCode = 2001, SignInCode = 2002, FaultCode = 2003;

    public ErrorCode Code => code;

    /// <summary>A rule of the game speaks against it, such as "金币不足".</summary>
    public static Refusal Because(string info) => new(new(RuleCode, ErrorCodeType.Tip, info, null));

    /// <summary>Refuses when a rule isn't met.</summary>
    public static void Unless([DoesNotReturnIf(false)] bool isMet, string info)
    {
        if (!isMet) throw Because(info);
    }

    /// <summary>The player has to confirm that they have read it.</summary>
    public static Refusal WithNotice(string info) => new(new(RuleCode, ErrorCodeType.Notify, info, null));

    /// <summary>No game of ours sends such a request; the log says what is wrong with it.</summary>
    public static Refusal WrongRequest(string description) => new(new(RequestCode, ErrorCodeType.Tip, "请求无效", description));

    public static Refusal SignInAgain(string info) => new(new(SignInCode, ErrorCodeType.Logout, info, null));

    /// <summary>A mistake of ours, or of the disk; the log has the exception.</summary>
    public static ErrorCode Fault(Exception fault) => new(FaultCode, ErrorCodeType.Notify, fault switch
    {
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL } => "磁盘已满，操作未生效，请先清理出一些空间！",
        // No more of the disk for this user, a disk that was taken out, or one that fails: nothing tells them apart.
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_IOERR } or (IOException and not FileNotFoundException) =>
            "磁盘已满或无法读写，操作未生效，请检查磁盘和剩余空间！",
        _ => "服务器发生异常，操作未生效，请稍后再试！",
    }, "An exception");
}
