using System.Numerics;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests.Scene;

public sealed class ArrivalTests
{
    [Fact]
    public void APlayerComesBackToTheirPlaceAndTheNextOneInheritsNothing() => PlayedGame.Play(Account.Tester, game =>
    {
        UIInterface.GotoTaskNpc(100111, true, false);
        game.Read(Client.Scene.Npcs[100111].Description);
        var place = Town.Avatar.Position;
        Client.Scene.UseShoes = Client.Scene.freeUse = true;
        UIInterface.GotoTaskNpc(100110, false, false);

        Change(() => Client.Login.Register("Wukong", "sesame1"));
        game.Run(1);
        Assert.Equal((PortalEnum.ZhuCheng, new Vector3(0, 2.15f, 40)), (Client.Scene.CurrentScene, Town.Avatar.Position));
        Assert.Equal((false, false, false), (Client.Scene.UseShoes, Client.Scene.freeUse, Client.Scene.AutoPathing));

        Client.EventMgr.AddSysListener(EventEnum.System_EnterGame, static (_, _) => Client.MainTask.CurTaskInfo.mTaskData = null);
        Change(() => Client.Login.Login("tester", "sesame1"));
        Assert.Equal(PortalEnum.Xiyu, Client.Scene.CurrentScene);
        Assert.InRange(Vector3.Distance(place, Town.Avatar.Position), 0, 3);

        void Change(Action signIn)
        {
            Client.Login.Logout();
            game.Read("忘记密码");
            signIn();
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited && Client.Scene.IsMainScene() && !LoadingBar.IsShowing);
        }
    });
}
