/*
 * Edits the guild's emblem, name and terms of entry, and its notice in a second dialog. The option
 * dialog keeps the player's choices in its own fields beside what was offered at the start, and
 * sends them only on saving. Saving fetches the guild again, sends the settings with untouched
 * ones taken from the guild, and lastly asks for a new name if there is one. The arrow buttons
 * only pass their step to the dialog above them.
 */
using static GameUI.GuildCallBackMsg;

namespace GameUI;

/// <summary>The guild's emblem and name, and whom it takes in. Nothing changes until it is saved.</summary>
public sealed class GuildOptionDialog : DialogUI
{
    /// <summary>
    /// Counts the policies for the wrap-around in SetJoinType, which needs their values to run from
    /// 0 without gaps.
    /// </summary>
    static readonly int policies = Enum.GetValues<GuildJoinPolicy>().Length;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildOption, [BackGround, "UI/Dialog/Guild/GuildOptionDialog"]);

    /// <summary>
    /// An empty guild until IniOptionData puts the player's own in its place, so the field is never
    /// null.
    /// </summary>
    GuildInfo guild = new();
    (string Name, int IconID, GuildJoinPolicy JoinPolicy, int JoinLevel) offered;
    /// <summary>
    /// The choice in progress; it is compared with the offered one on saving to tell whether the
    /// player changed it.
    /// </summary>
    GuildJoinPolicy joinPolicy;
    int iconID, joinLevel;

    public Picture sprIcon = null!;
    public Label labJoinPolicy = null!, labRequireLevel = null!, labRenameCost = null!;
    public Button leftRequireLevelBtn = null!, rightRequireLevelBtn = null!;
    public TextField inputName = null!;

    static int LowestLevel => Client.Guild.JoinGuildRequireLevel;

    public static void Show() => UI.Dialog.ShowUI<GuildOptionDialog>(ThisInfo);

    public void IniOptionData()
    {
        guild = Client.Me.Guild ?? guild;
        // Remembers the values as the player first sees them. It has to be taken together with the
        // working fields, or untouched settings would look changed.
        offered = (guild.Name, guild.IconID, guild.JoinPolicy, guild.RequireLevel);
        joinPolicy = guild.JoinPolicy;
        joinLevel = guild.RequireLevel;
        inputName.Limit = GuildInfo.LongestName;
        inputName.Text = guild.Name;
        labRenameCost.Text = $"改名需要{Client.Guild.ChangeNameCost}元宝";
        SetGuildIcon(guild.IconID);
        ShowTerms();
    }

    public void ChangeIconButton() => GuildIconDialog.ChooseEmblem(iconID, SetGuildIcon);
    /// <summary>
    /// Stores the ID and shows its icon in one step, so the picture and the value to be saved can't
    /// part. The icon dialog calls this with the player's choice.
    /// </summary>
    public void SetGuildIcon(int id) => sprIcon.Show(Client.Icon[iconID = id]);

    public void SetJoinType(int step)
    {
        // Adding the count keeps a step back from going below 0. With three policies, -1 from the
        // first gives (0 - 1 + 3) % 3 = 2, the last.
        joinPolicy = (GuildJoinPolicy)(((int)joinPolicy + step + policies) % policies);
        ShowTerms();
    }

    public void SetJoinLevel(int step)
    {
        // Stops at both ends instead of wrapping. The lowest level must not exceed the highest, or
        // Math.Clamp throws.
        joinLevel = Math.Clamp(joinLevel + step, LowestLevel, Client.Player.MaxLevel);
        ShowTerms();
    }

    /// <summary>The settings go first; a new name follows once they are taken.</summary>
    public void SaveGuildSetting()
    {
        // Null means the name won't do and the player has been told, so nothing is sent.
        if (GuildNaming.In(inputName) is not { } name) return;
        int cost = Client.Guild.ChangeNameCost;
        var onSaved = Then("保存设置成功", CloseScreen);
        // Example: the dialog opened with A and another officer has since chosen B. A field that
        // still holds A counts as unchanged, so it neither costs gems nor undoes B.
        bool isOld = name == guild.Name || name == offered.Name; // another officer may have given it a new one meanwhile
        if (isOld) ChangeOptionRequest(onSaved);
        else if (Passes(GuildCheck.NoGem(cost)))
            NoticeTip.Show(NoticeTipData.Price($"是否消耗 {cost} 元宝修改{GuildToasts.Guild}名称？", () => ChangeOptionRequest(state =>
            {
                // A refused setting stops here, before the name is changed.
                if (Passes(state)) guild.ChangeName(name, onSaved);
            })));
    }

    protected override void OnCreate() => IniOptionData();

    // Whatever the player has left as it was stays as another officer may have set it meanwhile.
    void ChangeOptionRequest(Action<GuildOperationState> onDone) => Client.Guild.GetMyGuildInfo(state =>
    {
        // Example: level 30 was offered and another officer has set 40, which guild now holds. If
        // the player left 30 alone, 40 is sent; if they chose 35, 35 is sent.
        if (state != GuildOperationState.OK) onDone(state);
        else guild.ChangeSetting(iconID == offered.IconID ? guild.IconID : iconID,
            joinPolicy == offered.JoinPolicy ? guild.JoinPolicy : joinPolicy,
            joinLevel == offered.JoinLevel ? guild.RequireLevel : joinLevel, OnSaved);

        void OnSaved(GuildOperationState saved)
        {
            if (saved == GuildOperationState.OK) offered = (offered.Name, iconID, joinPolicy, joinLevel); // a new name may yet be refused
            onDone(saved);
        }
    });

    /// <summary>
    /// Must follow each change of policy or level, as the labels and grey arrows are drawn from the
    /// fields only here.
    /// </summary>
    void ShowTerms()
    {
        labJoinPolicy.Text = GetGuildJoinPolicy(joinPolicy);
        labRequireLevel.Text = $"{joinLevel}";
        leftRequireLevelBtn.SetGrey(joinLevel == LowestLevel);
        rightRequireLevelBtn.SetGrey(joinLevel == Client.Player.MaxLevel);
    }
}

/// <summary>An arrow that takes an option one step on.</summary>
public sealed class GuildOptionLRButton : Component
{
    public enum ButtonType { ChangePolicy, ChangeLevel }

    public ButtonType buttonType;
    /// <summary>
    /// The sign gives the direction: 1 goes on, -1 goes back.
    /// </summary>
    public int buttonValue = 1;

    public void ChangeButton()
    {
        var dialog = Node.GetAbove<GuildOptionDialog>()!;
        if (buttonType == ButtonType.ChangePolicy) dialog.SetJoinType(buttonValue);
        else dialog.SetJoinLevel(buttonValue);
    }
}

public sealed class GuildModifyAnnDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildModifyAnn, [BackGround, "UI/Dialog/Guild/GuildModifyAnnDialog"]);

    public TextField inputNotice = null!;

    public static void Show() => UI.Dialog.ShowUI<GuildModifyAnnDialog>(ThisInfo);

    public override void SetData()
    {
        inputNotice.Limit = GuildInfo.LongestNotice;
        inputNotice.Text = Client.Me.Guild?.Notice ?? "";
    }

    public void SaveGuildNotice()
    {
        // Takes out spaces and writes the result back, so the field shows just what is sent: "a b"
        // becomes "ab". Line breaks stay.
        string notice = inputNotice.Text = inputNotice.Text.Replace(" ", "");
        // The dialog closes only through the success step, so after a refusal the text is still
        // there to be changed.
        if (Writing.IsDecent(notice, "文字")) Client.Me.Guild?.ChangeNotice(notice, Then("公告修改成功", CloseScreen));
    }
}
