using Game;

namespace GameUI;

/// <summary>Who has dealt how much of each side's damage.</summary>
public sealed class DamageDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_Damage, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Adventure/DamageDialog"]);

    public LoopListContent mineList = null!, enemyList = null!;

    /// <summary>Shows the battle that has just been fought.</summary>
    public static void Show() => Show(UIInterface.MineDamageStatis, UIInterface.EnemyDamageStatis);

    public static void Show(List<HeroDamageStatis> mineDamageList, List<HeroDamageStatis> enemyDamageList) =>
        UI.Dialog.ShowUI<DamageDialog>(ThisInfo, dialog =>
        {
            dialog.mineList.setData(RowsOf(mineDamageList));
            dialog.enemyList.setData(RowsOf(enemyDamageList));
        });

    static List<UIDamageInfo> RowsOf(List<HeroDamageStatis> side)
    {
        float total = side.Sum(static entry => entry.Damage);
        return side.ConvertAll(entry => new UIDamageInfo(total, entry));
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
