/*
 * Checks that a reply record travels as a bare array of its values in parameter order, and is read
 * back by position.
 */
namespace Game.Tests.Net;

public sealed class ServerReplyTests
{
    enum Mood { Calm, Wild }

    /// <summary>
    /// Toys and Gem have defaults and may be missing from the array. An enum goes as its number; a
    /// null Gem at the end is not written, while a null Name keeps its place.
    /// </summary>
    sealed record PetFed(Mood Mood, long Since, string? Name, JArray Items, int Toys = 1, int? Gem = null) : ServerReply;

    /// <summary>By each reply as it is made, with the same text on the way, and read again.</summary>
    public static readonly TheoryData<ServerReply, string> Replies = new()
    {
        { new PetFed(Mood.Wild, 1L << 40, "Momo", [1, 2], 3, 4), """[1,1099511627776,"Momo",[1,2],3,4]""" },
        { new PetFed(Mood.Calm, 0, null, []), "[0,0,null,[],1]" },
    };

    [Theory]
    [MemberData(nameof(Replies))]
    public void NamesAreNotSent(ServerReply reply, string sent)
    {
        JArray values = reply;
        Assert.Equal(sent, values.ToString());
        Assert.Equal(sent, ServerReply.Read<PetFed>(JArray.Parse(sent)!).ToValues().ToString());
    }

    [Fact]
    public void OnlyWhatMayLackIsReplaced()
    {
        Assert.Equal((1, null), ServerReply.Read<PetFed>([0, 0, null, new JArray()]) is var fed ? (fed.Toys, fed.Gem) : default);
        // Values beyond the last parameter are ignored.
        Assert.Equal(5, ServerReply.Read<PetFed>([0, 0, null, new JArray(), 5, 6, "more"]).Toys);
        // Items is missing, null stands for a long, and a number stands for an array.
        foreach (JArray wrong in new JArray[] { [0, 0, "Momo"], [0, null, "Momo", new JArray()], [0, 0, "Momo", 7] })
            Assert.Contains("PetFed", Assert.Throws<JsonException>(() => ServerReply.Read<PetFed>(wrong)).Message);
    }
}
