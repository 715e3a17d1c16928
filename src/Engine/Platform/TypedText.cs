using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The text typed in a frame. When much is typed at once, as password managers do, a Tab can lie in the middle of it:
/// what follows it waits for the next frame, when the next field has the keyboard.
/// </summary>
public sealed class TypedText
{
    readonly List<char> text = [];
    int writingKeys, beforeTab = -1;

    /// <summary>Takes the next key. Keys and characters come apart, but each in the order of typing.</summary>
    public void Add(Key key)
    {
        if (key == Key.Tab && beforeTab < 0) beforeTab = writingKeys;
        else if ((int)key is >= 32 and <= 162 or >= 320 and <= 334) writingKeys++;
    }

    /// <summary>Takes the next characters.</summary>
    public void Add(ReadOnlySpan<char> characters) => text.AddRange(characters);

    /// <summary>Hands over what belongs to this frame: everything, where keys and characters don't match one to one.</summary>
    public void Feed(Input input)
    {
        int now = beforeTab >= 0 && writingKeys == text.Count ? beforeTab : text.Count;
        input.FeedText(CollectionsMarshal.AsSpan(text)[..now]);
        text.RemoveRange(0, now);
        (writingKeys, beforeTab) = (text.Count, -1);
    }
}
