/*
 * Announces mounts that the player has just been given. Show queues each arrival and opens the
 * board unless it is already working, and Present fills the board with one arrival from the queue.
 */
namespace GameUI;

/// <summary>A mount that has come steps out of the light.</summary>
public sealed class GetMountBoard : ArrivalBoard<OnUIGetMountData>
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetMount, ["UI/Dialog/Mounts/GetMountBoard"]) { SortIndex = 0 };

    public MountStars stars = null!;

    public static GetMountBoard? instance => UI.Dialog.GetBaseUI<GetMountBoard>(ThisInfo.Type);

    /// <summary>The item is what a mount turned into that the player had already.</summary>
    public static void Show(MountData mount, ItemAmount? item)
    {
        // Queued before the board opens, so that it has something to present.
        showOnUiGetDatas.Enqueue(new(mount, item));
        if (instance is not { IsWorking: true }) UI.Dialog.ShowUI<GetMountBoard>(ThisInfo);
    }

    protected override void Present(OnUIGetMountData newcomer)
    {
        var (mount, item) = newcomer;
        labHeroName.Text = mount.Name;
        labLine.Text = mount.Intro;
        labTip.Text = DescribeGain(mount, item);
        stars.StarLayout(mount.BaseStar);
        Reveal(mount.Model);
        AltarShow.figure.Figure?.Get<GetMountUIShow>()!.ApplyOffset();
    }

    /// <summary>
    /// A duplicate tells how many souls it becomes. Otherwise the congratulation needs an owned
    /// mount that decomposes into at least 1 item; without that the line stays empty.
    /// </summary>
    static string DescribeGain(MountData mount, ItemAmount? item) =>
        item is not null ? $"已拥有此坐骑{mount.Name}，将转化为灵魂{item.Amount}个（灵魂可以用于升星）"
        : Client.Mount.MountInfos.GetValueOrDefault(mount.ID) is { Data.DecomposeItemData: not null, DecomposeItem.Amount: >= 1 }
            ? $"恭喜召唤出坐骑“{mount.Name}”"
        : "";
}

public sealed record OnUIGetMountData(MountData mountData, ItemAmount? itemInfo);
