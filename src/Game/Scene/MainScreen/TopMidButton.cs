using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Folds the rarer entries at the top away. They come back as the player left them, also after a restart. What the guide has brought out
/// goes back by itself. While the avatar finds its own way they are away, as whoever only watches wants to see the city.
/// </summary>
public sealed class TopMidButton : GroupToggle
{
    const string Setting = "MainScreenUnfolded";
    const int SecondsAfterHint = 4;

    int untilAway = SecondsAfterHint;
    bool wasLedAway;

    /// <summary>What lies behind the entries.</summary>
    public Node ground = null!;

    /// <summary>What the player has chosen on this device.</summary>
    public static bool StaysOut { get => CommonUtil.GetDataBool(Setting, false); set => CommonUtil.SetDataBool(Setting, value); }

    /// <summary>Whether the player has them out, and not the guide, who would bring them out again at once.</summary>
    public bool IsOpened => value && StaysOut;

    static bool IsLedAway => Client.Scene.AutoPathing || Client.RingTask.AutoPlay;

    public override void OnClick(Pointer pointer) => Put(!value);

    /// <summary>Does as the player wants it from now on.</summary>
    public void Put(bool isOut) => value = StaysOut = isOut;

    protected override void OnStart() => Every(1, PutAway);

    protected override void OnEnable()
    {
        Restore();
        effectList.Finish();
    }

    protected override void OnFrame()
    {
        if (wasLedAway != IsLedAway) Restore();
        MainMenuGameCamera.Ins?.Covered = value ? 1 - ground.Rect!.OnScreen.Min.Y / World.Get<UiSystem>().WindowSize.Y : 0;
    }

    void Restore()
    {
        wasLedAway = IsLedAway;
        TakeMark(wasLedAway && FocusManager.Ins.CurrentFocusItem?.Node.GetAbove<TopRightMenuEffect>() != null);
        value = StaysOut && !wasLedAway;
    }

    // With keys, from an entry that goes away. On the story's paper, one press too many on the way would lead elsewhere.
    void TakeMark(bool takes)
    {
        var item = Node.GetOrAdd<FocusItem>();
        item.FirstFocus = takes;
        item.IsChosen = takes;
    }

    // A press on an entry has to find it where it was.
    void PutAway()
    {
        if (!value || StaysOut || Signpost.Target != null) untilAway = SecondsAfterHint;
        else if (--untilAway <= 0)
        {
            value = false;
            untilAway = SecondsAfterHint; // the guide may bring them out again at once
        }
    }
}
