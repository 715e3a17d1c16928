using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Leads on with the story by itself, from a victory, a talk or a lesson to the next thing that the player has to do with their own hands.
/// Whatever they open or press meanwhile ends it, but for descriptions, and so does leaving a screen otherwise than the guide shows. It
/// sits on the story's panel.
/// </summary>
public sealed class StoryRoad : Component
{
    const float SecondsToLookRound = 0.8f;

    /// <summary>A reward that was refused comes no more by itself: a press on the panel asks for it again.</summary>
    const float SecondsForAReward = 3;

    static readonly RemoteKey[] arrows = [RemoteKey.Left, RemoteKey.Right, RemoteKey.Up, RemoteKey.Down];

    float quiet;

    /// <summary>Whether it leads on as soon as nothing else has the player's attention.</summary>
    public static bool IsOn { get => Kept.IsOn; set => Kept.IsOn = value; }

    /// <summary>Whether it comes from a lesson, so that the guide may show something new first.</summary>
    public static bool IsAfterLesson => IsOn && Kept.IsAfterLesson;

    /// <summary>Whether the guide is about to do that. It says so itself.</summary>
    public static bool HasNews { get => Kept.HasNews; set => Kept.HasNews = value; }

    /// <summary>Whether nobody has to press anything for it just now: most rewards on the way close by themselves.</summary>
    public static bool IsLeading => IsOn && !HasNews && (MainUI.IsBare || UI.Dialog.CurrentScreen is GetItemDialog { IsPassing: true });

    /// <summary>Whether the player has set out for a lesson, and hasn't come back to the city yet.</summary>
    public static bool IsAtLesson => Kept.Lesson is not null;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>The player sets out for a task. One that is done in a screen leads on once the guide has shown them out of there.</summary>
    public static void Follow(MainTaskData task)
    {
        bool isOn = task.IsTalk && task.ID != ModMainTask.FirstTask; // the second time they learn to press the panel themselves
        Begin(isOn, task.IsLesson ? task : null);
    }

    /// <summary>Leaves a battle that is won, and goes on.</summary>
    public static void LeaveBattle()
    {
        Begin(isOn: true, lesson: null);
        FocusManager.Ins.ForgetAll(); // in the city, the mark is on the story's panel
        UI.Interface.ExitGame(UIBackType.Main);
    }

    /// <summary>The player has closed a screen. Whoever leaves by themselves has something else in mind.</summary>
    public static void Leave(bool isShownOut)
    {
        if (UI.Dialog.CurrentStack.Top != UIType.Dialog_MainMenu_Main) return;
        if (Kept.Lesson is { } lesson) ComeFrom(lesson, isShownOut);
        else if (Kept.IsAside) IsOn &= isShownOut;
        Kept.IsAside = false;
    }

    /// <summary>The player looks into a feature on the way.</summary>
    internal static void TurnAside() => Kept.IsAside = true;

    protected override void OnFrame()
    {
        if (Kept.Lesson is { } lesson && IsFree) ComeFrom(lesson, lesson.IsCollection); // which has no screen to leave
        if (IsOn && IsFree && Array.Exists(arrows, arrow => arrow.WasPressed(World.Get<Input>()))) IsOn = false;
        quiet = IsOn && IsFree && !HasNews ? quiet + Time.Delta : 0;
        if (quiet < SecondsToLookRound) return;
        if (Client.MainTask.CurTaskInfo is not { State: TaskState.Doing, mTaskData: { } task })
        {
            IsOn = quiet < SecondsForAReward;
            return;
        }
        IsOn = false;
        if (!task.TakesTime) TaskInfoDialog.Ins!.GotoNpc();
    }

    // Whatever the player was at before no longer counts.
    static void Begin(bool isOn, MainTaskData? lesson)
    {
        IsOn = isOn;
        Kept.IsAfterLesson = Kept.IsAside = false;
        Kept.Lesson = lesson;
    }

    // Nobody is led back into the screen that they have just left.
    static void ComeFrom(MainTaskData lesson, bool isLedOn)
    {
        var now = Client.MainTask.CurTaskInfo;
        bool isDone = now.mTaskData != lesson || now.State != TaskState.Doing;
        var next = now.mTaskData == lesson ? lesson.NextData : now.mTaskData;
        IsOn = isLedOn && isDone && (lesson.GotoViewName == "" || lesson.GotoViewName != next?.GotoViewName);
        Kept.IsAfterLesson = IsOn;
        Kept.Lesson = null;
    }

    static bool IsFree => MainUI.IsBare && !Client.Scene.IsOnErrand && !NoticeTip.IsAsking && !WaitingTip.IsShown && !IsDigging
        && UI.Help.CurrentHelp != UIType.Help_Story && MainMenuGameCamera.Ins?.Target != null && MainUICamera.instance.IsTouchEnabled;

    static bool IsDigging => UI.Tip.ShowList.Contains(UIType.Tip_MainTaskCollection);

    sealed class Memory
    {
        public bool IsOn, IsAfterLesson, HasNews, IsAside;

        /// <summary>The one for which the player has set out.</summary>
        public MainTaskData? Lesson;
    }
}

/// <summary>
/// Ends the story's road when the player turns to something else, which may hide its panel. What the guide has to show them is on the way.
/// </summary>
public sealed class StoryRoadEnd : UIListener
{
    public override void Register()
    {
        On(static (AvatarSteered steered) =>
        {
            if (steered.IsManual && !StoryRoad.HasNews) StoryRoad.IsOn = false;
        });
        On(static (FeatureEntered _) => StoryRoad.TurnAside());
    }
}

/// <summary>The story's paper on the board of a victory, where the next level isn't what the story asks for.</summary>
public sealed class StoryOnBoard : Component
{
    public Label TaskName = null!, Aim = null!;

    public void GoOn() => StoryRoad.LeaveBattle();

    // Before the board is first drawn, or it would flash up.
    protected override void OnEnable()
    {
        var story = Client.MainTask.CurTaskInfo;
        bool isDone = story.State != TaskState.Doing;
        var next = isDone ? story.mTaskData?.NextData : story.mTaskData;
        Node.Active = isDone && story.HasReward
            ? Client.Game.MapInfo is CampaignInfo or TaskCampaignInfo
            : IsAtFront && next is { NextData: not null, TakesTime: false } && (isDone || !IsNextLevel(next));
        if (!Node.Active) return;
        TaskName.Text = story.mTaskData!.Name;
        Aim.Text = isDone ? "做完了，回城领赏" : next!.Description;
    }

    // Who wins old levels again is after something else, and so is who fights elites without having been sent there.
    static bool IsAtFront => Client.Game.MapInfo switch
    {
        CampaignInfo { IsElite: true } => IsSentToElites,
        CampaignInfo level => level is { Data.CampaignType: CampaignType.Normal, NextCampaign.ClearRank: 0 },
        TaskCampaignInfo => true,
        _ => false,
    };

    // Such a task pays nothing, so the next one may have begun with the victory.
    static bool IsSentToElites => Client.MainTask.GetAllTaskData().Exists(static task =>
        task.GoalType == "PlayElite" && Client.MainTask.CurTaskInfo.mTaskData is { } now && (now == task || now == task.NextData));

    // Another button leads there.
    static bool IsNextLevel(MainTaskData task) => task.IsCampaignTask && Client.Game.MapInfo is CampaignInfo won
        && Client.Campaign[int.Parse(task.GoalParam)]?.Data.Chapter == won.Data.Chapter;
}
