namespace TGame;

/// <summary>The sounds of the board: each step of a chain rings a note higher.</summary>
public sealed class Voice : Component
{
    public Gird Gird = null!;
    public string tapVoice = "", mergeVoice = "", lossVoice = "";

    protected override void OnCreate()
    {
        Gird.afterClick += _ => AudioManager.Play(tapVoice);
        Gird.afterMerge += step => AudioManager.Play(mergeVoice, RisingNotes.PitchOf(step.Combo));
        Gird.afterBeginGame += () => Gird.Rules.LifeChange += (old, now) =>
        {
            if (now < old) AudioManager.Play(lossVoice);
        };
    }
}
