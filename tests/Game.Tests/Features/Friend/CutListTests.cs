/*
 * Writes 55 numbered lines to one of the realm's logs and checks that just the newest are left, in
 * the order they were written. Write puts the number into a line in the way its log allows, and
 * NumbersIn reads it back from the reply.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Tests.Features;

/// <summary>The realm keeps so many lines of each log. What it drops is the oldest.</summary>
public sealed partial class CutListTests : TwoPlayers
{
    const int SoulStone = 48005, Written = 55;

    PlayerInfo friend = null!;

    /// <summary>
    /// Of 55 lines the friends' log keeps 6 to 55, the broadcasts 36 to 55 and the public chat 26
    /// to 55.
    /// </summary>
    [Theory]
    [InlineData("Friend", "GetLog", 50), InlineData("Broadcast", "GetMsg", 20), InlineData("PublicChat", "GetMsg", 30)]
    public void TheNewestLinesStay(string module, string action, int kept)
    {
        friend = Company.Some(1)[0];
        Client.Friend.RequestFriend(friend, Assert.True);
        Company.Settle();
        for (int number = 1; number <= Written; number++)
        {
            // Gives each line a time of its own, so that their order is beyond doubt.
            Clock.Time += TimeSpan.FromMinutes(1);
            Write(module, number);
            Company.Settle();
        }
        List<int> numbers = [];
        Client.DataPack.Ask(module, action, null, Assert.True, reply => numbers = [.. reply[0].AsArray().SelectMany(NumbersIn)]);
        Company.Settle();
        Assert.Equal(Enumerable.Range(Written - kept + 1, kept), numbers);
    }

    /// <summary>
    /// In the friends' log the number is the amount of stones given; in the other two it stands in
    /// the text.
    /// </summary>
    void Write(string module, int number)
    {
        if (module == "Friend") Client.Friend[friend.PlayerID]!.GiveItem(Client.Item[SoulStone]!, number, Assert.True);
        else if (module == "Broadcast") Client.DataPack.Ask("Neighbor", "Praise", [$"第{number}回"], Assert.True);
        else Company.Let(friend, "Say", $"第{number}回");
    }

    /// <summary>
    /// A line with a count is a gift, and the count is its number. Other lines are searched for the
    /// number in their text, and one without any adds nothing.
    /// </summary>
    static IEnumerable<int> NumbersIn(JToken line) => line["Count"].GetInt() is { } count ? [count]
        : Number().Matches(line["Msg"].OptString()).Select(static found => int.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture));

    [GeneratedRegex(@"第(\d+)回")]
    private static partial Regex Number();
}
