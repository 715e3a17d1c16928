/*
 * Checks how ErrorCode is built from the forms a reply can have and how it is compared and
 * converted. The first test goes through the constructors and what they fill in, the second
 * through the operators, which also have to work on null.
 */
using OrvPlugin.Common;

namespace Game.Tests.Core;

public sealed class ErrorCodeTests
{
    const string Unknown = "未知错误信息";

    /// <summary>
    /// An empty or missing info becomes the standard text, while a missing description takes the
    /// info as it was given, so "" stays "" there. An object carries its text under "info" and
    /// counts as Tip; an array holds type, info and description in this order.
    /// </summary>
    public static TheoryData<ErrorCode, ErrorCodeType, string, string?> Codes => new()
    {
        { new(5, ErrorCodeType.Tip, "", null), ErrorCodeType.Tip, Unknown, "" },
        { new(5, ErrorCodeType.Tip, null, null), ErrorCodeType.Tip, Unknown, null },
        { new(5, new JObject()), ErrorCodeType.Tip, Unknown, Unknown },
        { new(5, new JObject { ["info"] = "满了" }), ErrorCodeType.Tip, "满了", "满了" },
        { new(5, new JArray { 2 }), ErrorCodeType.Notify, Unknown, Unknown },
        { new(5, new JArray { 4, "走", "kicked" }), ErrorCodeType.Logout, "走", "kicked" },
    };

    [Theory, MemberData(nameof(Codes))]
    public void WhatAReplyLeavesOutIsFilledIn(ErrorCode code, ErrorCodeType type, string info, string? desc) =>
        Assert.Equal((5, type, info, desc), (code.Code, code.Type, code.Info, code.Desc));

    [Fact]
    public void OnlyTheNumberCounts()
    {
        ErrorCode? none = null;
        // Type and texts differ, but both have the number -1 and are therefore equal.
        Assert.True(ErrorCode.DEFAULT == new ErrorCode(-1, ErrorCodeType.Notify, "a", "b"));
        Assert.True(none != ErrorCode.SUCCESS && none == null);
        // A null code converts to -1 and to false; only the number 0 counts as success.
        Assert.Equal(-1, (int)none);
        Assert.False(none);
        Assert.True(new ErrorCode(0, ErrorCodeType.Tip, "", ""));
        Assert.False(ErrorCode.IS_LOGOUT);
    }
}
