using System.Text;

namespace GameClient;

/// <summary>What the game knows of a player: the own profile, and those of others.</summary>
public partial class PlayerInfo
{
    const int FirstLead = 8001;

    // Tells "no picture" from a picture that the game data don't know, which has the number 0.
    static readonly SpriteData none = new() { ID = -1 };

    public string PlayerID { get; set; } = "";

    /// <summary>The hero that stands for the player.</summary>
    public HeroData? Role { get; set; }

    public CommonIcon Avatar { get; set; } = new() { Content = none, Frame = none };
    public string Nickname { get; set; } = "";
    public PlayerLevel Level { get; set; } = new(1, 0);
    public VIPLevel VIPLevel { get; set; } = new(0, 0);
    public GuildInfo? Guild { get; set; }

    /// <summary>When the account was made, in the server's time.</summary>
    public long CreateAt { get; set; }

    /// <summary>The achievements whose name and frame are worn, -1 for none.</summary>
    public int AchieveNameID { get; set; } = -1;
    public int AchieveFrameID { get; set; } = -1;

    /// <summary>As the server gives it.</summary>
    public int TotalBattlePower { get; set; }

    public int ImmortalHonour { get; set; }
    public int CashConsume { get; set; }

    /// <summary>Whether the server plays for them.</summary>
    public bool isRobot { get; set; }
    public bool isOnline { get; set; }

    /// <summary>The own pet that follows the player, 0 for none; others bring the pet itself.</summary>
    public int petId { get; set; }
    public int petIndex { get; set; }
    public PetInfo? followPet { get; set; }

    public MountInfo? FollowMount { get; set; }

    /// <summary>The item of the worn title, 0 for none.</summary>
    public int TitleID { get; set; }

    public ArtifactInfo? Artifact { get; set; }

    /// <summary>The pictures' numbers, -1 for none.</summary>
    public int AvatarID { get => Avatar.Content.ID; set => Avatar.Content = Client.Icon[value]; }
    public int FrameID { get => Avatar.Frame.ID; set => Avatar.Frame = Client.Icon[value]; }

    /// <summary>The hero as whom the player is seen; the first lead for who has none yet.</summary>
    public HeroData Figure => Client.Hero[AvatarID] ?? Role ?? Client.Hero[FirstLead]!;

    public SpriteData? Title => TitleID == 0 ? null : Client.Item[TitleID]?.Icon.Content;
    public string TitleName => TitleID == 0 ? "" : Client.Item[TitleID]?.Name ?? "";
    public AdvancedLevelRankData? AdvancedRank => Client.Player.GetRankByLevel(Level.advancedLevel);
    public PetInfo? FollowPet { get => petId == 0 ? followPet : Client.Pet.GetPetInfo(petId, petIndex); set => followPet = value; }

    /// <summary>How far heroes can get.</summary>
    public int MaxHeroLevel => Math.Max(10, Level);

    public string ServerName => ServerOf(PlayerID);

    public bool IsMe => PlayerID == Client.Me.PlayerID;
    public bool IsMyFriend => Client.Friend[PlayerID] is not null;
    public bool IsInBlackList => Client.Friend.IsInBlackList(PlayerID);

    /// <summary>
    /// Whence a player or guild comes: "s3_20417" from "s3", in zone 5 from "s3_5区"; a plain number from the server on which the player is.
    /// </summary>
    public static string ServerOf(string id, int? zone = null) => id.Split('_') switch
    {
        [var server, _, ..] => zone is null ? server : $"{server}_{zone}区",
        _ => Client.Network.NowServer?.Name ?? "",
    };

    public void ChangeFollowPet(PetInfo? pet)
    {
        petId = pet?.Data.ID ?? 0;
        petIndex = pet?.Index ?? 0;
    }

    /// <summary>The nickname, or a made-up one for guests.</summary>
    public string GetNickName() => NameOf(Nickname, PlayerID);

    /// <summary>Who has chosen no name yet goes by their number.</summary>
    public static string NameOf(string nickname, string playerID) => nickname.Length > 0 ? nickname : "游客@" + playerID;

    /// <summary>The lines above the player's head: marks of the server, guild, achievement and name.</summary>
    public string GetHeadName()
    {
        var text = new StringBuilder();
        // "...|player|mark|player|mark"
        string[] tag = Client.Network.NowServer?.Tag.Split('|') ?? [];
        for (int i = 1; i + 1 < tag.Length; i += 2) if (tag[i] == PlayerID) text.Append(tag[i + 1]).Append('\n');
        if (Guild is not null)
        {
            string name = Label.Escape(Guild.Name), duty = Guild.GetDutyName(PlayerID);
            text.Append(IsMe ? $"<color=#00FF00><<{name}></color> <color=#00FF00>{duty}</color>\n" : $"<<{name}>\n{duty}");
        }
        if (Client.Achieve.AchieveInfo.GetAchieve(AchieveNameID) is { } honor) text.Append($"<color=orange>{honor.Name}</color> ");
        return text.Append(Label.Escape(GetNickName())).ToString();
    }

    public int GetArtifactID() => Artifact?.Data.ID ?? 0;

    /// <summary>Writes the own advanced level to the log.</summary>
    public void PrintAdvancedLevel()
    {
        if (IsMe) Log.Info($"飞升等级: {Level.advancedLevel}:{Level.advancedExp}");
    }
}
