using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Features;

public sealed class ChatTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly OtherPlayer bajie = new("Bajie", "八戒");

    public void Dispose()
    {
        bajie.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void TheWorldHearsWhatIsSaidAndKeepsItForThoseWhoComeLater()
    {
        bajie.Do("PublicChat", "Send", "师兄 在吗", 0);
        Assert.Equal("您的发言过于频繁，请稍后再试", bajie.Ask("PublicChat", "Send", "在吗", 0).Info);
        Client.Chat.PublicChat.SendMsg("在", Assert.True);
        stage.Run();
        Assert.Equal([(false, "师兄在吗"), (true, "在")], Client.Chat.PublicChat.MsgList.Select(msg => (msg.Player.IsMe, msg.Msg)));

        bajie.Return();
        var history = bajie.Do("PublicChat", "GetMsg")[0].AsArray();
        Assert.Equal([bajie.ID, Client.Me.PlayerID], history.Select(said => said["Player"]["ID"].AsString()));
    }
}
