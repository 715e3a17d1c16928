namespace Shell;

/// <summary>A task of the day with its bar: the part DailyTaskLine. Each game says what its tasks read like and what they bring.</summary>
public abstract class TaskLine : Component
{
    public Picture icon = null!;
    public Label titleLabel = null!, prosLabel = null!;
    public ProgressAni prosAni = null!;

    /// <summary>Shown once the task is done with, and until then.</summary>
    public Node tick = null!, open = null!;

    /// <summary>Lets the bar run as it was set up, and then calls.</summary>
    public void PlayBar(Action onDone)
    {
        prosAni.SetCallBack(onDone);
        prosAni.PlayingAni();
    }

    protected void ShowCount(int count, int goal, bool isDone)
    {
        prosLabel.Text = $"{count}/{goal}";
        tick.Active = isDone;
        open.Active = !isDone;
    }
}
