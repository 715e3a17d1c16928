namespace GameUI;

/// <summary>A team of three heroes and a pet as four faces with their levels.</summary>
public sealed class PinnacleTeamFaces : Component
{
    public HeroFace[] heros = [];
    public Label[] levels = [];

    /// <summary>Null shows nobody.</summary>
    public void SetData(TeamInfo? team)
    {
        foreach (var (place, face) in heros.Index())
        {
            var member = team?.GetHero(place);
            face.SetShown(member is not null);
            if (member is null) continue;
            face.SetData(member.Data, member.GetIcon().Frame);
            levels[place].Write(member.Level.Level);
            face.Node.GetOrAdd<HeldTip>().Show = () => HeroInfoTipDialog.Show(new EnemyDef(member), face.Node);
        }
    }
}

/// <summary>A row with the two teams of a bout; whoever has won has the flag, and the others are grey.</summary>
public abstract class PinnacleBoutItem : ListItem<PinnacleBout>
{
    public Label teamTitle = null!;
    public PinnacleTeamFaces myHeros = null!, enemyHeros = null!;
    public Node myFlag = null!, enemyFlag = null!;

    protected abstract string Title { get; }

    public override void RefreshData()
    {
        teamTitle.Text = Title;
        myFlag.Active = Info.IsWon;
        enemyFlag.Active = !Info.IsWon;
        myHeros.SetData(Info.Mine);
        enemyHeros.SetData(Info.Theirs);
        myHeros.SetGrey(!Info.IsWon);
        enemyHeros.SetGrey(Info.IsWon);
    }
}
