/*
 * Plays the rise sound and fills the before and after lines of a hero's power and attributes. A
 * derived dialog sets its own faces and labels, then calls Compare once with both states.
 */
using System.Globalization;

namespace GameUI;

/// <summary>What the dialogs share that show a hero before and after it rose. Their layout is the part RiseBoard.</summary>
public abstract class HeroRiseDialog : DialogUI
{
    public HeroFace heroIconBefore = null!, heroIconAfter = null!;
    public ValueRise power = null!, life = null!, pAttack = null!, mAttack = null!, pArmor = null!, mArmor = null!;

    public override bool HasTheStage => true;

    protected void Compare(int powerBefore, int powerAfter, PrimaryAttr before, PrimaryAttr after)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
        power.SetData(powerBefore, powerAfter);
        Write(life, before.Life, after.Life, "0.");
        Write(pAttack, before.PAttack, after.PAttack, "0.");
        Write(mAttack, before.MAttack, after.MAttack, "0.");
        Write(pArmor, before.PArmor, after.PArmor, "0.0");
        Write(mArmor, before.MArmor, after.MArmor, "0.0");
    }

    /// <summary>
    /// Armor keeps one decimal and the rest none: 12.34 gives "12.3" under "0.0" and "12" under
    /// "0.". The invariant culture keeps the point the same on each device.
    /// </summary>
    static void Write(ValueRise line, float before, float after, string format) =>
        line.SetData(before.ToString(format, CultureInfo.InvariantCulture), after.ToString(format, CultureInfo.InvariantCulture));
}
