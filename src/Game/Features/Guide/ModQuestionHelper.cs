using OrvPlugin.Data.SQLite;
using OrvPlugin.Update;

namespace GameClient;

public sealed partial class Client
{
    public static ModQuestionHelper Helper => Find<ModQuestionHelper>();
}

/// <summary>The help book. It is a file of its own, so that an update can replace it without touching the game data.</summary>
public sealed class ModQuestionHelper : ClientModule
{
    QuestionHelperData mHelperData = new([]);

    public string Path { get; set; } = "Helper.json";

    /// <summary>The topic at a place, or null.</summary>
    public QuestionHelperDir? this[int dirIndex] => mHelperData.mDirList.ElementAtOrDefault(dirIndex);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Helper");
    public List<QuestionHelperDir> GetAllDirList() => mHelperData.mDirList;
    public List<QuestionHelperContent>? GetAllContentDic(int dirIndex) => this[dirIndex]?.mContentList;
    public QuestionHelperContent? GetSpecifyContent(int dirIndex, int titleIndex) => this[dirIndex]?[titleIndex];

    public override void InitData(DbAccess db)
    {
        var file = GameResources.LoadPackagedFile(Path);
        if (file.Error != "") Log.Error($"[Helper] {file.Error}");
        try { mHelperData = QuestionHelperData.Parse(file.Text); }
        catch (JsonException fault) { Log.Exception($"[Helper] {Path} can't be read", fault); } // no reason to keep players out
    }

    public override void ResetData() => mHelperData = new([]);
}

/// <summary>All topics of the help book.</summary>
public sealed record QuestionHelperData(List<QuestionHelperDir> mDirList)
{
    public static QuestionHelperData Parse(string json) => new([.. (JToken.Parse(json)?.AsArray() ?? []).Select(QuestionHelperDir.Read)]);

    public void AddDirData(int id, string dirName, List<QuestionHelperContent> contentList) => mDirList.Add(new(id, dirName, contentList));

    public JArray ToJson() => new(mDirList.Select(static topic => topic.ToJson()));
}

/// <summary>A topic with its questions.</summary>
public sealed record QuestionHelperDir(int mDirId, string mDirName, List<QuestionHelperContent> mContentList)
{
    /// <summary>The question at a place, or null.</summary>
    public QuestionHelperContent? this[int index] => mContentList.ElementAtOrDefault(index);

    public void AddHelperContent(int id, string title, string content) => mContentList.Add(new(id, title, content));

    public JObject ToJson() =>
        new() { ["dirName"] = mDirName, ["content"] = new JArray(mContentList.Select(static entry => entry.ToJson())) };

    internal static QuestionHelperDir Read(JToken json, int id) =>
        new(id, json["dirName"].AsString(), [.. json["content"].AsArray().Select(QuestionHelperContent.Read)]);
}

/// <summary>A question with its answer.</summary>
public sealed record QuestionHelperContent(int mContentId, string mTitle, string mContent)
{
    public JObject ToJson() => new() { ["title"] = mTitle, ["content"] = mContent };

    internal static QuestionHelperContent Read(JToken json, int id) => new(id, json["title"].AsString(), json["content"].AsString());
}
