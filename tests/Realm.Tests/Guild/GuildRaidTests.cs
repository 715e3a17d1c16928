/*
 * Opens 120 chests one after another for a single player and checks that each counts as opened
 * once noted.
 */
using Realm.Modules;

namespace Realm.Tests;

public sealed class GuildRaidTests
{
    [Fact]
    public void AChestStaysOpenedHoweverManyCameBefore()
    {
        var raid = new GuildRaid(new(), null!); // chests need no tables
        for (int chest = 1; chest <= 120; chest++)
        {
            raid.NoteOpened(10001, chest);
            Assert.True(raid.HasOpened(10001, chest));
        }
    }
}
