using Game;

namespace GameUI;

/// <summary>Who has dealt how much of each side's damage.</summary>
public sealed class DamageDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Damage, [BackGround, "UI/Dialog/Adventure/DamageDialog"]);

    public LoopListContent mineList = null!, enemyList = null!;
    public MostDamage mineBest = null!, enemyBest = null!;

    /// <summary>Shows the battle that has just been fought.</summary>
    public static void Show() => Show(UIInterface.MineDamageStatis, UIInterface.EnemyDamageStatis);

    public static void Show(List<HeroDamageStatis> mineDamageList, List<HeroDamageStatis> enemyDamageList) =>
        UI.Dialog.ShowUI<DamageDialog>(ThisInfo, dialog =>
        {
            dialog.mineList.setData(RowsOf(mineDamageList));
            dialog.enemyList.setData(RowsOf(enemyDamageList));
            dialog.mineBest.SetData(mineDamageList.FirstOrDefault());
            dialog.enemyBest.SetData(enemyDamageList.FirstOrDefault());
        });

    static List<UIDamageInfo> RowsOf(List<HeroDamageStatis> side)
    {
        float total = side.Sum(static entry => entry.Damage);
        return side.ConvertAll(entry => new UIDamageInfo(total, entry));
    }
}

/// <summary>The one of a side who has dealt the most, beside its list.</summary>
public sealed class MostDamage : Component
{
    public CharacterRotate figure = null!;
    public Label labName = null!;

    /// <summary>How many metres of a giant there is room for.</summary>
    public float tallest = 2.2f;

    /// <summary>Nobody stands there while nobody has dealt any.</summary>
    public void SetData(HeroDamageStatis? best)
    {
        this.SetShown(best is { Damage: > 0 });
        if (best is null) return;
        figure.ShowSingleHero(best.Hero.Data);
        figure.ShrinkTo(tallest);
        labName.Text = Label.Escape(best.Hero.Data.Name);
    }
}

public sealed record UIDamageInfo(float TotleDamage, HeroDamageStatis Damage);

public sealed class DamageListItem : ListItem<UIDamageInfo>
{
    float barValue;

    public HeroFace icon = null!;
    public Label labName = null!, labDamage = null!;
    public ProgressBar bar = null!;

    /// <summary>The seconds in which a whole bar would fill.</summary>
    public float barSpeed = 1;

    public override void RefreshData()
    {
        var (total, dealt) = Info;
        icon.SetData(dealt.Hero.Data, dealt.Hero.GetIcon().Frame);
        labName.Text = Label.Escape(dealt.Hero.Data.Name);
        barValue = total > 0 ? dealt.Damage / total : 0;
        labDamage.Text = FormattableString.Invariant($"{Math.Round(dealt.Damage):#,0} ({barValue * 100:0.00}%)");
    }

    protected override void OnLateFrame() => bar.Value = Math.Min(bar.Value + Time.RealDelta / barSpeed, barValue);
}
