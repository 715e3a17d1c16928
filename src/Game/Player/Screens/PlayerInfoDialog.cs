/*
 * Shows the player's profile and opens the other account screens from it. SetData decides whether
 * feedback and user center are offered and then fills in the figures; Renew repeats only the
 * figures. The two explaining methods build their rules from the tables in Client.Player, so the
 * text follows the data, and hand them to PlayerInfoHelpDialog, which displays the title and text
 * it is given.
 */
using System.Text;

namespace GameUI;

/// <summary>The player's own profile, and the ways to all that belongs to the account.</summary>
public sealed class PlayerInfoDialog : DialogUI
{
    const string None = "无";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Player_Info, [BackGround, "UI/Dialog/Player/PlayerInfoDialog"]);

    public CommonPlayerIcon playerIcon = null!;
    public CommonRedPoint DecorateRedPoint = null!;
    public CharacterRotate figure = null!;
    public Label labLevel = null!, labID = null!, worldLevel = null!, expAdd = null!, labGuildName = null!, labGuildLevel = null!;
    public Label labExtremCard = null!, labMonthCard = null!, txtStaminaCard = null!;
    public Label labPower = null!, advancedLevel = null!, txtAdvancedLevelExp = null!;
    public ProgressBar advancedProgress = null!;
    public AdvancedRankIcon rank = null!;
    public Node goCards = null!, goUserCenter = null!, goFeedBack = null!;

    public static void Show() => UI.Dialog.ShowUI<PlayerInfoDialog>(ThisInfo);

    public override void SetData()
    {
        goFeedBack.Active = IsOffered(Client.System.GetFeedBackFunc(), "HideFeedBack");
        goUserCenter.Active = IsOffered(Client.System.GetUserCenterFunc(), "HideUserCenter");
        SetPlayerInfo();
    }

    public override void Renew() => SetPlayerInfo();

    public void ShowChangeAvater() => HeadIconDialog.Show("头像饰品");
    public void ShowChangeName() => ChangeNameDialog.Show();
    public void ShowAchieve() => AchieveTaskDialog.Show();
    public void ShowInviteCode() => InviteCodeDialog.Show();
    public void ShowUserCenter() => Client.Login.OpenUserCenter();
    public void ShowSettings() => SettingsDialog.Show();
    public void ShowFeedBack() => UserFeedback.OpenPage();
    public void Logout() => NoticeTip.Show(new("是否确定注销登录？", Client.Login.Logout) { IsFocusNo = true });

    public void ShowGuild() => GuildBoard.Show();

    public void Quit()
    {
        // The profile closes first, so the question about quitting comes from the main screen.
        // Without a main screen only the closing happens.
        CloseScreen();
        MainUI.instance?.ShowQuit();
    }

    public void OnClickHelpButton()
    {
        var rules = new StringBuilder();
        // Counts on past the loop: two ranges take 1 and 2, and the closing rule becomes 3.
        int number = 1;
        foreach (var (from, to, percent) in Client.Player.WorldLevelExpUp)
            rules.Append($"{number++}.当玩家等级低于世界等级{from}~{to}级时,将获得{percent}%经验加成。\n");
        // The text says "below", hence the 1 added: if 4 is the last level without a bonus, it
        // reads "below level 5", which includes 4.
        rules.Append($"{number}.当玩家等级低于{Client.Player.LastLevelWithoutBonus + 1}级时不会获得世界等级加成。");
        PlayerInfoHelpDialog.Show("经验加成规则", rules.ToString());
    }

    public void ExplainAdvancedLevel()
    {
        var rules = new StringBuilder("玩家等级到顶以后，多出来的经验都算进飞升等级，没有尽头。\n");
        foreach (var (every, gift) in Client.Player.AdvancedGifts)
            rules.Append($"每升{every}级，得{gift.Data.Name}{gift.Amount:#,0}。\n");
        // The first key of RankDic serves as the number of levels per star, so the order of its
        // entries matters and an empty one would throw. The five stars per sign are fixed in the
        // text.
        rules.Append($"每升{Client.Player.RankDic.Keys.First()}级添一颗星，五颗星之后换一枚新的印记。");
        PlayerInfoHelpDialog.Show("飞升", rules.ToString());
    }

    /// <summary>
    /// A missing or locked function is not offered. The configured value must be exactly "false" to
    /// keep the button; "False" would hide it, while a missing entry falls back to "false" and
    /// shows it.
    /// </summary>
    static bool IsOffered(SystemFunc? func, string hiddenBy) =>
        func is { Unlocked: true } && Client.Config.GetValue(hiddenBy, "false") == "false";

    /// <summary>
    /// Being forever is tested first, so the days don't matter then. Otherwise 0 or fewer days read
    /// as none, and 1 as "1天".
    /// </summary>
    static string DaysOf(SpecialCard card) => card.IsForever ? "长久有效" : card.RemainDays < 1 ? None : $"{card.RemainDays}天";

    void SetPlayerInfo()
    {
        var me = Client.Me;
        DecorateRedPoint.SetData(Client.Player.NotifyMark);
        playerIcon.SetData(me);
        figure.ShowSingleHero(me.Figure);
        labLevel.Text = me.Level.ToString();
        labID.Text = me.PlayerID;
        labPower.Text = $"{me.GetTotalBattlePower():#,0}";
        // Labels understand markup in their text, so a guild's name goes through Escape to be
        // shown as it is written.
        labGuildName.Text = me.Guild is null ? None : Label.Escape(me.Guild.Name);
        labGuildLevel.Text = me.Guild?.Level.ToString() ?? None;
        goCards.Active = Client.FuncMgr.GetFunc("MonthCard") is { Unlocked: true };
        labExtremCard.Text = DaysOf(me.ExtremeCard);
        labMonthCard.Text = DaysOf(me.MonthCard);
        txtStaminaCard.Text = DaysOf(me.StaminaCard);
        SetWorldLevel(Client.Player.WorldLevel, Client.Player.ExpBonus);
        SetAdvancedLevel(me.Level);
    }

    void SetWorldLevel(int level, int bonus)
    {
        // World level 0 stands for having none, and a bonus of 0 leaves its label empty.
        worldLevel.Text = level == 0 ? None : level.ToString();
        expAdd.Text = bonus == 0 ? "" : $"经验+ {bonus}%";
    }

    void SetAdvancedLevel(PlayerLevel level)
    {
        advancedLevel.Write(level.advancedLevel);
        // Counts within the level, not in total: if it runs from 1000 to 1500 and the player has
        // 1200, this reads 200/500 and the bar stands at 0.4.
        txtAdvancedLevelExp.Text = $"{level.NowAdvancedExp}/{level.NowAdvancedMaxExp}";
        advancedProgress.Value = level.AdvancedProgress;
        rank.SetData(Client.Me.AdvancedRank);
    }
}

/// <summary>Explains something in a few lines.</summary>
public sealed class PlayerInfoHelpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PlayerInfoHelp, [BackGround, "UI/Dialog/Player/PlayerInfoHelpDialog"]);

    public Label TxtTitle = null!, Txt = null!;

    public static void Show(string titleString, string textString) =>
        UI.Dialog.ShowUI<PlayerInfoHelpDialog>(ThisInfo, dialog =>
        {
            // The texts arrive through this callback, as the dialog has no data of its own to
            // read.
            dialog.TxtTitle.Text = titleString;
            dialog.Txt.Text = textString;
        });
}
