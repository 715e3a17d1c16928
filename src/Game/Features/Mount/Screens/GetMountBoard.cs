namespace GameUI;

/// <summary>A mount that has come steps out of the light. Several wait for one another.</summary>
public sealed class GetMountBoard : DialogUI
{
    const float GreetingDelay = 2;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetMount, ["UI/Dialog/Mounts/GetMountBoard"]) { SortIndex = 0 };

    DelayedCall? greeting;

    public BK_AltarShow AltarShow = null!;
    public Label labHeroName = null!, labLine = null!, labTip = null!;
    public MountStars stars = null!;
    public Sound audGetHero = null!;

    /// <summary>All that is told of the mount; it comes when the figure stands.</summary>
    public Node goInfo = null!;

    public static GetMountBoard? instance => UI.Dialog.GetBaseUI<GetMountBoard>(ThisInfo.Type);

    static Queue<OnUIGetMountData> showOnUiGetDatas => UI.Dialog.Remember<Queue<OnUIGetMountData>>();

    /// <summary>The item is what a mount turned into that the player had already.</summary>
    public static void Show(MountData mount, ItemAmount? item)
    {
        showOnUiGetDatas.Enqueue(new(mount, item));
        if (instance is not { IsWorking: true }) UI.Dialog.ShowUI<GetMountBoard>(ThisInfo);
    }

    public override void SetData()
    {
        if (showOnUiGetDatas.TryPeek(out var first)) PlayGetMount(first.mountData, first.itemInfo);
        else CloseScreen();
    }

    public void GetHeroButtonOK()
    {
        showOnUiGetDatas.TryDequeue(out _);
        SetData();
    }

    public override void CloseScreen()
    {
        showOnUiGetDatas.Clear();
        base.CloseScreen();
    }

    /// <summary>The back key first ends the wait, then goes on.</summary>
    public void Skip() => AltarShow.ShowEndEffect();

    void PlayGetMount(MountData mount, ItemAmount? item)
    {
        greeting?.Cancel();
        goInfo.Active = false;
        (labHeroName.Text, labLine.Text, labTip.Text) = (mount.Name, mount.Intro, DescribeGain(mount, item));
        stars.StarLayout(mount.BaseStar);
        AudioController.Instance?.PlayShotAudio(audGetHero);
        AltarShow.ShowHero(mount.Model, () =>
        {
            goInfo.Active = true;
            greeting = After(GreetingDelay, () => AltarShow.figure.Perform("greet"));
        });
        AltarShow.figure.Figure?.Get<GetMountUIShow>()!.ApplyOffset();
    }

    static string DescribeGain(MountData mount, ItemAmount? item) =>
        item is not null ? $"已拥有此坐骑{mount.Name}，将转化为灵魂{item.Amount}个（灵魂可以用于升星）"
        : Client.Mount.MountInfos.GetValueOrDefault(mount.ID) is { Data.DecomposeItemData: not null, DecomposeItem.Amount: >= 1 }
            ? $"恭喜召唤出坐骑“{mount.Name}”"
        : "";

    sealed record OnUIGetMountData(MountData mountData, ItemAmount? itemInfo);
}
