/*
 * Offers a list of starting powers, previews the chosen one on the board's item, and starts the
 * game once its price is paid. Show must come before Select and Play, which both index into the
 * list it keeps.
 */
namespace ShootMerge;

/// <summary>Sells a start with one of the highest numbers that the player has reached.</summary>
public sealed class SelectNumPage : Component
{
    public GameBoard board = null!;

    /// <summary>Holds the choices: blocks with a button and a ring named "Chosen".</summary>
    public Node Items = null!;

    public Node free = null!, paid = null!;
    public Label TxtCost = null!;

    List<int> choices = [];
    int curIndex;

    /// <summary>
    /// Takes the power, not the number shown: 9, which stands for 512, costs 200.
    /// </summary>
    public static int GetPrice(int pow) => pow switch { 1 => 0, 9 => 200, 10 => 500, _ => 1000 };

    public void Show(List<int> pows)
    {
        Node.Active = true;
        choices = pows;
        // Slots beyond the end of the list are switched off, and choices beyond the last slot
        // don't appear.
        foreach (var (i, slot) in Items.Children.Index())
        {
            slot.Active = i < pows.Count;
            if (slot.Active) slot.Get<BlockItem>()!.Init(pows[i]);
        }
        Select(0);
    }

    public void Select(int index)
    {
        curIndex = index;
        foreach (var (i, slot) in Items.Children.Index()) slot.Find("Chosen")!.Active = i == index;
        free.Active = index == 0;
        paid.Active = index > 0;
        TxtCost.Write(GetPrice(choices[index]));
        board.Item.Init(choices[index], 0);
    }

    public void Play()
    {
        // Without enough gems the page stays open with its choice kept.
        if (!ModMenu.Bag.CostGem(GetPrice(choices[curIndex])))
        {
            ShopDialog.Show();
            return;
        }
        if (curIndex > 0) AudioManager.Play("ui/coin");
        Node.Active = false;
        board.StartGame(choices[curIndex], curIndex);
    }
}
