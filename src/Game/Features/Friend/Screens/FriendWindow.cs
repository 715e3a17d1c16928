using System.Collections;

namespace GameUI;

/// <summary>A page of the friend board: a list of players that is filled whenever the page appears.</summary>
public abstract class FriendWindow : Component
{
    public LoopListContent list = null!;
    public Node goEmpty = null!;

    /// <summary>The events after which it is filled anew.</summary>
    protected virtual EventEnum[] Changes => [];

    protected static int Limit => Client.Me.Level.Data.FriendLimit;

    public abstract void SetData();

    /// <summary>The board is on top again, and a dialog may have changed somebody.</summary>
    public virtual void RefreshData() => list.RefreshItemData();

    protected virtual void OnFriendChange(EventEnum change, object[] args) => SetData();

    /// <summary>Shows them where the page is scrolled to; a new page and new finds begin at the top.</summary>
    protected void Show(IList entries, bool isNew = false)
    {
        goEmpty.Active = entries.Count == 0;
        if (isNew) list.ClearData();
        list.Refill(entries, popsUp: true);
    }

    /// <summary>Sends a request for each. After the last reply the page is filled anew, and hears for whom it has succeeded.</summary>
    protected void AskForAll<T>(IReadOnlyList<T> targets, Action<T, Action<bool>> ask, Action<List<T>>? onAnySuccess = null)
    {
        List<T> succeeded = [];
        int awaited = targets.Count;
        foreach (var target in targets)
            ask(target, isDone =>
            {
                if (isDone) succeeded.Add(target);
                if (--awaited > 0) return;
                if (succeeded.Count > 0) onAnySuccess?.Invoke(succeeded);
                if (IsWorking) SetData();
            });
    }

    protected override void OnEnable()
    {
        SetData();
        foreach (var change in Changes) Client.EventMgr.AddListener(change, OnFriendChange);
    }

    protected override void OnDisable()
    {
        foreach (var change in Changes) Client.EventMgr.RemoveListener(change, OnFriendChange);
        list.ClearData();
    }
}

/// <summary>A player in such a list; a click opens their card.</summary>
public abstract class FriendRow : BaseLoopListItem
{
    public CommonPlayerIcon icon = null!;
    public Label txtBattlePower = null!;

    protected object Data { get; private set; } = null!;
    protected virtual PlayerInfo Player => (PlayerInfo)Data;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        Data = data;
        RefreshData();
    }

    public override void RefreshData()
    {
        icon.SetData(Player);
        txtBattlePower.Text = $"{Player.TotalBattlePower:#,0}";
    }

    public void ShowCard() => ChatPlayerInfoDialog.Show(Player);

    protected static string Ago(long time) => CommonUtil.GetTimeAgo(Client.System.NowTimeStamp - time);

    /// <summary>For a request: when it has succeeded the page shows that, and the player reads the words.</summary>
    protected Action<bool> ThenRefresh(string? toast = null)
    {
        var window = Node.GetAbove<FriendWindow>()!;
        return isDone =>
        {
            if (isDone && toast is not null) TextTip.Show(toast);
            if (isDone && window.IsWorking) window.RefreshData();
        };
    }
}
