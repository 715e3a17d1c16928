/*
 * Counts up letters each frame while enabled; Restart begins at none, and Finish lifts the limit
 * and stops the counting.
 */
namespace GameUI;

/// <summary>Lets the text on its node appear letter by letter.</summary>
[Needs(typeof(Label))]
public sealed class TypewriterEffect : Component
{
    float written;

    public float lettersPerSecond = 40;

    public void Restart()
    {
        written = 0;
        Get<Label>()!.VisibleCharacters = 0;
        Enabled = true;
    }

    public void Finish()
    {
        Get<Label>()!.VisibleCharacters = -1;
        Enabled = false;
    }

    protected override void OnFrame()
    {
        var label = Get<Label>()!;
        // Keeps fractions between frames: at 40 letters a second, 0.0625 s adds 2.5 and shows 2.
        written += lettersPerSecond * Time.RealDelta;
        if (written < label.CharacterCount) label.VisibleCharacters = (int)written;
        else Finish();
    }
}
