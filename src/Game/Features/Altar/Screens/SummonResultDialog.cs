using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Whether one thing is drawn or ten.</summary>
public enum AltarCallType { Call1, Call10 }

/// <summary>
/// What the dialogs share that reveal a summoning: the altar lights, then the cards come out of it and turn one by one.
/// It goes by frames, so it rests while a new hero is presented over it and goes on afterwards.
/// </summary>
public abstract class SummonResultDialog : DialogUI
{
    const int Columns = 5;
    const float KindleSeconds = 1.1f, HurriedPace = 5;

    readonly List<AltarGoodsItem> goList = [];
    List<RewardItemInfo> results = [];
    float kindling, pace;

    public CharacterStateShow altar = null!;
    public Motion dimming = null!;
    public Node itemPos = null!, iniItemPos = null!, goDown = null!, noClick = null!;
    public Label labButtonName = null!;
    public CallPrice price = null!;

    /// <summary>From one card to the next.</summary>
    public float width = 195, height = 248;

    /// <summary>Whether cards are still to come.</summary>
    public bool isPlaying => noClick.Active;

    public override bool HasTheStage => true;

    /// <summary>For those who have seen it often.</summary>
    public void Hurry() => pace = HurriedPace;

    protected void Reveal(List<RewardItemInfo> drawn)
    {
        FocusManager.Ins.EndPurchase();
        foreach (var card in goList) card.Node.Destroy();
        goList.Clear();
        results = drawn;
        kindling = KindleSeconds;
        pace = 1;
        goDown.Active = false;
        noClick.Active = true;
        dimming.Progress = 0;
        Effect.Show("effects/Kindling", Vector3.Zero, parent: altar.Stage.Node);
        AudioController.Instance?.SetAudio(AudioName.Audio_Open_Trial);
    }

    protected override void OnFrame()
    {
        if (!isPlaying) return;
        float seconds = Time.RealDelta * pace;
        if ((kindling -= seconds) > 0) return;
        if (goList.Count == 0) dimming.PlayForward();
        if (goList is [.., { HasTurned: false } flying]) flying.Advance(seconds);
        else if (goList.Count < results.Count) Deal(goList.Count);
        else
        {
            goDown.Active = true;
            noClick.Active = false;
        }
    }

    void Deal(int index)
    {
        var target = results.Count == 1 ? new Vector2(0, -height / 2)
            : new(width * (index % Columns - Columns / 2), -height * (index / Columns));
        var card = UI.LoadMenuAsSceneObject(itemPos, nameof(ListItemName.AltarGoodsItem))!.Get<AltarGoodsItem>()!;
        card.SetData(results[index], iniItemPos.Rect!.AnchoredPosition, target);
        goList.Add(card);
    }
}

/// <summary>Reveals what an altar has given, and offers to call again.</summary>
public sealed class AltarItemDialog : SummonResultDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_AltarItemDialog, [BackGroundNoClick, "UI/Dialog/Altar/AltarItemDialog"]) { IsOnCloseClear = true };

    AltarInfo info = null!;
    AltarCallType callType;

    public static void Show(AltarInfo altar, AltarCallType type, List<RewardItemInfo> results) =>
        UI.Dialog.ShowUI<AltarItemDialog>(ThisInfo, dialog =>
        {
            dialog.info = altar;
            dialog.callType = type;
            dialog.ShowResults(results);
        });

    /// <summary>Calls for nothing if it can, else for the price; false when the player can't pay.</summary>
    public static bool TryCall(AltarInfo altar, AltarCallType type, Action<List<RewardItemInfo>> onDrawn)
    {
        if (type == AltarCallType.Call10 && altar.CanCall_10) altar.Call_10((isDone, all) => { if (isDone) onDrawn(all!); });
        else if (type == AltarCallType.Call1 && altar.CanFreeCall) altar.FreeCall(OnOne);
        else if (type == AltarCallType.Call1 && altar.CanCall_1) altar.Call_1(OnOne);
        else return false;
        return true;

        void OnOne(bool isDone, RewardItemInfo? result) { if (isDone) onDrawn([result!]); }
    }

    public void CallAgain()
    {
        if (!TryCall(info, callType, ShowResults)) TextTip.Show($"您的{info.Data.Currency.Name}数目不足，无法召唤");
    }

    void ShowResults(List<RewardItemInfo> results)
    {
        if (IsDestroyed) return;
        bool isSingle = callType == AltarCallType.Call1;
        labButtonName.Text = isSingle ? "再开一次" : "再开十次";
        price.SetData(info.Data.Currency, isSingle ? info.Data.Call_1 : info.Data.Call_10, isSingle && info.CanFreeCall);
        Reveal(results);
    }
}
