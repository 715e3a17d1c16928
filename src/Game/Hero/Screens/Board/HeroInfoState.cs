/*
 * Fills in name, rating, rank, power and equipment around the figure, and celebrates when the
 * power of the same hero has grown. CharacterBoard.SetInfo calls Show each time it displays a
 * hero; the hero, level and power of the last call are kept here to compare with.
 */
namespace GameUI;

/// <summary>What stands around the figure on the character board. It answers every step of growth.</summary>
public sealed class HeroInfoState : Component
{
    HeroInfo? shown;
    int lastLv, lastBattle;

    public Label labName = null!, labRating = null!, labGain = null!;
    public RunningNumber labBattlePower = null!;
    public StarRow togRank = null!;
    public EquipmentIcon[] equIcons = [];
    public Picture halo = null!;
    public CharacterRotate figure = null!;
    public Node posValueUpTip = null!;

    public void Show(HeroInfo hero)
    {
        var rating = hero.Rating.Data;
        int power = hero.CalcBattlePoint();
        labName.Text = hero.IsUnlocked ? hero.Data.Name : $"{hero.Data.Name}(未解锁)";
        labRating.Text = rating.ColoredName + rating.ColoredSuffix;
        halo.Color = Color.Mix(UIData.ParseColor24(rating.Color, 0), UIData.BisqueForPlus, 0.25f);
        togRank.Value = hero.Rank;
        // The number runs from old to new just for the same hero; the power of another isn't a
        // gain.
        labBattlePower.Show(power, run: hero == shown);
        for (int i = 0; i < equIcons.Length; i++)
        {
            equIcons[i].SetInfo(hero.Equips[i]);
            if (hero.IsUnlocked) equIcons[i].UpdateEquipState(hero.GetEquipState(i));
        }
        // Example: the same hero going from 1200 to 1350 shows +150, with the sound and the rising
        // effect if its level rose too. A first showing, another hero, or equal or lower power
        // passes quietly.
        if (hero == shown && power > lastBattle) Celebrate(hero.Level > lastLv, power - lastBattle);
        // Remembered last, because the comparisons above need the values of the call before.
        shown = hero;
        lastLv = hero.Level;
        lastBattle = power;
    }

    void Celebrate(bool isNewLevel, int gain)
    {
        if (isNewLevel) AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
        figure.ShowEffect(isNewLevel ? "effects/Rising" : "effects/Growing");
        labGain.Text = $"+{gain}";
        TimedMotion.PlayGroup(labGain.Node, 0);
    }
}
