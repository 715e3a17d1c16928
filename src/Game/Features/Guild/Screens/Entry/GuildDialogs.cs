namespace GameUI;

/// <summary>The gate before which those stand who have no guild: pages to choose one, to look for one and to found one.</summary>
public sealed class GuildDialogs : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_GuildEnterBoard, [MenuBackground, "UI/Dialog/Guild/GuildEnterBoard"]) { SortIndex = 0 };

    public Label txtTitle = null!, txtWords = null!;
    public TabBar tabs = null!;

    /// <summary>In the order of the tabs, and what the keeper says to each.</summary>
    public Node[] pages = [];
    public string[] words = [];

    public static void Show() => UI.Dialog.ShowUI<GuildDialogs>(ThisInfo);

    public override void SetData()
    {
        txtTitle.Text = GuildToasts.Guild;
        ShowPage(tabs.Current);
    }

    public override void Renew() => LetIn();

    public void ShowPage(int index)
    {
        tabs.Current = index;
        txtWords.Text = words[index];
        foreach (var (place, page) in pages.Index()) page.Active = place == index;
        pages[index].Get<GuildEnterBoard>()?.UpdateGuildList();
    }

    protected override void OnCreate() => this.Hear(LetIn, EventEnum.Guild_OnAccept);
    protected override void OnEnable() => Client.EventMgr.SendEvent(EventEnum.Task_JoinCreateGuild, []);

    // Whatever the player has opened over the gate comes first.
    void LetIn()
    {
        if (State == StateEnum.Show && Client.Me.Guild is not null) GuildBoard.ShowInPlaceOf(this);
    }
}

/// <summary>A page with guilds to join.</summary>
public abstract class GuildListPage : Component
{
    List<GuildInfo> shown = [];

    public LoopListContent list = null!;
    public Node goEmpty = null!;

    public void SetItemListInfo(List<GuildInfo> guilds)
    {
        shown = guilds;
        goEmpty.Active = guilds.Count == 0;
        list.setData(guilds);
    }

    protected override void OnCreate() => this.Hear<GuildRefused>(OnRefuse);
    protected override void OnDisable() => list.ClearData();

    protected void OnFound(GuildOperationState state, List<GuildInfo>? guilds)
    {
        if (IsWorking && GuildCallBackMsg.Passes(state)) SetItemListInfo(guilds!);
    }

    // It can be asked again.
    void OnRefuse(GuildRefused refused)
    {
        if (shown.Find(guild => guild.ID == $"{refused.Guild}") is not { } guild) return;
        guild.AlreadyRequestJoin = false;
        list.RefreshItemData();
    }
}

public sealed class GuildEnterBoard : GuildListPage
{
    public void UpdateGuildList() => Client.Guild.FindGuildList(OnFound);
}

public sealed class GuildSearchBoard : GuildListPage
{
    public TextField labInput = null!;

    public void SearchGuild()
    {
        if (labInput.Text.Trim() is { Length: > 0 } guildID) Client.Guild.FindGuild(guildID, OnFound);
        else TextTip.Show("请输入搜索条件");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        goEmpty.Active = true;
    }
}
