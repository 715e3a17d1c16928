namespace Engine;

/// <summary>
/// Chinese signs fill half of their square. Where two follow each other, books leave out the empty half between them, or the text
/// would gape there.
/// </summary>
static class SignSpacing
{
    const string EmptyBehind = "，。、；：）》」』】〕〉”’", EmptyBefore = "（《「『【〔〈“‘";
    const string Signs = EmptyBehind + EmptyBefore + "？！";
    const float Half = 0.5f, Square = 0.9f; // parts of their size; other fonts have narrow signs

    public static void Tighten(Span<Letter> letters)
    {
        for (int i = 0; i + 1 < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            bool gapes = Is(letter, EmptyBehind) ? Is(letters[i + 1], Signs) : Is(letter, EmptyBefore) && Is(letters[i + 1], EmptyBefore);
            if (gapes && letter.Advance > Square * letter.Size) letter.Advance -= Half * letter.Size;
        }
    }

    static bool Is(in Letter letter, string among) => letter.Character <= char.MaxValue && among.Contains((char)letter.Character);
}
