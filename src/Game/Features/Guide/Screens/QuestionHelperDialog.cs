/*
 * Shows the topics of Client.Helper and the questions of the chosen one. A click on a topic
 * reaches SetContentList, which sets Topic, has the topics redrawn and starts Build; that fills
 * pooled question rows one after another. A click on a question goes through Select, which sets
 * the fold of every pooled row. Topic outlasts a single SetData, so filling the dialog again keeps
 * the player's choice.
 */
namespace GameUI;

/// <summary>The help book: topics at the left, and their questions, of which one at a time unfolds.</summary>
public sealed class QuestionHelperDialog : DialogUI
{
    const float mEachTime = 0.2f;
    const int mMaxCount = 10;

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Helper, [BackGroundNoClick, "UI/Dialog/QuestionHelper/QuestionHelperDialog"]);

    public LoopListContent DirTable = null!;
    public ScrollView page = null!;
    public Node ContentTable = null!, NoContentFlag = null!;
    public Label labTopic = null!;

    readonly List<QuestionHelperItem> helperItemPool = [];
    Routine? building;

    /// <summary>The place of the topic that is shown.</summary>
    [NotASetting] public int Topic { get; private set; }

    public static void Show() => UI.Dialog.ShowUI<QuestionHelperDialog>(ThisInfo);

    public override void SetData()
    {
        var topics = Client.Helper.GetAllDirList();
        DirTable.setData(topics);
        DirTable.KeepInSight(topics.ElementAtOrDefault(Topic));
        SetContentList(Topic);
    }

    public void SetContentList(int dirIndex)
    {
        // Topic has to be set before the rows are refreshed, since each compares its own index
        // with it to show the mark.
        var topic = Client.Helper[Topic = dirIndex];
        DirTable.RefreshItemData();
        NoContentFlag.Active = topic is null;
        if (topic is null) return;
        labTopic.Text = topic.mDirName;
        // Two builds at once would write different topics into the same pooled rows.
        building?.Stop();
        building = Run(Build(topic.mContentList));
    }

    /// <summary>Folds or unfolds a question, and folds all others.</summary>
    public void Select(QuestionHelperItem chosen)
    {
        // For the chosen row this reverses mIsShow, so a second click leaves all of them folded.
        foreach (var row in helperItemPool) row.SetActive(row == chosen && !row.mIsShow);
    }

    IEnumerator<Wait> Build(List<QuestionHelperContent> entries)
    {
        // The pool keeps its rows from longer topics; those that this one doesn't need stay
        // hidden.
        foreach (var row in helperItemPool) row.Node.Active = false;
        page.Offset = default;
        for (int i = 0; i < entries.Count; i++)
        {
            if (i == helperItemPool.Count)
                helperItemPool.Add(UI.LoadMenuAsSceneObject(ContentTable, ListItemName.QuestionHelperItem)!.Get<QuestionHelperItem>()!);
            helperItemPool[i].Node.Active = true;
            helperItemPool[i].SetData(entries[i], isUnfolded: i == 0);
            // Four entries wait 0.05 seconds each, 0.2 in all; from ten on each waits 0.02, so
            // thirty take about 0.6.
            yield return Wait.Seconds(mEachTime / Math.Min(entries.Count, mMaxCount));
        }
    }
}

/// <summary>A topic of the help book.</summary>
public sealed class QuestionHelperDirItem : BaseLoopListItem
{
    public Label DirName = null!;
    public Node goChosen = null!;

    QuestionHelperDialog Book => Node.GetAbove<QuestionHelperDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        DirName.Text = ((QuestionHelperDir)data).mDirName;
        RefreshData();
    }

    public override void RefreshData() => goChosen.Active = Book.Topic == itemIndex;

    public void Choose() => Book.SetContentList(itemIndex);
}

/// <summary>A question whose answer slides out below it.</summary>
public sealed class QuestionHelperItem : UIEffectListItem
{
    const float Margins = 22;

    public Label Title = null!, Content = null!;

    /// <summary>Shown while it is folded.</summary>
    public Node HideTitle = null!;

    public TweenLayoutElement tweenLayoutElement = null!;

    [NotASetting] public bool mIsShow { get; private set; }

    public void SetData(QuestionHelperContent entry, bool isUnfolded)
    {
        Title.Text = entry.mTitle;
        Content.Text = entry.mContent;
        // The height depends on the answer's text and the label's width, so the text has to be set
        // first.
        tweenLayoutElement.to = Content.Measure(Content.Node.Rect!.SizeDelta.X).Y + Margins;
        SetActive(isUnfolded);
        // Ends the slide at once, as a row that has just been filled should not be seen moving.
        tweenLayoutElement.Finish();
    }

    public void SetActive(bool isActive)
    {
        mIsShow = isActive;
        HideTitle.Active = !isActive;
        if (isActive) Content.SetShown(true);
        tweenLayoutElement.Play(isActive);
    }

    /// <summary>
    /// Folding hides the answer only here, so that it stays visible while it slides in; SetActive
    /// shows it before it slides out.
    /// </summary>
    public void OnSlid() => Content.SetShown(mIsShow);

    public void SelectItem() => Node.GetAbove<QuestionHelperDialog>()!.Select(this);
}
