using System.Collections;

namespace OrvPlugin.Data.Json;

/// <summary>An object or an array: a token that holds others.</summary>
public abstract class JCollection : JToken, IEnumerable<JToken>
{
    public abstract IEnumerator<JToken> GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The document as compact JSON.</summary>
    public sealed override string ToString() => JsonWriter.ToText(this, pretty: false);

    public sealed override JToken Get(string path)
    {
        JToken token = this;
        foreach (var part in path.Split('.'))
        {
            if (token is not JCollection) return new JNone(part);
            token = token[part];
        }
        return token;
    }
}
