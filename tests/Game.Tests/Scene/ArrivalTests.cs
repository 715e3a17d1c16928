/*
 * Plays through two logouts in one running game: the same account must come back to its region and
 * position, while a newly registered one must start at the town's own starting point with no
 * travel state left over.
 */
using System.Numerics;

namespace Game.Tests.Scene;

public sealed class ArrivalTests
{
    [Fact]
    public void APlayerComesBackToTheirPlaceAndTheNextOneInheritsNothing() => PlayedGame.Play(Account.Tester, game =>
    {
        UIInterface.GotoTaskNpc(100111, true, false);
        game.Read(Client.Scene.Npcs[100111].Description);
        game.Press(Key.Escape);
        var place = Town.Avatar.Position;

        NewComputer.LogOut(game);
        game.Write("请输入密码", "sesame1");
        game.Click("《用户协议》");
        game.Click("同意");
        game.Click("登录");
        Enter(game);
        Assert.Equal((PortalEnum.Xiyu, place), (Client.Scene.CurrentScene, Town.Avatar.Position));

        // Both flags are set and a way is begun right before the logout, so that the last
        // assertion would catch them if they outlived the account.
        Client.Scene.UseShoes = Client.Scene.freeUse = true;
        UIInterface.GotoTaskNpc(100110, false, false);
        NewComputer.LogOut(game);
        NewComputer.Register(game, "Wukong", hasAgreed: true);
        Enter(game);
        Assert.Equal((PortalEnum.ZhuCheng, new Vector3(0, 2.15f, 40)), (Client.Scene.CurrentScene, Town.Avatar.Position));
        Assert.Equal((false, false, false), (Client.Scene.UseShoes, Client.Scene.freeUse, Client.Scene.AutoPathing));
    });

    static void Enter(PlayedGame game)
    {
        game.Click("进入游戏");
        // All three must hold at once, or the position could be read while the scene is still
        // loading.
        game.Until(static () => Client.IsInited && Client.Scene.IsMainScene() && !LoadingBar.IsShowing);
        game.Run(1);
    }
}
