namespace Engine;

/// <summary>The layouts that wait to be done; each is the uppermost of those that hang together.</summary>
sealed class LayoutQueue
{
    const int Most = 100_000; // a layout that always asks for itself again would never end
    readonly List<UiRect> due = [];
    bool running;

    public void Add(UiRect top)
    {
        top.LayoutDue = true;
        due.Add(top);
    }

    public void Run()
    {
        if (running || due.Count == 0) return;
        running = true;
        for (int i = 0; i < due.Count; i++) // one layout may bring in others
        {
            var top = due[i];
            try { if (i < Most && top.IsWorking) top.Arrange(); }
            catch (Exception fault) { Log.Exception($"[Ui] The layout of {top} failed", fault); }
            finally { top.LayoutDue = false; }
        }
        if (due.Count > Most) Log.Error($"[Ui] The layout of {due[Most]} never comes to rest");
        due.Clear();
        running = false;
    }
}
