/*
 * Spends material and, if wished, tickets on an attempt to raise the board's artifact by one
 * level. The tickets list has an entry for each ticket placed, so a kind can occur several times;
 * the icons change it through AddTicket and RemoveTicket, and ShowTickets redraws the chance and
 * the counts. DoBreach sends the list and opens the result dialog; after a failed attempt this one
 * stays open.
 */
namespace GameUI;

/// <summary>Tries to carry the artifact on the board to its next level; tickets better the chance.</summary>
public sealed class ArtifactBreachDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArtifactBreach, [BackGround, "UI/Dialog/Artifact/ArtifactBreachDialog"]);

    const int Sure = 100; // percent

    readonly List<ItemData> tickets = [];

    public CommonArtifactIcon beforeIcon = null!, afterIcon = null!;
    public Label txtProbability = null!, txtUseTicket = null!, txtRemain = null!;
    public CostRow cost = null!;
    public ArtifactBreachIcon[] TicketIcons = [];

    static ArtifactInfo Artifact => ArtifactBoard.Shown;
    static int MostTickets => Client.System.GetMiscValue<int>("Artifact.MostTickets");

    public static void Show() => UI.Dialog.ShowUI<ArtifactBreachDialog>(ThisInfo);

    public override void SetData()
    {
        // The preview gets an ArtifactInfo of its own to raise, from level 10 to 11 for example,
        // as the real one must not rise yet.
        var risen = new ArtifactInfo(Artifact);
        risen.Level.SetLevel(Artifact.Level + 1);
        beforeIcon.SetData(Artifact);
        afterIcon.SetData(risen);
        cost.SetData(Client.Artifact.ArtifactBreachMat.Data, Artifact.BreachMatAmount);
        ShowTickets();
    }

    public override void Renew() => ShowTickets();

    public int CountOf(ItemData ticket) => tickets.Count(chosen => chosen == ticket);

    public bool AddTicket(ItemData ticket)
    {
        // Places and stock both limit the choice: with 2 tickets of a kind owned, a third is
        // refused even if places are free.
        if (tickets.Count >= MostTickets || CountOf(ticket) >= ticket.NowAmount) return false;
        // Tested before adding, so the last ticket may overshoot: at 95% one worth 10 is still
        // taken, the label stops at 100%, and the next is refused.
        if (Artifact.BreachRate(tickets) >= Sure)
        {
            TextTip.Show("已经必定成功，不用再放了");
            return false;
        }
        tickets.Add(ticket);
        ShowTickets();
        return true;
    }

    public void RemoveTicket(ItemData ticket)
    {
        tickets.Remove(ticket);
        ShowTickets();
    }

    public void DoBreach()
    {
        if (Artifact.GetBreachStatus() == ArtifactBreachStatus.NoMat)
        {
            TextTip.Show("龙晶数量不足，无法突破");
            return;
        }
        // Taken before the request, because the artifact may have risen by the time the result is
        // shown.
        var before = new ArtifactInfo(Artifact);
        Artifact.Breach(tickets, (isDone, isBreached) =>
        {
            // isDone tells whether the request went through, isBreached whether the attempt
            // succeeded. A failed attempt still shows a result, with null for the risen artifact.
            if (!isDone || IsDestroyed) return;
            if (isBreached) CloseScreen();
            ArtifactResultDialog.Show(before, isBreached ? Artifact : null);
        });
    }

    void ShowTickets()
    {
        var kinds = Client.Item.GetItems(ItemType.ArtifactBreachTicket);
        foreach (var kind in kinds)
            while (CountOf(kind) > kind.NowAmount) tickets.Remove(kind); // a breach that failed has used them up
        TicketIcons.ShowEach(kinds, static (icon, kind) => icon.SetIconData(kind));
        txtProbability.Text = $"{Math.Min(Artifact.BreachRate(tickets), Sure)}%";
        txtRemain.Text = $"拥有龙晶 {Client.Artifact.ArtifactBreachMat.Amount}";
        txtUseTicket.Text = $"{MostTickets - tickets.Count}/{MostTickets}";
    }
}

/// <summary>A kind of ticket; one that the player hasn't leads to its sources.</summary>
public sealed class ArtifactBreachIcon : AmountChoiceItem
{
    ItemData ticket = null!;

    ArtifactBreachDialog Dialog => Node.GetAbove<ArtifactBreachDialog>()!;

    public void SetIconData(ItemData kind)
    {
        Show(ticket = kind, Dialog.CountOf(kind), kind.NowAmount, kind.ItemParam);
        worth.Text += "%";
        itemIcon.SetGrey(kind.NowAmount == 0);
    }

    protected override bool Add()
    {
        // With none owned this opens the sources, and AddTicket then returns false, since 0 placed
        // is not below 0 owned.
        if (ticket.NowAmount == 0) GetPlaceDialog.Show(ticket);
        return Dialog.AddTicket(ticket);
    }

    protected override void Remove() => Dialog.RemoveTicket(ticket);
}
