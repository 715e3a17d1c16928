namespace TGame;

// The two tools: two more lives, and away with all tiles of a number. An armed tool dims everything but itself and what it works on.
public sealed partial class GameBoard
{
    const int LivesOfTool1 = 2, OverTheShadow = 2;
    const float Tool2Windup = 0.5f;

    public Node shadowMask = null!, adLabel = null!, tool1Film = null!, tool2Film = null!;
    public Canvas tool1 = null!, tool2 = null!, lifeObj = null!, gridObj = null!;
    public Label tool1Text = null!, tool2Text = null!, toolTipText = null!;
    public TimedMotion tool1Ani = null!, tool2Ani = null!;

    /// <summary>The name of the armed tool's count in the save, or null.</summary>
    string? armed;

    public bool IsInTool1 => armed == Defines.TOOL1_COUNT;
    public bool IsInTool2 => armed == Defines.TOOL2_COUNT;

    /// <summary>Has the player watch a video, and does something if they do so to its end.</summary>
    public static void ForAVideo(Action reward) => Host.Ads.ShowVideo(isWatched =>
    {
        if (isWatched) reward();
    }, "RELIVEBOARD_ONSHOWADCLICK".ToLocalized());

    public void OnClickedTool1()
    {
        if (!IsInTool1 && grid.Rules.Life == MergeRules.MostLives) CommonTip.Show("COMMON_TIP_BLOOD_FULL".ToLocalized());
        else Toggle(Defines.TOOL1_COUNT);
    }

    public void OnClickedToo2() => Toggle(Defines.TOOL2_COUNT);

    public void OnCloseToolButtonClick() => Arm(null);

    public void OnShadowClick()
    {
        if (IsInTool1) Use(tool1Ani, () =>
        {
            grid.Rules.Life += LivesOfTool1;
            SaveData();
        });
    }

    void Pick(Cell cell) => Use(tool2Ani, () => grid.ClearNumber(cell.Value, Tool2Windup));

    /// <summary>Pays with a free use, or else with a video.</summary>
    void Use(TimedMotion flourish, Action work)
    {
        string count = armed!;
        int free = FreeUses(count);
        if (free > 0) Apply();
        else ForAVideo(Apply);

        void Apply()
        {
            Host.Save[count] = Math.Max(free - 1, 0);
            Arm(null);
            flourish.Restart();
            AudioManager.Play("tgame/tool");
            work();
        }
    }

    void Toggle(string tool) => Arm(armed == tool ? null : tool);

    void Arm(string? tool)
    {
        armed = tool;
        grid.ForgetTap();
        grid.Picker = IsInTool2 ? Pick : null;
        ShowTools();
    }

    void ShowTools()
    {
        shadowMask.Active = armed is not null;
        adLabel.Active = armed is not null && FreeUses(armed) == 0;
        toolTipText.Text = armed is null ? "" : (IsInTool1 ? "TOOL_TIP_ANY_WHERE" : "TOOL_TIP_ANY_NUMBER").ToLocalized();
        tool1.Order = lifeObj.Order = IsInTool1 ? OverTheShadow : 0;
        tool2.Order = gridObj.Order = IsInTool2 ? OverTheShadow : 0;
        tool1Text.Text = CountText(Defines.TOOL1_COUNT);
        tool2Text.Text = CountText(Defines.TOOL2_COUNT);
        tool1Film.Active = tool1Text.Text == "";
        tool2Film.Active = tool2Text.Text == "";
        Life.Show(grid.Rules.Life, IsInTool1 ? grid.Rules.Life + LivesOfTool1 : 0);
    }

    static int FreeUses(string tool) => Host.Save[tool].OptInt(0);

    /// <summary>Nothing where a video has to be watched that is no advert; then a film is shown.</summary>
    static string CountText(string count)
    {
        int free = FreeUses(count);
        if (free > 0) return $"×{free}";
        return Host.Ads.HasAdverts ? "AD" : "";
    }
}
