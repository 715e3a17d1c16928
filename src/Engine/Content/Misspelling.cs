namespace Engine;

/// <summary>Guesses which name somebody meant who has written another.</summary>
static class Misspelling
{
    const int LettersPerSlip = 5;

    /// <summary>The end of a message: <c>; did you mean "JadeButton"?</c>, or nothing where no name comes near.</summary>
    public static string Hint(string written, IEnumerable<string> names)
    {
        var (nearest, slips) = names.Select(name => (name, Slips(written, name))).DefaultIfEmpty(("", int.MaxValue))
            .MinBy(static guess => guess.Item2);
        return slips <= 1 + written.Length / LettersPerSlip ? $"; did you mean \"{nearest}\"?" : "";
    }

    /// <summary>How many letters have to be added, dropped, changed or swapped to turn one word into the other.</summary>
    static int Slips(string written, string name)
    {
        written = written.ToUpperInvariant();
        name = name.ToUpperInvariant();
        int[,] slips = new int[written.Length + 1, name.Length + 1];
        for (int i = 0; i <= written.Length; i++) slips[i, 0] = i;
        for (int j = 0; j <= name.Length; j++) slips[0, j] = j;
        for (int i = 1; i <= written.Length; i++)
            for (int j = 1; j <= name.Length; j++)
            {
                int changed = slips[i - 1, j - 1] + (written[i - 1] == name[j - 1] ? 0 : 1);
                slips[i, j] = Math.Min(changed, Math.Min(slips[i - 1, j], slips[i, j - 1]) + 1);
                bool isSwapped = i > 1 && j > 1 && (written[i - 2], written[i - 1]) == (name[j - 1], name[j - 2]);
                if (isSwapped) slips[i, j] = Math.Min(slips[i, j], slips[i - 2, j - 2] + 1);
            }
        return slips[written.Length, name.Length];
    }
}
