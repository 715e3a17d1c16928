/*
 * Hatches an egg by clicks in a played game, lets the pet follow, and waits for its figure in town
 * and then for its mutation ring.
 */
namespace Game.Tests.Features;

public sealed class PetInTownTests
{
    /// <summary>
    /// Null until the camera's target has a pet, so the test polls it.
    /// </summary>
    static Node? Follower => MainMenuGameCamera.Ins?.Target?.followPetObj?.Node;

    [Fact]
    public void AHatchedPetComesAlongAndShowsItsMutation() => PlayedGame.Play(Account.Tester, static game =>
    {
        game.ClickOn("PetName");
        game.ClickOn("Egg1");
        foreach (string button in new[] { "孵化", "确定" }) game.Click(button);
        game.Run(4);
        game.Click("确定");
        game.ClickOn("Pages/Own");
        game.Click("跟随");
        game.Read("已跟随");
        game.Press(Key.Escape);
        game.Until(static () => Follower is not null);

        Client.Me.FollowPet!.UpdateInfo(JObject.Parse("""{"PetStatus":1}""")!); // as a lucky washing does
        game.Until(static () => Follower?.Find("MutationRing") is not null);
    });
}
