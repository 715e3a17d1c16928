using OrvPlugin.Update;

namespace Shell;

/// <summary>Finds and masks forbidden words, also where other letters were put between theirs.</summary>
public sealed class WordFilterModule : BaseModule
{
    const string txtName = "DFA"; // the list of the main game

    string[] filterWords = [];

    public override void Ready() => GameResources.LoadAsync<TextResource>(txtName, list => Load(list?.Text ?? ""));

    /// <summary>Takes the words, parted by lines or commas.</summary>
    public void Load(string words) => filterWords = words.Split(['\r', '\n', ','], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether a word was found.</summary>
    /// <param name="filter_deep">How many other letters may stand between two of a word.</param>
    /// <param name="replace_str">Takes the place of each letter from the word's first to its last.</param>
    public bool Filter(string content, out string result, int filter_deep = 1, bool check_only = false, bool bTrim = false,
        string replace_str = "*")
    {
        result = bTrim ? content.Trim() : content;
        bool isFound = false;
        foreach (string listed in filterWords)
        {
            string word = replace_str == "" ? listed : listed.Replace(replace_str, "");
            for (int from = 0; word != "" && Find(result, from, word, filter_deep) is var (first, last);)
            {
                if (check_only) return true;
                string mask = string.Concat(Enumerable.Repeat(replace_str, last - first + 1));
                result = result[..first] + mask + result[(last + 1)..];
                from = first + mask.Length;
                isFound = true;
            }
        }
        return isFound;
    }

    /// <summary>Only the first place of each letter is tried.</summary>
    static (int First, int Last)? Find(string text, int from, string word, int deep)
    {
        int first = -1, last = from - 1;
        foreach (char letter in word)
        {
            int found = text.IndexOf($"{letter}", last + 1, StringComparison.OrdinalIgnoreCase);
            if (found < 0 || first >= 0 && found - last - 1 > deep) return null;
            first = first < 0 ? found : first;
            last = found;
        }
        return (first, last);
    }
}
