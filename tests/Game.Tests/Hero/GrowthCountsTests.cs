/*
 * Gives the test account one of many kinds of growth, then takes them away one after the other and
 * looks at what the heroes' figures lose. Attack builds the team as for the player's own fight,
 * Defence asks the realm for the team that rivals would meet, and both turn it into lines of text
 * by Figures. Compare holds the new lines against those in the shared field before and collects
 * problems, so that one run names them together at the end. GrowthActions does the giving and
 * taking on the realm's side, reached by Ask.
 */
namespace Game.Tests.Hero;

/// <summary>
/// Whatever a player has grown counts in their own fights, and as much when others challenge them: one kind after the other is taken from
/// somebody who has all.
/// </summary>
public sealed class GrowthCountsTests : IDisposable
{
    static readonly string[] idle = ["ID", "Exp", "MainSkill", "Spirit"]; // spirit stones make ratings

    readonly SignedInStage stage = new();
    readonly List<string> problems = [];
    (string[] Attack, string[] Defence) before;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatIsTakenAwayIsMissedInAttackAndDefence()
    {
        int frame = Client.Player.GetHeadFrameList().First(static frame => frame.Buff is not null).Icon.ID;
        int[] titles = [.. Client.Player.GetHeadTitleList().Where(static title => title.CanUse).Select(static title => title.ID)];
        int[] combos = [.. Client.Me.GetMyHeros().SelectMany(static hero => Client.Me.GetActiveComboSkills(hero.Data.ID))
            .Select(static combo => combo.Data.ID).Distinct()];
        string[] kinds = [];
        // The reply has come when Ask returns, so kinds is filled before the loop below uses it.
        // Only the kinds in idle are left out.
        Ask("Complete", reply => kinds = [.. reply[0].AsArray().Select(static kind => kind.AsString()).Except(idle)], frame, titles[0],
            JArray.From(combos, static combo => combo));
        // Compare begins with the same step, so the first figures are taken under the same
        // conditions as the later ones.
        stage.Return();
        before = (Attack(), Defence());

        // Owned titles go first and together, while the worn one still counts through the profile
        // until TitleID is taken below.
        foreach (int title in titles) Ask("TakeItem", null, title);
        Compare("owned titles", inDefence: false); // rivals have that of the one they wear
        foreach (string kind in (string[])["TitleID", "FrameID", "Artifact", "VipLevel"]) Take("Player", kind);
        Take("Campaign", "Pet");
        // All shared skills are emptied before one Compare, because a single one might belong to
        // heroes outside the team.
        foreach (int combo in combos) Ask("TakeFromPlayer", null, "ComboSkill", $"{combo}");
        Compare("shared skills' levels");
        foreach (string kind in kinds)
        {
            Ask("TakeFromHeroes", null, kind);
            Compare(kind);
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));

        void Take(string section, string kind)
        {
            Ask("TakeFromPlayer", null, section, kind);
            Compare(kind);
        }
    }

    void Compare(string taken, bool inDefence = true)
    {
        stage.Return();
        var now = (Attack: Attack(), Defence: Defence());
        if (now.Attack.SequenceEqual(before.Attack)) problems.Add($"{taken}: the player's own fights go without");
        if (inDefence && now.Defence.SequenceEqual(before.Defence)) problems.Add($"{taken}: the defence goes without");
        // Checked after the loss as well: a line that the attack has and the defence lacks means
        // that the two count something differently. The first such line is enough for the message.
        if (now.Attack.Except(now.Defence).FirstOrDefault() is { } other) problems.Add($"without {taken} the defence has another {other}");
        // The next kind is measured against what is left now, not against the full account, so a
        // change is put down to the kind just taken.
        before = now;
    }

    static string[] Attack()
    {
        // The team has to be in GameInfo before MakeExtraEffect is called on it, and the figures
        // are read before ResetAll clears up for the next fight.
        var team = Client.Game.GameInfo.Team = new(Client.Campaign.Team);
        team.SetPet(Client.Campaign.Team.PetInfo, -1);
        Client.Game.GameInfo.MakeExtraEffect();
        string[] figures = Figures(team);
        Client.Game.GameInfo.ResetAll();
        return figures;
    }

    string[] Defence()
    {
        string[] figures = [];
        Ask("Show", reply =>
        {
            var team = RivalInfo.From<GameClient.ArenaEnemy>(reply[0]).Team!;
            // A rival's team comes without its extra effects, so they are made here as in Attack;
            // otherwise the two sets of lines could not be compared.
            team.MakeExtraEffect();
            figures = Figures(team);
        });
        return figures;
    }

    /// <summary>
    /// Empty places in the team drop out by OfType. The hero's name stands before each line, so
    /// that equal figures of two heroes are not taken for one another.
    /// </summary>
    static string[] Figures(TeamInfo team) =>
    [
        .. from hero in team.Heros.OfType<HeroInfo>()
           let sum = hero.FightAttrBuff
           from figure in (string[])
           [
               .. $"{sum.Attr}\n{sum.Buff}".Split('\n'),
               .. hero.Skills.Select(static skill => $"{skill.Data.Name}: {skill.GetDescription()} ({skill.CDTime} s)"),
           ]
           select $"{hero.Data.Name} {figure}",
    ];

    void Ask(string action, Action<JArray>? onReply, params JToken[] parameters)
    {
        // A refusal fails the test by Assert.True. The stage is run right after asking, which lets
        // callers use what onReply has stored as soon as this returns.
        Client.DataPack.Ask("Growth", action, [.. parameters], Assert.True, reply => onReply?.Invoke(reply));
        stage.Run();
    }
}
