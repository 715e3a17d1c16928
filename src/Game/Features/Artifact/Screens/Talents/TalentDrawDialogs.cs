namespace GameUI;

/// <summary>Asks when automatic drawing is to stop.</summary>
public sealed class SelectTalentQualityDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_SelectTalentQuality, [BackGround, "UI/Dialog/Character/SelectTalentQualityDialog"]);

    Action<int, int>? onStart;

    public QualityItem[] qualityItems = [];

    /// <param name="num">How many talents are drawn.</param>
    /// <param name="onStart">Hears how many are to reach which quality; 0 without a choice.</param>
    public static void Show(int num, Action<int, int> onStart) => UI.Dialog.ShowUI<SelectTalentQualityDialog>(ThisInfo, dialog =>
    {
        dialog.onStart = onStart;
        foreach (var item in dialog.qualityItems)
        {
            item.SetShown(item.ratingCount <= num);
            item.toggle.On = false;
        }
    });

    public void OnClickStartRefresh()
    {
        var chosen = Array.Find(qualityItems, static item => item.toggle.On);
        CloseScreen();
        onStart?.Invoke(chosen?.ratingCount ?? 0, chosen?.rating ?? 0);
    }
}

/// <summary>A condition: so many talents of this quality or better.</summary>
public sealed class QualityItem : Component
{
    public int rating, ratingCount;
    public Toggle toggle = null!;
}

/// <summary>Buys an earlier draw back; it still has to be saved.</summary>
public sealed class TalentRecycleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TalentRecycleDialog, [BackGround, "UI/Dialog/Character/TalentRecycleDialog"]);

    int cacheIndex;

    public ArtifactTalentList recycleShowItems = null!;
    public CostRow recycleCost = null!;
    public Button confirm = null!;
    public ArtifactShowRotate model = null!;

    static ArtifactInfo Artifact => ArtifactBoard.Shown;

    public static void Show(int cacheIndex) => UI.Dialog.ShowUI<TalentRecycleDialog>(ThisInfo, dialog => dialog.cacheIndex = cacheIndex);

    public override void SetData()
    {
        recycleShowItems.Show(Artifact, Artifact.GetSkillByIndex(cacheIndex) ?? []);
        model.Show(Artifact.Data);
        recycleCost.SetData(Client.Item.Gold, Artifact.RecycleCost);
        confirm.SetGrey(Client.Me.Gold.Amount < Artifact.RecycleCost);
    }

    public override void Renew() => SetData();

    public void OnClickOk()
    {
        if (Client.Me.Gold.Amount < Artifact.RecycleCost) TextTip.Show("没有足够的金币");
        else Artifact.SubSkill(cacheIndex, isDone => { if (isDone && !IsDestroyed) CloseScreen(); });
    }
}
