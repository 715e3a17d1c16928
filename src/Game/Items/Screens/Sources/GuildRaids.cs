namespace GameUI;

/// <summary>The guild's raids, which are one place: only the one at which it stands can be fought.</summary>
public sealed record GuildRaids(MapInfo Info) : DropLevel(Info, WhyClosed ?? "帮会", Feature.DisplayName, WhyClosed is null, false,
    Client.Campaign.TeamCampaignRemainPlayTimes, Client.Campaign.TeamCampaignPlayLimit)
{
    public override SpriteData? Icon => Feature.Icon;
    protected override bool IsWon => false; // the next may be another

    static SystemFunc Feature => Client.Campaign.GetFunc(CampaignType.Guild)!;
    static string? WhyClosed => Feature.WhyLocked ?? (Client.Me.Guild is null ? "请先加入帮会" : null);

    /// <summary>Opens the map with the raid.</summary>
    public override void Open()
    {
        if (WhyClosed is { } reason) TextTip.Show(reason);
        else AdventureLevelBoard.Show(CampaignType.Guild, false);
    }
}
