/*
 * Checks which service addresses are accepted: wss to any host, plain ws only to the local
 * machine, and null for the rest.
 */
using OrvPlugin.Http;

namespace OrvPlugin.Tests.Http;

public sealed class ServiceAddressTests
{
    [Theory]
    [InlineData("wss://game.example.com/1", true)]
    [InlineData("WSS://game.example.com", true)]
    [InlineData("ws://127.0.0.1:8080/game", true)]
    [InlineData("WS://localhost:8080", true)]
    [InlineData("ws://[::1]:8080", true)]
    [InlineData("ws://game.example.com", false)]
    [InlineData("ws://127.0.0.1.example.com", false)]
    [InlineData("ws://127.0.0.1@example.com", false)]
    [InlineData("https://game.example.com", false)]
    [InlineData("game.example.com", false)]
    [InlineData("", false)]
    public void OnlySecuredOrLocalAddressesAreUsed(string url, bool isAccepted)
    {
        Assert.Equal(isAccepted, ServiceAddress.ForWebSocket(url) is not null);
        if (url.StartsWith("ws", StringComparison.OrdinalIgnoreCase))
            Assert.Equal(isAccepted, ServiceAddress.ForHttp("http" + url[2..]) is not null);
    }
}
