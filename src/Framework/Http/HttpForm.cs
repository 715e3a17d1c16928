using System.Globalization;

namespace OrvPlugin.Http;

/// <summary>The fields of a form in their order: <c>new HttpForm { { "userID", 7 }, { "token", token } }</c></summary>
public sealed class HttpForm : List<KeyValuePair<string, string>>
{
    public void Add(string name, string value) => Add(new(name, value));
    public void Add(string name, int value) => Add(name, value.ToString(CultureInfo.InvariantCulture));
}
