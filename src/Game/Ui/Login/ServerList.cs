namespace GameUI;

/// <summary>The choice of a server: sections of ten, the newest first, and the servers of one of them.</summary>
public sealed class ServerList : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_SelectServer, ["UI/Load/HomePage", "UI/Load/SelectServer"]);

    /// <summary>The latest list.</summary>
    public static ServerList instance { get; private set; } = null!;

    public LoopListContent lopSections { get; set; } = null!;
    public LoopListContent lopServers { get; set; } = null!;
    public ServerItem lastServer { get; set; } = null!;
    public Node listPos { get; set; } = null!;
    public Node noServer { get; set; } = null!;

    /// <summary>Limits the list to sections in which the player has a character.</summary>
    public Toggle togAccessable { get; set; } = null!;

    /// <summary>How many servers make a section.</summary>
    public int ShowCount { get; set; } = 10;

    /// <summary>The section whose servers are shown.</summary>
    [NotASetting] public List<ServerInfo> nowSection { get; private set; } = [];

    /// <summary>Asks for the servers and then shows them.</summary>
    public static void Show() => Client.Network.QueryServer(static isDone => { if (isDone) UI.Load.ShowUI<ServerList>(info); });

    public override void SetData()
    {
        base.SetData();
        SetLastServer();
        togAccessable.On = false;
        SetSectionData(false);
    }

    public void SetLastServer() => lastServer.SetServerItemData(Client.Network.LastServer);

    /// <summary>Shows the sections, or only those in which the player has a character.</summary>
    public void SetSectionData(bool onlyShowAccessable)
    {
        var sections = Client.Network.ServerList.Chunk(ShowCount).Select(static servers => servers.ToList()).ToList();
        var last = sections.LastOrDefault();
        if (onlyShowAccessable) sections.RemoveAll(static section => !section.Exists(static server => server.MeInfo is not null));
        listPos.Active = sections.Count > 0;
        noServer.Active = sections.Count == 0;
        if (sections.Count == 0) return;
        if (sections[^1] == last) SetServerListData(last);
        sections.Reverse();
        lopSections.setData(sections);
    }

    public void SetServerListData(List<ServerInfo> servers)
    {
        nowSection = servers;
        lopServers.setData(servers);
    }

    public void OnShowAccessableToggleChanged(bool toggled) => SetSectionData(toggled);
    public void ShowEnterServer() => EnterServer.Show();

    protected override void OnCreate() => instance = this;
}

/// <summary>An entry of the list of sections.</summary>
public sealed class ServerSectionItem : BaseLoopListItem
{
    List<ServerInfo>? data;

    public Label labSectionName { get; set; } = null!;
    public Node selected { get; set; } = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        if (data == this.data) return;
        this.data = (List<ServerInfo>)data;
        if (this.data.Count > 0) labSectionName.Text = $"{this.data[0].Index + 1:000}--{this.data[^1].Index + 1:000}区";
    }

    public void Choose()
    {
        if (data is not null && data != ServerList.instance.nowSection) ServerList.instance.SetServerListData(data);
    }

    protected override void OnFrame() => selected.Active = data is not null && data == ServerList.instance.nowSection;
}
