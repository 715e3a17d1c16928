using System.Numerics;
using Game.Tests.Scene;

namespace Game.Tests.Ways;

/// <summary>
/// Presses whatever promises to lead somewhere, each time from the same screen. Notes what led nowhere, to another screen than it says, or
/// had no way back.
/// </summary>
sealed class Walker : IDisposable
{
    // What opens instead for somebody without a guild, an artifact, an elite level or three stars.
    static readonly Dictionary<string, string> standIns = new()
    {
        ["GuildBoard"] = "GuildDialogs", ["GuildTaskDialog"] = "GuildDialogs", ["GuildAcrossBoard"] = "GuildDialogs",
        ["ArtifactBoard"] = "GetPlaceDialog", ["AdventureLevelBoard"] = "AdventureWorldBoard",
        ["GameLevelInfoDialog"] = "AdventureWorldBoard",
        ["TrialsWeaponBoard"] = "TrialsLevelDialog", // its only chapter
        ["DailyTaskDialog"] = "SignInDialog", // the story waits for the day to be signed
    };

    readonly SignedInStage stage;
    readonly Action begin;
    readonly Vector3? place = MainMenuGameCamera.Ins?.Target?.Position;
    readonly HashSet<string> known = [], refused = [];
    readonly SortedDictionary<string, int> tally = [];
    readonly List<string> faults = [], mistakes = [];
    string from = "";

    /// <param name="begin">Opens the screen from which the ways lead, over the main screen.</param>
    public Walker(SignedInStage stage, Action begin)
    {
        (this.stage, this.begin) = (stage, begin);
        Log.Written += Hear;
    }

    /// <summary>What has gone wrong, a line for each way.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>The screens that were promised and came.</summary>
    public SortedSet<string> Opened { get; } = new(StringComparer.Ordinal);

    /// <summary>How many ways of each kind were pressed.</summary>
    public string Tally => string.Join(", ", tally.Select(static kind => $"{kind.Value} {kind.Key}"));

    /// <summary>Follows a way, unless one that does the same was followed before.</summary>
    /// <param name="screen">The screen that it promises; empty if it may be any, or a walk through the city.</param>
    /// <param name="state">What else makes a difference.</param>
    public void Follow(string kind, string name, string screen, string state, Action press)
    {
        if (!known.Add($"{screen} {state}")) return;
        tally[kind] = tally.GetValueOrDefault(kind) + 1;
        ComeBack();
        mistakes.Clear();
        string? fault;
        try
        {
            press();
            Settle();
            fault = mistakes.FirstOrDefault() ?? FindFault(screen);
        }
        catch (Exception thrown) { fault = $"{thrown}"; }
        if (fault is not null) faults.Add($"{kind}, {name} at level {Client.Me.Level.Level}: {fault}");
        else if (IsTold) refused.Add($"{screen} {state}");
    }

    /// <summary>What was refused may be open to the player by now.</summary>
    public void TryRefusedAgain()
    {
        known.ExceptWith(refused);
        refused.Clear();
    }

    /// <summary>Lets a request and what follows from it pass.</summary>
    public void Rest() => stage.Run(0.05f);

    public void Dispose() => Log.Written -= Hear;

    static string Here => $"{UI.Dialog.CurrentStack}";
    static bool IsTold => UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text) is { Node.Active: true };
    static bool IsWalking =>
        Client.Scene.TargetNPCId != ModScene.DefaultNpcId || UI.Tip.GetBaseUI(UIType.Tip_MainTaskCollection) is { Node.Active: true };

    string? FindFault(string screen)
    {
        if (IsWalking) return MainUI.IsBare ? null : $"the player walks unseen behind {Here}";
        if (UI.Help.CurrentHelp != UIType.None || UI.Dialog.CurrentDialog == UIType.Dialog_NpcChart) return null; // a talk
        if (Here == from) return IsTold || IsOpen(screen) ? null : "nothing happens";
        if (screen != "" && !IsOpen(screen) && !IsOpen(standIns.GetValueOrDefault(screen, "")))
            return $"it leads to {Here} instead of {screen}";
        Opened.Add(screen);
        stage.Escape();
        Settle();
        return Here == from ? null : $"the way back ends at {Here} instead of {from}";
    }

    static bool IsOpen(string screen) =>
        Screens.All.FirstOrDefault(one => one.Class.Name == screen) is { } wanted
        && UI.Dialog.CurrentStack.GetTypeList().Contains(wanted.Info.Type);

    void ComeBack()
    {
        UI.Tip.CloseUI();
        if (UI.Help.CurrentHelp != UIType.None) UI.Help.CloseUI();
        Client.Scene.StopMoving();
        if (place is { } start) Town.Avatar.characterControl.agent.Warp(start);
        if (Here == from) return;
        UI.Dialog.UIBackTo();
        begin();
        Settle();
        from = Here;
    }

    /// <summary>Stays until whatever opens is there.</summary>
    void Settle()
    {
        stage.Run(0.15f);
        stage.Until(static () => UI.Load.CurrentLoad == UIType.None, "the next screen");
    }

    void Hear(LogLevel level, string line)
    {
        if (level != LogLevel.Info) mistakes.Add(line);
    }
}
