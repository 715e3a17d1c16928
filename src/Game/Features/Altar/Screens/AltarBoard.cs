using Game;

namespace GameUI;

/// <summary>The altars by their places on the board.</summary>
public enum AltarType { None = -1, YingShi, HuanShi, ShanHai }

/// <summary>The three altars, one at a time.</summary>
public sealed class AltarBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_AltarBoard, [MenuBackground, "UI/Dialog/Altar/AltarBoard"])
        { SortIndex = 0, IsOnCloseClear = true, IsChangeStack = true };

    public AltarType originType;
    public AltarItem[] altars = [];
    public AltarSelection[] selections = [];

    AltarType? asked;

    public static AltarBoard? instance => UI.Dialog.GetBaseUI<AltarBoard>(ThisInfo.Type);

    [NotASetting] public AltarType ShowAltarType { get; private set; }

    public static void Show() => Show((AltarType?)null);

    /// <summary>Shows the altar that gives an item, or says when it opens.</summary>
    public static void ShowFor(ItemData item)
    {
        var giver = Client.Altar.GetGiver(item);
        if (FeatureDoor.IsOpen(giver?.GetFunc())) Show((AltarType?)giver?.Data.Index);
    }

    public static void Show(bool isAudio)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        Show();
    }

    public override void SetData() => SetAltarData(asked ?? originType);

    public override void Renew() => SetAltarData(ShowAltarType);

    public void SetAltarData(AltarType type)
    {
        if (!Client.Altar.GetAllAltars().TryGetValue((int)type, out var shown))
        {
            TextTip.Show("暂未开放");
            return;
        }
        ShowAltarType = type;
        for (int place = 0; place < altars.Length; place++) altars[place].SetShown(place == (int)type);
        altars[(int)type].SetData(shown);
        foreach (var selection in selections) selection.Refresh(type);
    }

    // It opens whatever the server says, which only tells what is shown off.
    static void Show(AltarType? asked)
    {
        if (!FeatureDoor.IsOpen(Client.Altar.GetFunc())) return;
        Client.Altar.GetAltarInfo(_ =>
        {
            if (Client.IsInited) UI.Dialog.ShowUI<AltarBoard>(ThisInfo, board => board.asked = asked);
        });
    }
}

/// <summary>Leads to one of the altars; its dot is lit while a call is free there.</summary>
public sealed class AltarSelection : Component
{
    public AltarType Type;
    public Label labName = null!;
    public CommonRedPoint redPoint = null!;
    public Node goChosen = null!;

    public void Choose() => Node.GetAbove<AltarBoard>()!.SetAltarData(Type);

    public void Refresh(AltarType shown)
    {
        var altar = Client.Altar.GetAllAltars()[(int)Type];
        Node.Active = !altar.WaitsForMounts;
        goChosen.Active = shown == Type;
        labName.Text = altar.Data.Name;
        redPoint.SetData(IsWorking ? altar.NotifyMark : null);
    }
}

/// <summary>The altar on the main screen: it leads the player to its keeper.</summary>
public sealed class AltarName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Altar.GetFunc();
    protected override NotifyMark? Notify => Client.Altar.NotifyMark;
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Altar);
}
