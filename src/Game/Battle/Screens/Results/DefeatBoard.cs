namespace GameUI;

/// <summary>The board of a lost battle: what the level asked for, and a few ways to grow stronger.</summary>
public sealed class DefeatBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Defeat, ["UI/Dialog/Adventure/BattleOverBackGround", "UI/Dialog/Adventure/DefeatBoard"]) { SortIndex = 0 };

    public Node goDamageInfo = null!;
    public Label labLesson = null!;
    public DefeatGuide[] gotoButtons = [];

    List<GuideData>? ways; // where reasons run out chance picks some, and not others each time

    public static void Show() => ResultBoards.Show<DefeatBoard>(ThisInfo);

    public override void SetData()
    {
        goDamageInfo.Active = Client.Game.Mode == GameMode.Arena;
        var level = Client.Game.MapData;
        labLesson.Text = Client.Game.GameInfo.HasUnusedSkills ? SkillLesson : LessonOf(level);
        var team = Client.Game.GameInfo.Team;
        ways ??= WaysToGrow.Suggest(team, level);
        gotoButtons.ShowEach(ways, (DefeatGuide button, GuideData way) => button.SetData(way, team));
    }

    public void ShowDamageDialog() => DamageDialog.Show();

    static string SkillLesson => "这一仗，招式一个也没放。亮了就点。"
        + (Client.Game.GetAutoFightFunc() is { Unlocked: true } ? "\n忙不过来就点“自动”，他们自己会放。" : "");

    static string LessonOf(MapData? level)
    {
        string lesson = $"{level?.ChiefsTrick}\n{LevelPlayBoard.InLines(level?.Rule ?? "")}".Trim();
        return lesson == "" ? "灯还没灭。添些油，再走一程。" : lesson;
    }

    protected override void OnStart() => ResultBoards.TellOutcome(EventEnum.UI_GameOver_Fail);
}
