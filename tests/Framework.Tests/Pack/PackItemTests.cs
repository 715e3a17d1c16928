/*
 * Checks PackItem by itself, without a connection: how it reads a server's reply, what a faulty
 * callback does to its outcome, and how it is written as JSON. The tests call SetNetMsg,
 * InvokeCallback and ToJson directly, then look at RetCode, Msg and Response.
 */
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Pack;

namespace OrvPlugin.Tests.Pack;

public sealed class PackItemTests
{
    /// <summary>
    /// The accepted forms are [0, results], [code, [type, info, desc]] and [code, type, info, desc,
    /// results]. A missing desc falls back to info, and the number 25 is read as the text "25".
    /// Anything malformed, even with code 0, becomes 1002 with no results.
    /// </summary>
    [Theory]
    [InlineData("[0,[1]]", 0, ErrorCodeType.Success, "成功", "成功", 1)]
    [InlineData("[7,[2,\"满了\",\"full\"]]", 7, ErrorCodeType.Notify, "满了", "full", 0)]
    [InlineData("[7,[\"x\",null,null]]", 7, ErrorCodeType.Tip, "未知错误信息", "未知错误信息", 0)]
    [InlineData("[7,4,\"走\",null,[1,2]]", 7, ErrorCodeType.Logout, "走", "走", 2)]
    [InlineData("[7,1,25,\"full\",[]]", 7, ErrorCodeType.Tip, "25", "full", 0)]
    [InlineData("[-1,[1,\"a\",\"b\"]]", -1, ErrorCodeType.Tip, "a", "b", 0)]
    [InlineData("[]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[0]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[0,{}]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[\"0\",[]]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[7,[1,\"a\"]]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[7,1,\"a\",\"b\",3]", 1002, ErrorCodeType.Retry, null, null, 0)]
    [InlineData("[7,\"1\",\"a\",\"b\",[]]", 1002, ErrorCodeType.Retry, null, null, 0)]
    public void RepliesAreReadInTheirThreeForms(string reply, int code, ErrorCodeType type, string? info, string? desc, int results)
    {
        var pack = new PackItem();
        pack.SetNetMsg(JArray.Parse(reply)!);
        Assert.Equal((code, type, results), (pack.RetCode.Code, pack.RetCode.Type, pack.Msg.Count));
        // Rows with a null info leave the texts of a malformed reply unchecked.
        if (info is not null) Assert.Equal((info, desc), (pack.RetCode.Info, pack.RetCode.Desc));
        Assert.Equal(JArray.Parse(reply)!.ToString(), pack.Response!.ToString());
    }

    [Fact]
    [Logs("exception!")]
    public void AFaultInACallbackIsTheRequestsOutcome()
    {
        var heard = new List<string>();
        var pack = new PackItem { RetCode = ErrorCode.SUCCESS, Msg = [1], OnDone = _ => heard.Add("done") };
        // Msg[0] is a number, so AsArray throws. The second callback still runs, but sees 1002
        // instead of success.
        pack.CallBack += p => { heard.Add(PackItem.NowInvokingPack == p ? "now" : "not now"); p.Msg[0].AsArray(); };
        pack.CallBack += p => heard.Add(p.RetCode.Code.ToString());
        Assert.False(pack.InvokeCallback());
        Assert.Equal(["now", "1002"], heard);
        Assert.Null(PackItem.NowInvokingPack);
    }

    /// <summary>
    /// Comparing text rather than fields makes the order of the keys count.
    /// </summary>
    [Fact]
    public void ARequestIsWrittenInItsFixedOrder() => Assert.Equal(
        ["""{"id":3,"M":"Bag","A":"Use","P":[1]}""", """{"id":-1,"M":"","A":"","P":null}"""],
        new[] { new PackItem { id = 3, M = "Bag", A = "Use", P = [1] }, new PackItem() }.Select(p => p.ToJson().ToString()));
}
