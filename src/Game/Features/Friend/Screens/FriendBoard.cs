using System.Numerics;

namespace GameUI;

/// <summary>The friends' entry on the main screen.</summary>
public sealed class FriendListName : MainEntry
{
    protected override NotifyMark? Notify => Client.Friend.NotifyMark;

    public override SystemFunc? GetSystemFunc() => Client.Friend.GetFunc();

    public override void Show() => FriendBoard.Show();
}

/// <summary>Friends, the search for more, their requests and the black list, beside a table under a peach tree.</summary>
public sealed class FriendBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Friend, [MenuBackground, "UI/Dialog/Friend/FriendBoard"]) { SortIndex = 0 };

    public Label txtTitle = null!;
    public TabBar toggles = null!;

    /// <summary>In the order of the tabs.</summary>
    public FriendWindow[] windows = [];

    public FriendTable table = null!;

    public CommonRedPoint friendDot = null!, requestDot = null!;

    /// <summary>Opens when the friends have come.</summary>
    public static void Show()
    {
        if (Client.Friend.GetFunc() is { Unlocked: false } locked && !FeatureDoor.IsOpen(locked)) return;
        Client.Friend.InitMyFriends(false, static isFetched =>
        {
            if (isFetched) UI.Dialog.ShowUI<FriendBoard>(ThisInfo);
        });
    }

    public override void SetData()
    {
        txtTitle.Text = Client.Friend.GetFunc()!.DisplayName;
        friendDot.SetData(Client.Friend.FriendMark);
        requestDot.SetData(Client.Friend.RequestMark);
        var page = windows[toggles.Current];
        if (page.IsWorking) page.SetData(); // what it has asked for was refused
        else ShowChat(toggles.Current);
    }

    public override void Renew()
    {
        windows[toggles.Current].RefreshData();
        table.ShowGuest();
    }

    public void ShowChat(int index)
    {
        toggles.Current = index;
        for (int i = 0; i < windows.Length; i++) windows[i].SetShown(i == index);
        // Whoever has no friends has seen nothing of them on the first page.
        if (index > 0 || Client.Friend.FriendList.Count > 0) FeatureDoor.Enter(Client.Friend.GetFunc());
    }
}

/// <summary>The player and their strongest friend at the table. Without friends the second place stays free.</summary>
public sealed class FriendTable : Component
{
    Node? guestFigure;
    HeroData? guestHero;

    public CharacterStateShow view = null!;
    public Label labGuest = null!;

    /// <summary>Where the player stands and how they are turned; the friend stands opposite.</summary>
    public Vector3 place;
    public float turn;

    protected override void OnStart() => Seat(Client.Me.Figure, 1);

    public void ShowGuest()
    {
        var guest = Client.Friend.FriendList.Values.Where(static friend => !friend.IsBlackFriend)
            .MaxBy(static friend => friend.TotalBattlePower);
        labGuest.Text = guest is null ? "茶已沏好，还差一位朋友" : $"与{Label.Escape(guest.GetNickName())}共饮一壶";
        if (guest?.Figure == guestHero) return;
        guestFigure?.Destroy();
        guestFigure = Seat(guestHero = guest?.Figure, -1);
    }

    protected override void OnCreate() =>
        this.Hear(ShowGuest, EventEnum.Friend_OnNewFriend, EventEnum.Friend_OnDelete, EventEnum.Frine_OnRemoveBlackList);

    protected override void OnEnable() => ShowGuest();

    Node? Seat(HeroData? hero, int side)
    {
        if (hero is null || Template.Build(hero.Model, view.Stage.characterPos) is not { } figure) return null;
        figure.Position = place with { X = place.X * side };
        figure.Angles = new(0, turn * side, 0);
        figure.Add<CharacterAnimator>().Perform("greet");
        return figure;
    }
}
