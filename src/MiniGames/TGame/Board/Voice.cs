namespace TGame;

/// <summary>The sounds of the board: each step of a chain rings a note higher.</summary>
public sealed class Voice : Component
{
    public Gird Gird = null!;
    public string tapVoice = "", mergeVoice = "", lossVoice = "";

    /// <summary>The semitones by which the steps of a chain lie higher; the last one serves all later steps.</summary>
    public int[] scale = [];

    protected override void OnCreate()
    {
        Gird.afterClick += _ => AudioManager.Play(tapVoice);
        Gird.afterMerge += step => AudioManager.Play(mergeVoice, MathF.Pow(2, scale[Math.Min(step.Combo, scale.Length) - 1] / 12f));
        Gird.afterBeginGame += () => Gird.Rules.LifeChange += (old, now) =>
        {
            if (now < old) AudioManager.Play(lossVoice);
        };
    }
}
