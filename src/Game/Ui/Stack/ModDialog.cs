namespace GameUI;

/// <summary>The layer of menus and dialogs. It remembers the way that the player came and leads back step by step.</summary>
public sealed partial class ModDialog : UIModule
{
    readonly List<UIStack> stacks = []; // the last one is what is open
    readonly Queue<Action> waiting = [];
    readonly Dictionary<Type, object> memories = [];
    int changes;
    bool isOutdated; // what lies below the uppermost screen, since the day has turned

    /// <summary>What is open now.</summary>
    public UIStack CurrentStack
    {
        get
        {
            if (stacks.Count == 0) stacks.Add(new(UIType.Dialog_MainMenu_Main));
            return stacks[^1];
        }
    }

    public UIType CurrentMenu => CurrentStack.Menu;
    public UIType CurrentDialog => CurrentStack.Dialog;

    /// <summary>The uppermost screen, or null when it isn't loaded.</summary>
    public DialogUI? CurrentScreen => GetBaseUI<DialogUI>(CurrentStack.Top);

    /// <summary>Whether the screen that comes back was only covered for a moment, so that it shows how things stand.</summary>
    [NotASetting] public bool IsAfterGlance { get; private set; }

    /// <summary>Has the next dialog of a character in the city go back to the main menu first.</summary>
    [NotASetting] public bool NeedCloseUI { get; set; }

    /// <summary>Hears what was closed and what is open now.</summary>
    [NotASetting] public Action<UIStack, UIStack>? OnBack { get; set; }

    /// <summary>Hears what was open before and what is open now.</summary>
    [NotASetting] public Action<UIStack, UIStack>? OnShow { get; set; }

    /// <summary>What a screen keeps while it is gone, such as how far it was scrolled. It is forgotten at the logout.</summary>
    public T Remember<T>() where T : class, new() => (T)(memories.GetValueOrDefault(typeof(T)) ?? (memories[typeof(T)] = new T()));

    /// <summary>Whether a menu is the current one, or else lies below it.</summary>
    public bool HasMenuType(UIType type, bool isCurrent) =>
        isCurrent ? type == CurrentMenu : type != CurrentMenu && stacks.Exists(stack => stack.Menu == type);

    public bool HasDialogType(UIType type)
    {
        foreach (var stack in stacks) // asked in every frame, so it leaves no garbage
            if (stack.Dialog == type) return true;
        return false;
    }

    /// <summary>
    /// Does something once the screens stand still: at once, or after the opening or closing that is under way.
    /// For what hears of a change and wants to open a screen of its own.
    /// </summary>
    public void AfterChange(Action action)
    {
        waiting.Enqueue(action);
        if (changes == 0) RunWaiting();
    }

    /// <summary>Shows a menu or a dialog. The callback gets the screen before its own SetData.</summary>
    public override void ShowUI<T>(BaseUIInfo info, Action<T>? onDone = null) => Change(() =>
    {
        var last = CurrentStack;
        var now = Push(last, info);
        int depth = now.DialogList.Count;
        Hide(last.GetDiffStack(now));
        if (depth > 0) now.Openings[info.Type] = (info, screen => onDone?.Invoke((T)screen));
        base.ShowUI<T>(info, screen =>
        {
            onDone?.Invoke(screen);
            if (screen == null) return; // its data opened another menu
            PutOn(GetLayer(depth), screen);
            for (int i = 0; i < depth; i++)
                if (GetBaseUI(i == 0 ? now.Menu : now.DialogList[i - 1]) is { } below && below != screen) below.PauseUI();
            World.Get<Input>().HasOpened |= !UnaskedDialogs.AreOpening;
            OnShow?.Invoke(last, now);
        });
        Tell(EventEnum.UI_EnterDialog, info.Type);
        if (!info.IsAsync && GetBaseUI(info.Type) == null && CurrentStack == now) CloseUI(false); // it can't be shown
    });

    /// <summary>Closes what was opened last.</summary>
    public override void CloseUI() => CloseUI(true);

    public void CloseUI(bool isSendEvent) => Close(CurrentStack, isSendEvent);

    /// <summary>
    /// Closes one screen, wherever it is by now; nothing when it is gone already. A menu with dialogs open over it goes when they do.
    /// </summary>
    public void CloseUI(DialogUI screen, bool isSendEvent = true)
    {
        if (screen == null || GetBaseUI(screen.Info.Type) != screen) return;
        if (stacks.FindLast(stack => stack.Top == screen.Info.Type) is { } step) Close(step, isSendEvent);
        else Close(screen.Info.Type);
    }

    /// <summary>Goes back to the first of these, or to the main menu.</summary>
    public void UIBackTo(params UIStack[] stacks) => Change(() =>
    {
        var now = CurrentStack;
        var target = GetLikeStack(stacks);
        Hide(now.GetDiffStack(target));
        Restore(now, target, true, false);
    });

    /// <summary>The same with all screens made anew, as after a battle.</summary>
    public void BackToMainMenu(params UIStack[] stacks)
    {
        ClearUI();
        UIBackTo(stacks);
    }

    /// <summary>
    /// Has the uppermost screen show how things stand now, as after a dialog that was open over it. Those below it do so on the way back.
    /// </summary>
    public void Renew() => AfterChange(() =>
    {
        if (CurrentDialog == UIType.None && CurrentMenu == UIType.Dialog_MainMenu_Main) return; // its entries follow their marks
        if (CurrentScreen is not { IsWorking: true } screen) return;
        isOutdated = stacks.Count > 2;
        screen.PauseUI();
        screen.ResumeUI();
    });

    // A battle takes all screens away at once, and the way back from it is like that from another menu.
    public override void ClearUI()
    {
        KeepAsLeft(CurrentStack);
        base.ClearUI();
    }

    public override void ResetData()
    {
        base.ResetData();
        stacks.Clear();
        waiting.Clear();
        memories.Clear();
        OnBack = null;
        OnShow = null;
    }

    /// <summary>Forgets the way that the player came, once all its screens are cleared.</summary>
    internal void ForgetWay() => stacks.Clear();

    /// <summary>Tells which screen the player is on.</summary>
    internal void TellCurrent() => Tell(EventEnum.UI_EnterMenu, CurrentStack.Top);

    /// <summary>Takes back one step of the way. In the middle of a change it waits: the screen that comes has no data yet.</summary>
    void Close(UIStack step, bool isSendEvent)
    {
        if (changes > 0) AfterChange(() => Close(step, isSendEvent));
        else if (step == CurrentStack) Change(() => CloseTop(isSendEvent));
        else if (stacks.Contains(step)) Close(step.Top);
    }

    void CloseTop(bool isSendEvent)
    {
        if (stacks.Count < 2)
        {
            Log.Error($"[UI] Nothing lies below {CurrentStack}, so it stays open");
            return;
        }
        var now = stacks[^1];
        stacks.RemoveAt(stacks.Count - 1);
        var last = stacks[^1];
        IsAfterGlance = !isOutdated && GetBaseUI(now.Top) is DialogUI { IsGlance: true };
        isOutdated &= stacks.Count > 2;
        foreach (var type in now.GetDiffStack(last).GetTypeList()) Remove(type);
        try { Restore(now, last, isSendEvent, true); }
        finally { IsAfterGlance = false; }
    }

    /// <summary>Takes a screen that isn't on top out of the whole way.</summary>
    void Close(UIType type) => AfterChange(() => Change(() =>
    {
        var top = CurrentStack;
        bool isBelowDialogs = type == top.Menu;
        for (int i = stacks.Count - 1; i > 0; i--)
            if (stacks[i].Top == type) stacks.RemoveAt(i);
            else if (!isBelowDialogs) stacks[i].Forget(type);
        if (isBelowDialogs) return;
        Remove(type);
        Restore(top, CurrentStack, false, false); // it may have taken a shared background along
    }));

    /// <summary>Forgets what is on top until it is one of these, or the last one left.</summary>
    UIStack GetLikeStack(UIStack[] wanted)
    {
        while (stacks.Count > 1 && !Array.Exists(wanted, stacks[^1].IsLike)) stacks.RemoveAt(stacks.Count - 1);
        return CurrentStack;
    }

    UIStack Push(UIStack last, BaseUIInfo info)
    {
        if (info.IsChangeStack && stacks.Count > 1 && !last.Stays) stacks.RemoveAt(stacks.Count - 1);
        var now = info.SortIndex < 0 ? last.With(info.Type) : new UIStack(info.Type);
        stacks.Add(now);
        return now;
    }

    void Change(Action change)
    {
        changes++;
        try { change(); }
        finally { changes--; }
        RunWaiting();
    }

    void RunWaiting()
    {
        while (changes == 0 && waiting.TryDequeue(out var action)) action();
    }

    static void Tell(EventEnum what, UIType type)
    {
        if (Client.Ins != null) Client.EventMgr?.Send(new ScreenEntered(type) { What = what });
    }
}
