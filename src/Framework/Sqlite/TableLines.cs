/*
 * Walks once through the text of a table file, giving one row for each call of Next. Next skips
 * blank and comment lines, then ReadCells adds the cells of the row's first line and of those that
 * continue it. Cells is one list that is cleared and filled again, so callers must take what they
 * need before the next call. Fault reports the row's first line, even for a mistake in a
 * continuing one.
 */
using System.Text;

namespace OrvPlugin.Data.SQLite;

/// <summary>A cell's content. An empty text in quotation marks is a text, an empty cell is none.</summary>
internal readonly record struct TableCell(string Text, bool IsQuoted)
{
    public bool IsEmpty => Text.Length == 0 && !IsQuoted;
}

/// <summary>
/// Cuts a table file into rows of cells. A line that begins with the separator continues the row above.
/// </summary>
internal sealed class TableLines(string path, string text)
{
    const char Separator = '|';

    readonly string[] lines = text.Split('\n');
    /// <summary>
    /// Index of the first line not yet read, counted from 0.
    /// </summary>
    int next;

    public List<TableCell> Cells { get; } = [];

    /// <summary>The number of the row's first line, counted from 1.</summary>
    public int Number { get; private set; }

    public bool Next()
    {
        Cells.Clear();
        if (!SkipComments()) return false;
        // Set before any cell is read, because ReadCells and ReadQuoted may call Fault, which uses
        // it.
        Number = next + 1;
        do
        {
            // Trim also removes the carriage return that splitting at "\n" leaves in files with
            // Windows line ends.
            ReadCells(lines[next].Trim());
            next++;
        }
        while (SkipComments() && lines[next].TrimStart().StartsWith(Separator));
        return true;
    }

    public TableFileException Fault(string fault) => new(path, Number, fault);

    /// <summary>
    /// Only a "#" in the very first place makes a comment; an indented one is content. Comments may
    /// stand between the lines of one row.
    /// </summary>
    bool SkipComments()
    {
        while (next < lines.Length && (string.IsNullOrWhiteSpace(lines[next]) || lines[next].StartsWith('#'))) next++;
        return next < lines.Length;
    }

    void ReadCells(string line)
    {
        // The separator in front only marks a continuation and opens no empty cell: "1 | 2"
        // followed by "| 3" makes three cells.
        var position = line.StartsWith(Separator) ? 1 : 0;
        while (true)
        {
            while (position < line.Length && char.IsWhiteSpace(line[position])) position++;
            var isQuoted = position < line.Length && line[position] == '"';
            var cell = isQuoted ? ReadQuoted(line, ref position) : null;
            var end = EndOfCell(line, position);
            var rest = line[position..end].Trim();
            if (isQuoted && rest.Length > 0)
                throw Fault($"\"{rest}\" stands behind a text in quotation marks; write a quotation mark inside it as \\\"");
            Cells.Add(new TableCell(cell ?? rest, isQuoted));
            if (end == line.Length) return;
            // A separator at the end of the line leads to one more round, which adds an empty
            // cell: "5 |" gives "5" and an empty one.
            position = end + 1;
        }
    }

    // Only a separator that stands alone parts two cells; "1|2|3" is one text.
    static int EndOfCell(string line, int position)
    {
        for (var i = position; i < line.Length; i++)
        {
            // The start of the search counts as a gap too, so a separator may directly follow a
            // closing quotation mark.
            if (line[i] == Separator
                && (i == 0 || char.IsWhiteSpace(line[i - 1]) || i == position)
                && (i + 1 == line.Length || char.IsWhiteSpace(line[i + 1])))
                return i;
        }
        return line.Length;
    }

    /// <summary>
    /// Starts at the opening quotation mark and leaves position just behind the closing one, so
    /// separators inside the text part nothing.
    /// </summary>
    string ReadQuoted(string line, ref int position)
    {
        var content = new StringBuilder();
        for (position++; position < line.Length; position++)
        {
            var character = line[position];
            if (character == '"')
            {
                position++;
                return content.ToString();
            }
            if (character != '\\')
            {
                content.Append(character);
                continue;
            }
            position++;
            // The blank stands in for a missing character when the line ends in a backslash, which
            // then ends in the fault below.
            content.Append((position < line.Length ? line[position] : ' ') switch
            {
                'n' => '\n',
                't' => '\t',
                '"' => '"',
                '\\' => '\\',
                var other => throw Fault($"\"\\{other}\" means nothing; there are \\n, \\t, \\\" and \\\\"),
            });
        }
        // Only one line is passed in, so a quoted text can't run on into the next; a line break in
        // it is written as \n.
        throw Fault("The closing quotation mark is missing");
    }
}
