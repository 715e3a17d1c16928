using OrvPlugin.Data.SQLite;
using Vexa;

namespace GameClient;

public sealed partial class Client
{
    public static ModGuide Guide => Find<ModGuide>();
}

/// <summary>Advice for players: ways to grow stronger, tips for loading screens, and answers to frequent questions.</summary>
public sealed class ModGuide : ClientModule
{
    public List<GuideData> GuideList { get; } = [];
    public List<UserQuestionInfo> UserQuestionInfos { get; } = [];
    public List<LoadTip> Tips { get; } = [];
    public GrowthPace Pace { get; } = new();

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Guide");

    /// <summary>Something to read while a scene loads, that means something at the player's level.</summary>
    public string GetTip()
    {
        int level = Client.Me.Level;
        return Tips.FindAll(tip => tip.From <= level && level <= tip.To).Random()?.Text ?? "";
    }

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("Guide"); row.Read();) GuideList.Add(new(row));
        Pace.Read(db);
        for (var row = db.ReadFullTable("LoadTip"); row.Read();) Tips.Add(new(row));
        for (var row = db.ReadFullTable("UserQuestion"); row.Read();)
            UserQuestionInfos.Add(new(row.GetValue<string>("QuestionTitle"), row.GetValue<string>("QuestionAnswer")));
    }

    public override void ResetData()
    {
        GuideList.Clear();
        Pace.Clear();
        UserQuestionInfos.Clear();
        Tips.Clear();
    }
}

/// <summary>A way to grow stronger, with the screen on which it is done.</summary>
public sealed class GuideData(SqlReader row)
{
    readonly string args = row.GetValue<string>("GotoViewArgs");

    public string Name { get; } = row.GetValue<string>("Name");
    public string Description { get; } = row.GetValue<string>("Description");
    public SpriteData Icon { get; } = row.Sprite("Icon");

    /// <summary>Empty where the button's own word will do.</summary>
    public string GotoBtnText { get; } = row.GetValue<string>("GotoBtnText");

    public string GotoViewName { get; } = row.GetValue<string>("GotoViewName");
    public string GotoViewArgs => ArgsFor(null);

    /// <summary>The feature that has to be open for it.</summary>
    public string FuncName { get; } = row.GetValue<string>("FuncName");
    public SystemFunc? Func => Client.FuncMgr.GetFunc(FuncName);

    internal WaysToGrow.Way Rule { get; } = WaysToGrow.Find(row.GetValue<string>("FuncName"), row.GetValue<string>("GotoViewName"));

    /// <summary><see cref="GotoViewArgs"/> that lead to one of this team.</summary>
    public string ArgsFor(TeamInfo? team) => args.Replace("hero", $"{WaysToGrow.WhoGrowsBy(this, team)?.Data.ID}");
}

/// <summary>A hint on loading screens, and the levels between which it is of use.</summary>
public sealed class LoadTip(SqlReader row)
{
    public string Text { get; } = row.GetValue<string>("TipText");
    public int From { get; } = row.GetValue<int>("FromLevel");
    public int To { get; } = row.GetValue<int>("ToLevel");
}

/// <summary>A frequent question and its answer.</summary>
public sealed record UserQuestionInfo(string title, string info);
