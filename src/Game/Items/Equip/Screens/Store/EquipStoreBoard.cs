using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The smithy's page of the player's pieces: one is looked at, intensified or broken up, or all of one quality at once.</summary>
public sealed class EquipStoreBoard : Component
{
    public const int NoRating = -1;

    public EquipShelf shelf = null!;
    public EquipSheet EquipStoreDetail = null!;
    public Button explode = null!, strengthen = null!;

    /// <summary>The switches of the qualities, from the lowest; at most one is on.</summary>
    public Toggle[] groupRatings = [];

    /// <summary>The piece that is looked at.</summary>
    [NotASetting] public EquipInfo? Info { get; private set; }

    /// <summary>The quality whose pieces are marked to be broken up.</summary>
    public int SelectRating
    {
        get
        {
            int place = Array.FindIndex(groupRatings, static toggle => toggle.On);
            return place >= 0 ? place + 1 : NoRating;
        }
    }

    public void SetData()
    {
        Info = null;
        shelf.IsMarked = piece => SelectRating == NoRating ? piece == Info : IsInBatch(piece);
        EndBatch();
        shelf.SetEquipListInfo(EquipShelf.AllTypes);
    }

    public void RefershData() => shelf.Refresh();

    public void Choose(EquipInfo piece)
    {
        SetEquipInfo(piece);
        FocusManager.Ins.GoOnTo(strengthen.Node);
    }

    public void SetEquipInfo(EquipInfo? info)
    {
        Info = info;
        EquipStoreDetail.Show(info);
        explode.SetGrey(Client.Equip.GetDefuseFunc() is { Unlocked: false } || info is null);
        strengthen.SetGrey(SelectRating != NoRating || EquipUpgradeDialog.WhyNot(info) is not null);
        shelf.ScrollContent.RefreshItemData();
    }

    public void KeepChoice(List<EquipInfo> before) => SetEquipInfo(shelf.Equips.StayWith(Info, before));

    /// <summary>Goes to the first piece of the chosen quality, for the player to see what is marked.</summary>
    public void SelectByRating()
    {
        if (SelectRating != NoRating && !FeatureDoor.IsOpen(Client.Equip.GetDefuseFunc())) EndBatch();
        int first = shelf.Equips.FindIndex(IsInBatch);
        SetEquipInfo(Info?.Rating == SelectRating || first < 0 ? Info : shelf.Equips[first]);
        if (first >= 0) shelf.ScrollContent.Index = first;
    }

    public void OnStrengthenClick()
    {
        if (SelectRating != NoRating && Client.Equip.GetIntensifyFunc() is not { Unlocked: false }) TextTip.Show("无法批量强化装备");
        else EquipUpgradeDialog.Offer(Info);
    }

    public void OnExplode()
    {
        if (!FeatureDoor.IsOpen(Client.Equip.GetDefuseFunc())) return;
        if (SelectRating != NoRating) OnekeyDefuse(shelf.Equips.FindAll(IsInBatch));
        else if (Info is null) TextTip.Show("请选择需分解的装备");
        else ExplodeDialog.Show(Info);
    }

    bool IsInBatch(EquipInfo piece) => piece.Rating == SelectRating && !piece.IsBind;

    void OnekeyDefuse(List<EquipInfo> pieces)
    {
        int intensified = pieces.Count(static piece => piece.EnhantLevel > 0);
        string loss = intensified > 0 ? $"，其中{intensified}件已经强化" : "";
        if (pieces.Count == 0) TextTip.Show("未选中任何装备");
        else NoticeTip.Show(NoticeTipData.Loss($"将分解所有选中的装备{loss}，是否继续？", () => Client.Equip.Defuse(pieces, Answer)));

        void Answer(bool isDone, List<RewardItemInfo>? rewards)
        {
            if (!isDone) return;
            GetItemDialog.Show("批量分解装备", rewards!);
            if (IsDestroyed) return;
            EndBatch();
            RefershData();
        }
    }

    void EndBatch()
    {
        foreach (var toggle in groupRatings) toggle.On = false;
    }
}
