/*
 * Shows the ways of Client.Guide as a scrolling list, with the player's battle power, a random tip
 * for their level and a hero. SetData fills the dialog and gives the list its GuideData, one for
 * each GuideListItem; Renew has only the rows drawn again. A row offers its button or the reason
 * why its feature is locked.
 */
namespace GameUI;

/// <summary>Lists the ways to grow stronger and leads to them.</summary>
public sealed class GuideDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Guide, [BackGround, "UI/Dialog/GuideDialog"]);

    public Label txtTitle = null!, labPower = null!, labTip = null!;
    public LoopListContent scrollContent = null!;
    public CharacterRotate figure = null!;

    /// <summary>The hero who gives the advice.</summary>
    public int adviser;

    public static void Show() => UI.Dialog.ShowUI<GuideDialog>(ThisInfo);

    public override void SetData()
    {
        txtTitle.Text = Client.Guide.GetFunc()!.DisplayName;
        labPower.Text = $"{Client.Me.GetTotalBattlePower():#,0}";
        labTip.Text = Client.Guide.GetTip();
        figure.ShowSingleHero(Client.Hero[adviser]!);
        scrollContent.Refill(Client.Guide.GuideList, UI.Dialog.Remember<Memory>().Place);
    }

    public override void Renew() => scrollContent.RefreshItemData();

    sealed class Memory
    {
        public readonly ListPlace Place = new();
    }
}

/// <summary>A way to grow stronger; while its feature is locked it says what opens it.</summary>
public sealed class GuideListItem : ListItem<GuideData>
{
    public Label labName = null!, labDescribe = null!, labLocked = null!;
    public Picture sprItemIcon = null!;
    public TaskGoToButton goToButton = null!;

    protected override string KnownAs => LayoutParts.TextOf(itemIndex);

    public override void RefreshData()
    {
        sprItemIcon.Show(Info.Icon);
        labName.Text = Info.Name;
        labDescribe.Text = Info.Description;
        // A way without a feature gives null here, just as an open one does, so both show the
        // button.
        string? whyLocked = Info.Func?.WhyLocked;
        labLocked.Text = whyLocked ?? "";
        goToButton.SetShown(whyLocked is null);
        // GotoViewArgs is worked out at each read: "hero" in it becomes the ID of whoever this way
        // raises now.
        goToButton.SetData(Info.GotoViewName, Info.GotoViewArgs, Info.GotoBtnText);
    }
}
