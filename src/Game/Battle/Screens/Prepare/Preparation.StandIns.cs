using OrvPlugin.Security;

namespace GameUI;

// A mode keeps the team that has fought, even if others stood in for heroes on a journey. What it is once these are back is noted on this
// device.
public abstract partial class Preparation
{
    /// <summary>
    /// The team that is edited, with those in their places again for whom others stood in when it was last confirmed, if all may go now.
    /// </summary>
    public TeamInfo OpenTeam()
    {
        var team = MakeTeam();
        string whole = WholeOf(team);
        if (whole == NumbersOf(team)) return team;
        var members = whole.Numbers<int>(',').Select(Client.Me.GetMyHero).ToList();
        if (members.TrueForAll(hero => hero is not null && IsFit(hero))) team.SetHeros(members);
        return team;
    }

    /// <summary>Notes who comes back to a team that is confirmed now.</summary>
    public void NoteWhoComesBack(TeamInfo team)
    {
        string whole = NumbersOf(team.OnceAllAreBack());
        if (whole != WholeOf(team)) SettingsAES.SetString(Setting, $"{NumbersOf(team)} {whole}");
    }

    /// <summary>Under which name it is noted, where a class of fights has several teams.</summary>
    protected virtual string TeamName => $"{Class}";

    string Setting => $"StandIns{TeamName}{Client.Me.PlayerID}{Client.Network.NowServer?.UUID}";

    string WholeOf(TeamInfo team)
    {
        string fighters = NumbersOf(team);
        return SettingsAES.GetString(Setting)?.Split(' ') is [var noted, var whole] && noted == fighters ? whole : fighters;
    }

    static string NumbersOf(TeamInfo team) => string.Join(',', team.GetIDList().OfType<int>());
}
