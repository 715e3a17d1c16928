namespace GameUI;

/// <summary>What a feature's screen does before it opens.</summary>
public static class FeatureDoor
{
    /// <summary>False while the feature is locked, after saying when it opens.</summary>
    /// <param name="isAudio">Whether to click, for callers that have no button of their own.</param>
    public static bool IsOpen(SystemFunc? feature, bool isAudio = false)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        if (feature is not { Unlocked: false }) return true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Lock_Tip);
        TextTip.Show(feature.Description);
        return false;
    }
}
