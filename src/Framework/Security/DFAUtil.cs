using System.Text;

namespace OrvPlugin.Security;

/// <summary>
/// Finds forbidden words and writes one mark in place of each. Of two words that begin alike the shorter one
/// counts, and blanks or signs between the letters hide a word.
/// </summary>
public static class DFAUtil
{
    static readonly Node rootNode = new();

    public static char replaySymbol = '*';

    /// <summary>Adds words, parted by commas or lines.</summary>
    public static void Init(string text)
    {
        foreach (string word in text.Split([',', '\n', '\r'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var node = rootNode;
            foreach (char c in word.ToLowerInvariant())
            {
                if (!node.Next.TryGetValue(c, out var next)) node.Next[c] = next = new();
                node = next;
            }
            node.EndsWord = true;
        }
    }

    public static string FilterWords(string input, out bool isLimit)
    {
        isLimit = false;
        var output = new StringBuilder(input.Length);
        var node = rootNode;
        int matched = 0;
        foreach (char c in input)
        {
            output.Append(c);
            char letter = char.ToLowerInvariant(c);
            if (!node.Next.TryGetValue(letter, out var next))
            {
                matched = 0;
                next = rootNode.Next.GetValueOrDefault(letter);
            }
            node = next ?? rootNode;
            if (next is null) continue;
            matched++;
            if (!next.EndsWord) continue;
            output.Length -= matched;
            output.Append(replaySymbol);
            isLimit = true;
            matched = 0;
            node = rootNode;
        }
        return output.ToString();
    }

    sealed class Node
    {
        public readonly Dictionary<char, Node> Next = [];
        public bool EndsWord;
    }
}
