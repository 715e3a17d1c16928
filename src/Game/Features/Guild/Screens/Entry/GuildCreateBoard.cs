/*
 * Holds the form for founding a guild and the dialog that picks its emblem. The form resets itself
 * whenever it is enabled, checks the input and the player's state, and calls ModGuild.CreateGuild
 * once the price is confirmed. For the emblem it hands the dialog its current number and
 * SetGuildIcon as callback; a click on a GuildIconItem goes up to the dialog, which calls back and
 * closes.
 */
namespace GameUI;

/// <summary>The form for founding a guild.</summary>
public sealed class GuildCreateBoard : Component
{
    int iconID;

    public TextField inputName = null!, inputNotice = null!;
    public Picture sprIcon = null!;
    public Label labCost = null!, labDescription = null!;
    public Button found = null!;

    static string Guild => GuildToasts.Guild;
    /// <summary>
    /// GetCreateGuildState gives the first failure only, and the level comes before the gems. Too
    /// few gems therefore don't grey the button; they are told on the click.
    /// </summary>
    static bool IsTooYoung => Client.Guild.GetCreateGuildState() == GuildOperationState.RequireLevel;

    public void IniData()
    {
        inputName.Limit = GuildInfo.LongestName;
        inputNotice.Limit = GuildInfo.LongestNotice;
        // Every enabling puts the default emblem back, while the texts are left alone here.
        SetGuildIcon(Client.Guild.DefaultIconID);
        labCost.Text = $"{Client.Guild.CreateGuildGemCost}";
        found.SetGrey(IsTooYoung);
        labDescription.Text = $"（创建{Guild}需要玩家等级达到{Client.Guild.CreateGuildRequireLevel}级）";
    }

    /// <summary>
    /// Sets the number that is sent on founding and the picture in one step, so that the two can't
    /// differ.
    /// </summary>
    public void SetGuildIcon(int id) => sprIcon.Show(Client.Icon[iconID = id]);

    public void ChangeIconButton() => GuildIconDialog.ChooseEmblem(iconID, SetGuildIcon);

    public void CreateGuildButton()
    {
        if (IsTooYoung)
        {
            GuildCallBackMsg.ShowCallBack(GuildOperationState.RequireLevel); // before they write anything
            return;
        }
        string notice = inputNotice.Text;
        if (GuildNaming.In(inputName) is not { } name || !Writing.IsDecent(notice, "公告")) return;
        // Now the other reasons count too, a guild joined meanwhile or missing gems. CreateGuild
        // checks once more on confirmation, since the state can change while the question is open.
        if (!GuildCallBackMsg.Passes(Client.Guild.GetCreateGuildState())) return;
        var screen = Node.GetAbove<DialogUI>()!;
        var onDone = GuildCallBackMsg.Then($"{Guild}创建成功", () => GuildBoard.ShowInPlaceOf(screen));
        NoticeTip.Show(NoticeTipData.Price($"{Guild}创建后，你将自动成为帮主。是否确认创建{Guild}？",
            () => Client.Guild.CreateGuild(name, iconID, notice, onDone), "创建"));
    }

    protected override void OnEnable() => IniData();
}

/// <summary>Lets the player choose one of many pictures.</summary>
public sealed class GuildIconDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildIcon, [BackGround, "UI/Dialog/Guild/GuildIconDialog"]);

    Action<int>? onSelected;

    public LoopListContent list = null!;
    public Label txtTitle = null!;

    [NotASetting] public int SelectedID { get; private set; }

    public static void ChooseEmblem(int selectedID, Action<int> onSelected) =>
        Show(Client.Guild.GetAvailableIcons(), selectedID, onSelected, "帮会图标");

    public static void Show(List<SpriteData> icons, int selectedID, Action<int> onSelected, string title) =>
        UI.Dialog.ShowUI<GuildIconDialog>(ThisInfo, dialog =>
        {
            // Has to be set before the list is filled, because the items compare themselves with
            // it in RefreshData.
            dialog.SelectedID = selectedID;
            dialog.onSelected = onSelected;
            dialog.txtTitle.Text = title;
            dialog.list.setData(icons);
            dialog.list.KeepInSight(icons.Find(icon => icon.ID == selectedID));
        });

    public void OnSelected(SpriteData icon)
    {
        // An invalid picture can't be chosen, and the dialog stays open.
        if (!icon.IsValid) return;
        onSelected?.Invoke(icon.ID);
        CloseScreen();
    }
}

public sealed class GuildIconItem : ListItem<SpriteData>
{
    public Picture sprIcon = null!;
    public Node goSelected = null!;

    GuildIconDialog Dialog => Node.GetAbove<GuildIconDialog>()!;

    public override void RefreshData()
    {
        sprIcon.Show(Info);
        sprIcon.Grey = !Info.IsValid;
        goSelected.Active = Info.ID == Dialog.SelectedID;
    }

    public void Choose() => Dialog.OnSelected(Info);
}
