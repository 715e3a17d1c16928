namespace GameClient;

/// <summary>What a player shows to others.</summary>
public partial class PlayerInfo
{
    public string PlayerID { get; set; } = "";
    public string Nickname { get; set; } = "";
    public LevelModel Level { get; set; } = new();
    public LevelModel VIPLevel { get; set; } = new();
    public CommonIcon Avatar { get; set; } = new();
    public SpriteData? Title { get; set; }
    public int FrameID { get; set; } = -1;
    public int AchieveFrameID { get; set; } = -1;
    public ArtifactInfo? Artifact { get; set; }
    public GuildInfo? Guild { get; set; }
    public bool IsMe => this is MeInfo;

    /// <summary>The nickname, or a made-up one for guests.</summary>
    public string GetNickName() => Nickname.Length > 0 ? Nickname : "游客@" + PlayerID;
}

/// <summary>The player's own state.</summary>
public sealed partial class MeInfo : PlayerInfo
{
    public long CreateAt { get; set; }
    public ItemAmount Gem { get; set; } = new();

    /// <summary>The heroes that the player owns.</summary>
    public IEnumerable<HeroInfo> GetHeroEnumerator() => throw new NotImplementedException();

    public int GetTotalBattlePower() => throw new NotImplementedException();
}
