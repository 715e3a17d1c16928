/*
 * Runs orders through DesktopDevice in a started game, where the server's purse page decides how a
 * payment ends. An order shows a notice, the test presses a button, and the result travels as text
 * to the DeviceListener on the node that SetOrderCallback named. The last test reads such texts
 * without an order.
 */
namespace Game.Tests.Net;

public sealed class DesktopDeviceTests : IDisposable
{
    readonly GameStart game = new();
    readonly DeviceListener listener;

    public DesktopDeviceTests()
    {
        game.Answer("update", """{"code":0}""");
        game.Begin();
        // GameStart puts its own TestDevice in place when it is built, so the desktop device can
        // replace it only after that.
        SDKManager.Device = new DesktopDevice();
        listener = new Node("Buyer").Add<DeviceListener>();
        SDKManager.SetOrderCallback("Buyer", "Hear");
    }

    public void Dispose() => game.Dispose();

    public sealed class DeviceListener : Component
    {
        public List<OrderResultCode> Heard = [];

        public void Hear(string text) => Heard.Add(DeviceMessage.Read<OrderResultCode>(text, out _));
    }

    [Theory]
    [InlineData("测试支付", """{"code":0}""", OrderResultCode.OrderSuccess)]
    [InlineData("测试支付", """{"code":3}""", OrderResultCode.OrderFailed)]
    [InlineData("测试支付", "", OrderResultCode.OrderFailed)]
    [InlineData("取消", "", OrderResultCode.OrderCancelled)]
    public void OrdersArePaidFromATestPurseThatSaysSo(string button, string answer, OrderResultCode expected)
    {
        Assert.False(SDKManager.IsSupport("Login"));
        game.Answer("purse", answer);
        SDKManager.Order(new() { ["CpOrder_Id"] = "o1", ["Product_Name"] = "月卡", ["Product_Price"] = "30" });
        game.UntilSeen("notice 【测试钱包】月卡，价格30元");
        // The purse must not be asked before the player has chosen a button.
        Assert.Empty(game.Forms("purse"));
        game.Press(button);
        game.Until(() => listener.Heard.Count > 0);
        Assert.Equal([expected], listener.Heard);
        // A cancelled order sends no form; a paid one sends exactly one, whether the purse accepts
        // it or not.
        Assert.Equal(button == "取消" ? [] : ["userID=0&token=&order=o1"], game.Forms("purse"));
    }

    /// <summary>
    /// A number in quotes still counts as a code, while a word or a missing code gives None.
    /// </summary>
    [Theory]
    [InlineData("""{"code":"4"}""", OrderResultCode.OrderSuccess)]
    [InlineData("""{"code":"four"}""", OrderResultCode.None)]
    [InlineData("{}", OrderResultCode.None)]
    public void AMessageWithoutACodeMeansNothing(string text, OrderResultCode expected) =>
        Assert.Equal(expected, DeviceMessage.Read<OrderResultCode>(text, out _));
}
