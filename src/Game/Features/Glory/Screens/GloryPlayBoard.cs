using Game;

namespace GameUI;

/// <summary>The board over a fight in glory: it counts the fallen of both sides, and a slot goes to whoever takes its place.</summary>
public sealed class GloryPlayBoard : DuelPlayBoard, IGloryUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_GloryPlay, ["UI/Dialog/Glory/GloryPlayBoard"]) { SortIndex = 0 };

    public Label meScore = null!, enemyScore = null!, labMeKill = null!, labEnemyKill = null!;

    /// <summary>Those who haven't come in yet.</summary>
    public HeroFace[] myReserves = [], enemyReserves = [];

    public static void Show() => UI.Dialog.ShowUI<GloryPlayBoard>(ThisInfo);

    public override void SetData()
    {
        base.SetData();
        meScore.Text = $"积分：{Client.Glory.Score}";
        enemyScore.Text = $"积分：{Client.Glory.EnemyPlayers?.Score ?? 0}";
    }

    public void ChangeIntergral(int id, int intergal) => (id == 0 ? labMeKill : labEnemyKill).Write(intergal);

    public void ShowReserves(IEnumerable<HeroInfo> mine, IEnumerable<HeroInfo> theirs)
    {
        myReserves.ShowHeroes(mine);
        enemyReserves.ShowHeroes(theirs);
    }

    public override void HeroDied(int heroIndex, bool isEnemy)
    {
        if (Hero.HeroList[heroIndex] is not { IsAlive: true }) base.HeroDied(heroIndex, isEnemy);
    }

    protected override bool Shows(BuffInfo buff) => true;
}
