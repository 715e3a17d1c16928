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

    /// <summary>How many letters have to be added, dropped or changed to turn one word into the other.</summary>
    static int Slips(string written, string name)
    {
        int[] above = [.. Enumerable.Range(0, name.Length + 1)];
        for (int i = 1; i <= written.Length; i++)
        {
            int[] row = new int[above.Length];
            row[0] = i;
            for (int j = 1; j < row.Length; j++)
            {
                int changed = char.ToUpperInvariant(written[i - 1]) == char.ToUpperInvariant(name[j - 1]) ? 0 : 1;
                row[j] = Math.Min(above[j - 1] + changed, Math.Min(above[j], row[j - 1]) + 1);
            }
            above = row;
        }
        return above[^1];
    }
}
