/*
 * Checks what a PlayerInfo makes of a JSON profile: its defaults, its copy and the name above the
 * head. xUnit builds a new instance for each case, so each has its own PlayerWorld, whose tables
 * supply the expected defaults. Other players come from PlayerWorld.Read, the player's own data
 * from Client.Me.
 */
namespace Game.Tests.Player;

public sealed class PlayerInfoTests : IDisposable
{
    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AProfileNeedsOnlyNumberNameAndLevel()
    {
        var player = PlayerWorld.Read("""{"ID":"1_8","Nickname":"","Level":12}""");
        Assert.Equal((1, 2, 0, -1, -1, 0, 0), (player.AvatarID, player.FrameID, player.TitleID, player.AchieveNameID, player.AchieveFrameID,
            player.Level.advancedLevel, player.VIPLevel.Level));
        Assert.Equal(("游客@1_8", 12, false), (player.GetNickName(), player.MaxHeroLevel, player.IsMe));
        Assert.Equal(10, Client.Me.MaxHeroLevel);
        // The profile names no Exp, so 1100 comes from the table: the row of level 11 holds 11 *
        // 100, where level 12 begins.
        Assert.Equal("""{"PlayerID":"1_8","AvatarID":1,"Nickname":"","Level":12,"Exp":1100}""", player.ToJsonString());
        Assert.ThrowsAny<JsonException>(() => PlayerWorld.Read("""{"ID":"1_8","Level":12}"""));
    }

    [Fact]
    public void ACopyStaysAsItWas()
    {
        var copy = Client.Me.DumpInfo();
        (Client.Me.AvatarID, Client.Me.Nickname) = (5, "听风");
        // Level is an object of its own, so this change would show in a copy that shared it.
        Client.Me.Level.SetLevel(3);
        Assert.Equal(("1_7", 1, "云启", 2, 150, 60),
            (copy.PlayerID, copy.AvatarID, copy.Nickname, copy.Level.Level, copy.Level.Exp, copy.VIPLevel.PaidGem));
    }

    [Theory]
    [InlineData("A", "贵客\n主持\n云<<b>")]
    [InlineData("B", "管理\n云<<b>")]
    [InlineData("C", "云<<b>")]
    public void TheServerMarksSomePlayers(string id, string expected)
    {
        // After the first part come pairs of ID and mark. A has two pairs and so two lines, C has
        // none.
        Client.Network.NowServer = new() { Tag = "x|A|贵客|B|管理|A|主持" };
        Assert.Equal(expected, PlayerWorld.Read($$"""{"ID":"{{id}}","Nickname":"云<b>","Level":1}""").GetHeadName());
    }

    [Fact]
    public void GuildAndHonorStandAboveTheName()
    {
        const string profile =
            """
            {"ID":"A","Nickname":"云","Level":1,"AchieveNameID":8,
             "Guild":{"ID":"g","Name":"灯社","Members":{"0":{"ID":"A","Nickname":"云","Level":1,"Duty":5,"LoginTime":0}}}}
            """;
        Assert.Equal("<<灯社>\n长老<color=orange>侠名远播</color> 云", PlayerWorld.Read(profile).GetHeadName());
        Client.Me.InitInfo(new JObject { ["Player"] = JObject.Parse(profile) });
        Assert.Equal("<color=#00FF00><<灯社></color> <color=#00FF00>长老</color>\n<color=orange>侠名远播</color> 云", Client.Me.GetHeadName());
    }
}
