namespace GameUI;

/// <summary>
/// What plays between a press and its outcome, such as a lid that opens. The request goes out with the press, and only showing what it has
/// brought waits: <c>var lid = new Suspense(this, seconds); chest.GetReward((isDone, goods) => lid.Then(() => Show(goods)));</c>
/// Who leaves the screen meanwhile sees it at once.
/// </summary>
public sealed class Suspense(Component stage, float seconds)
{
    readonly double end = stage.Time.Now + seconds;

    public void Then(Action show)
    {
        UI.Ins.Run(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Until(() => !stage.IsWorking || stage.Time.Now >= end);
            if (Client.IsInited) show();
        }
    }
}
