using System.Net;

namespace OrvPlugin.Http;

/// <summary>The player's own proxy for everything but this computer, whose services no proxy can reach.</summary>
sealed class ServiceProxy : IWebProxy
{
    public static ServiceProxy Instance { get; } = new();

    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);
}
