using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A line of a task's talk.</summary>
/// <param name="TalkerID">The hero who speaks it.</param>
public sealed record TaskTalkData(int? TalkerID, bool IsLeft, string Content)
{
    /// <summary>Reads a table of lines, by their tasks and in its order.</summary>
    public static ILookup<string, TaskTalkData> ReadAll(DbAccess db, string table, string talkerColumn)
    {
        var lines = new List<(string Task, TaskTalkData Line)>();
        for (var row = db.ReadFullTable(table); row.Read();)
            lines.Add((row.GetValue<string>("TaskID"),
                new(row.GetNullable<int>(talkerColumn), row.GetValue<bool>("IsLeft"), row.GetValue<string>("Msg"))));
        return lines.ToLookup(static line => line.Task, static line => line.Line);
    }
}

/// <summary>Keeps a task's talk ready while the player walks to it, and plays it line by line.</summary>
/// <param name="over">Sent in this order when the talk is over, whether it was heard out or skipped: what follows it is no talk.</param>
public sealed class TaskTalkManager(params EventEnum[] over)
{
    const int Nobody = -1;

    IReadOnlyList<TaskTalkData>? lines;

    /// <summary>The character at whom the talk is waiting.</summary>
    public int? npcId { get; private set; }

    /// <summary>The line that is shown, or null while none is.</summary>
    public HelpParams? talkParam { get; private set; }

    /// <summary>How many lines have been shown.</summary>
    public int TalkIndex { get; private set; }

    /// <summary>Whether a talk is waiting or under way.</summary>
    public bool IsTalked => lines is not null;

    public void SetTaskTalkInfo(IReadOnlyList<TaskTalkData> talk, int npc)
    {
        lines = talk;
        npcId = npc;
        TalkIndex = 0;
    }

    /// <summary>Begins the talk that is waiting.</summary>
    public void Talk()
    {
        TalkIndex = 0;
        OnNextTalk();
    }

    public void OnNextTalk()
    {
        if (lines is null) return;
        if (TalkIndex < lines.Count) Show(lines[TalkIndex++]);
        else End();
    }

    /// <summary>Drops the talk without telling anybody.</summary>
    public void ResetInfo()
    {
        if (talkParam is not null && UI.Help.CurrentHelp == UIType.Help_Story) UI.Help.CloseUI();
        lines = null;
        npcId = null;
        talkParam = null;
        TalkIndex = 0;
    }

    void Show(TaskTalkData line) => StoryDialog.Show(talkParam = new()
    {
        HeroID = line.TalkerID ?? Nobody, isLeft = line.IsLeft, Content = line.Content,
        Next = OnNextTalk, SkipDialog = End,
    });

    void End()
    {
        ResetInfo();
        foreach (var what in over) Client.EventMgr.SendEvent(what, []);
    }
}
