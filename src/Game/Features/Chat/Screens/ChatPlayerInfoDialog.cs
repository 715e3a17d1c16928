/*
 * Shows another player's card, with the player and an optional pet passed through a remembered
 * Memory: the static Show fills it before the screen opens, and SetData reads it back to fill the
 * widgets. SetData ends with ShowButtons, which captions the block button by whether the player is
 * blacklisted. That button asks first and then changes the blacklist; its callback closes the card
 * and refreshes the chat board on top, if there is one.
 */
namespace GameUI;

/// <summary>Another player's card: who they are, and the ways to befriend them, talk to them and block them.</summary>
public sealed class ChatPlayerInfoDialog : PlayerCardDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ChatPlayerInfo, [BackGround, "UI/Dialog/Chat/ChatPlayerInfoDialog"]);

    public CommonPlayerIcon icon = null!;
    public CommonPetIcon petIcon = null!;
    public CommonArtifactIcon artifactIcon = null!;
    public CharacterRotate figure = null!;
    public Label labLevel = null!, labPower = null!, labGuildName = null!, labID = null!, txtAchieve = null!;
    public Label labBlackListButton = null!;

    static Memory Shown => UI.Dialog.Remember<Memory>();
    protected override PlayerInfo Player => Shown.Player;

    /// <param name="pet">Shown in the place of their artifact.</param>
    public static void Show(PlayerInfo player, PetInfo? pet = null)
    {
        if (IsOwn(player)) return;
        Shown.Player = player;
        // Assigned even when null, so that no pet of an earlier card can take the artifact's
        // place.
        Shown.Pet = pet;
        UI.Dialog.ShowUI<ChatPlayerInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var player = Player;
        icon.SetData(player);
        figure.ShowSingleHero(player.Figure);
        labID.Text = player.PlayerID;
        labLevel.Text = $"{player.Level.Level}";
        // Groups the thousands and still prints a zero: 1234567 becomes 1,234,567 where the comma
        // is the separator.
        labPower.Text = $"{player.TotalBattlePower:#,0}";
        txtAchieve.Text = Client.Achieve.AchieveInfo.GetAchieve(player.AchieveNameID)?.Name ?? "未获得头衔";
        labGuildName.Text = GuildOf(player);
        // A pet goes before the artifact; with neither, both icons are hidden.
        artifactIcon.SetShown(player.Artifact is not null && Shown.Pet is null);
        artifactIcon.SetData(player.Artifact);
        petIcon.SetShown(Shown.Pet is not null);
        if (Shown.Pet is { } pet) petIcon.SetData(pet);
        ShowButtons();
    }

    public void BlackListButton()
    {
        // Held in a local, so the answer concerns the player asked about, even if Shown has
        // changed meanwhile.
        var player = Player;
        var onDone = Then(OnBlackListChanged);
        if (player.IsInBlackList) NoticeTip.Show(new($"是否取消屏蔽{PlayerName}的信息?", () => Client.Friend.DeleteBlackList(player, onDone)));
        else NoticeTip.Show(new($"是否将{PlayerName}添加到黑名单?", () => Client.Friend.AddBlackList(player, onDone)));
    }

    static string GuildOf(PlayerInfo player)
    {
        if (player.Guild is not { } guild) return $"未加入{GuildToasts.Guild}";
        // A null or empty duty adds no brackets.
        return Label.Escape(guild.Name) + (guild.GetDutyName(player.PlayerID) is { Length: > 0 } duty ? $"（{duty}）" : "");
    }

    protected override void ShowButtons()
    {
        base.ShowButtons();
        labBlackListButton.Text = Player.IsInBlackList ? "解除拉黑" : "拉黑";
    }

    void OnBlackListChanged()
    {
        CloseScreen();
        ChatBoard.OnTop?.RefreshChatInfo();
    }

    sealed class Memory
    {
        public PlayerInfo Player = null!;
        public PetInfo? Pet;
    }
}
