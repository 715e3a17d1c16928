/*
 * Draws the exclusive weapons as a grid of pictures on the dialog node, after signing in, and
 * shoots the result.
 */
namespace Game.Tests.Items.Exclusive;

static class ExclusiveSheets
{
    const int InRow = 8, Cell = 150;

    /// <summary>The weapons that belong to one hero alone.</summary>
    [Sheet]
    static void OwnWeapons(Studio studio)
    {
        studio.SignIn();
        foreach (var (i, weapon) in Client.Exclusive.ExclusiveEquipDatas.Values.Index())
        {
            var place = new Node(weapon.Name, UI.Dialog.Node).Add<UiRect>();
            place.SizeDelta = new(Cell - 10);
            // Centres eight columns and four rows: entry 9 is in column 1 of row 1, at (-375, 75).
            place.AnchoredPosition = new((i % InRow - (InRow - 1) / 2f) * Cell, (1.5f - i / InRow) * Cell);
            place.Node.Add<Picture>().Image = weapon.Weapon;
        }
        studio.Run(3);
        studio.Shoot();
    }
}
