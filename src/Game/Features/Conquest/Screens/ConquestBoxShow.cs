namespace GameUI;

/// <summary>The terrace on the board: its chest, and the travel that takes it out of sight and brings the next.</summary>
public sealed class ConquestBoxShow : Component
{
    const float OpenSeconds = 1;

    ConquestChest? chest;
    string chestPath = "";
    Action? onChangeLevel;
    int morePlay;
    bool isUpwards;

    public CharacterStateShow show = null!;

    /// <summary>One pass of a travel upwards; all take as long as the first.</summary>
    public TimedMotion[] travel = [];

    public bool IsTravelling => onChangeLevel is not null;

    /// <summary>A stage that hasn't been won shows no chest.</summary>
    public void SetBox(string resourceName, ConquestState state)
    {
        if (resourceName != chestPath)
        {
            chest?.Node.Destroy();
            chest = Template.Build(resourceName, show.Stage.Node.Find("Chest")!)!.Get<ConquestChest>();
            chestPath = resourceName;
        }
        chest!.Show(state);
    }

    public Suspense SetOpen()
    {
        chest!.Open();
        return new(this, OpenSeconds);
    }

    public void PlayChangeLevel(bool upwards, int passes, Action onDone)
    {
        isUpwards = upwards;
        morePlay = passes;
        onChangeLevel = onDone;
        chest?.Show(ConquestState.UnPass);
        OnChangeLevelDone();
    }

    public void StopTravel()
    {
        onChangeLevel = null;
        foreach (var motion in travel) motion.ResetToStart();
    }

    /// <summary>A pass is over.</summary>
    public void OnChangeLevelDone()
    {
        if (onChangeLevel is not { } arrive) return;
        if (morePlay-- > 0) PlayPass();
        else
        {
            StopTravel();
            arrive();
        }
    }

    void PlayPass()
    {
        foreach (var motion in travel)
        {
            motion.Progress = isUpwards ? 0 : 1;
            motion.Play(isUpwards);
        }
    }
}

/// <summary>A stage's chest: it drops onto the terrace, rattles until it is opened, and stays open.</summary>
public sealed class ConquestChest : Component
{
    public TimedMotion lid = null!, rattle = null!;
    public Node glow = null!;

    public void Show(ConquestState state)
    {
        Node.Active = state != ConquestState.UnPass;
        glow.Active = state == ConquestState.Passed;
        Pose(isOpen: state == ConquestState.Rewarded);
        if (state == ConquestState.Passed) rattle.Restart();
    }

    public void Open()
    {
        Pose(isOpen: false);
        lid.PlayForward();
        AudioController.Instance?.SetAudio(AudioName.Audio_Open_Chest);
        Effect.Show("effects/LevelUp", default, parent: Node);
    }

    void Pose(bool isOpen)
    {
        rattle.ResetToStart();
        lid.ResetToStart();
        lid.Progress = isOpen ? 1 : 0;
    }
}
