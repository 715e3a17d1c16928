namespace GameUI;

/// <summary>
/// A feature's button on the main screen. It stands where a row in content/ui/Dialog/MainMenu has its class's name among the entries,
/// while its feature is unlocked and <see cref="FunctionName.IsShow"/> holds.
/// </summary>
public abstract class MainEntry : FunctionName
{
    /// <summary>All entries by the names of their classes.</summary>
    public static Dictionary<string, Type> Kinds { get; } = Subclasses.Of<MainEntry>().ToDictionary(static kind => kind.Name);

    /// <summary>A few small words over the picture, such as the time that is left.</summary>
    [NotASetting] public Label txtNote { get; private set; } = null!;

    /// <summary>What folds it away together with its bar.</summary>
    public TopRightItemEffect Effect => (TopRightItemEffect)itemEffect!;

    /// <summary>What would bring it out, while it is folded away.</summary>
    public GroupToggle? FoldedBy => Node.GetAbove<TopRightMenuEffect>()?.Toggle is { value: false } toggle ? toggle : null;

    public bool IsOffered => GetSystemFunc() is not { Unlocked: false } && IsShow;

    /// <summary>What its red dot follows.</summary>
    protected virtual NotifyMark? Notify => null;

    /// <summary>Makes the entries of these names, switched off.</summary>
    public static MainEntry[] Make(IEnumerable<string> names, Node bar)
    {
        var known = names.ToLookup(Kinds.ContainsKey);
        foreach (string name in known[false]) Log.Error($"[UI] {bar.Path} has a place for {name}, but no MainEntry is named so");
        return [.. known[true].Where(IsInThisEdition).Select(name => Make(name, bar))];
    }

    /// <summary>Logs which entries no player can see, once the main screen stands.</summary>
    public static void TellHomeless()
    {
        foreach (string name in Kinds.Keys.Where(static name => IsInThisEdition(name) && UI.Dialog.Node.Find(name) == null))
            Log.Error($"[UI] {name} has no place: add it to the entries of a row in content/ui/Dialog/MainMenu/MainMidTopBoard.tree");
    }

    /// <summary>Unfolds the bar in which an entry is folded away, for somebody who wants to point at it.</summary>
    public static void BringOut(string name)
    {
        if (!Kinds.ContainsKey(name) || !MainUI.IsBare || UI.Dialog.Node.Find(name) is not { Active: true } entry) return;
        if (entry.Get<MainEntry>()!.FoldedBy is { } toggle) toggle.value = true;
    }

    /// <summary>Gives its picture a rim in the color of its group.</summary>
    public void ShowRim(Color color)
    {
        var rim = Node.Find("Rim")!.Get<Picture>()!;
        rim.Color = color;
        rim.Node.Active = true;
    }

    /// <summary>Leads into the feature.</summary>
    public abstract void Show();

    /// <summary>Gives it a name and a drawing other than its feature's; call it after the base's OnEnable.</summary>
    protected void ShowAs(string name, ImagePath icon)
    {
        txtName!.Text = name;
        imgIcon!.Path = icon;
        imgIcon.Image = Image.Load(icon);
    }

    protected override void OnEnable() => Check(GetSystemFunc(), Notify);

    // The casual games need a pointer, which a television hasn't.
    static bool IsInThisEdition(string name) => name != nameof(GamePlatName) || !Client.Config.IsTVMode;

    static MainEntry Make(string name, Node bar)
    {
        var node = UI.LoadSceneObject(bar, "UI/Item/City/MainEntry")!;
        node.Name = name;
        var entry = (MainEntry)node.Add(Kinds[name]);
        var effect = node.Get<TopRightItemEffect>()!;
        entry.itemEffect = effect;
        entry.canThis = effect.groButton;
        entry.tweCommon = effect.twePos;
        entry.tweAlphaCommon = effect.tweCanAlpha;
        entry.tweAddMove = node.Add<Motion>(static move =>
        {
            move.What = MotionOf.Position;
            move.Start = MotionStart.Manual;
        });
        entry.txtName = Part<Label>("Name");
        entry.txtNote = Part<Label>("Note");
        entry.imgIcon = Part<Picture>("Icon");
        entry.imgRedPoint = Part<Picture>("Dot");
        node.Get<Button>()!.Clicked.Add(entry.Show);
        return entry;

        T Part<T>(string part) where T : Component => node.Find(part)!.Get<T>()!;
    }
}

/// <summary>The entry of something that happens at set times: it is there from half an hour before the beginning until the end.</summary>
public abstract class EventMarker : MainEntry
{
    const int SecondsAhead = 1800;
    static readonly Color ahead = new(1, 0.85f, 0.55f);

    Color begun; // as in the layout

    public override bool IsShow => Times is var (start, end) && Client.System.IsNowWithin(start - SecondsAhead, end);

    /// <summary>The present or next time, by the server's clock; null when there is none.</summary>
    protected abstract (long Start, long End)? Times { get; }

    /// <summary>What its small words say once it has begun; before that they say how long it takes until then.</summary>
    protected abstract string Note { get; }

    protected override void OnStart()
    {
        begun = txtNote.Color;
        this.EachSecond(() =>
        {
            long toWait = Times is var (start, _) ? start - Client.System.NowTimeStamp : 0;
            txtNote.Text = toWait > 0 ? $"{CommonUtil.GetDayOrTime(toWait)}后" : Note;
            txtNote.Color = toWait > 0 ? ahead : begun;
        });
    }
}

/// <summary>An entry that looks by itself whether something waits behind it, as nobody announces that.</summary>
public abstract class WatchedEntry : MainEntry
{
    const float LookSeconds = 1;

    readonly NotifyMark waiting = new();

    protected abstract bool IsWaiting { get; }

    protected override NotifyMark Notify => waiting;

    protected override void OnCreate() => Every(LookSeconds, () => { if (IsWorking) Look(); });

    protected override void OnEnable()
    {
        Look();
        base.OnEnable();
    }

    void Look() => waiting.ChangeNotify(IsWaiting);
}
