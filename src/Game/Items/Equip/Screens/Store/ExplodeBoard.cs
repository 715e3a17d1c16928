namespace GameUI;

/// <summary>A shelf for breaking pieces up and nothing else. Nothing leads here: the smithy's store does the same.</summary>
public sealed class ExplodeBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Explode, [MenuBackground, "UI/Dialog/Equip/ExplodeBoard"]) { SortIndex = 0 };

    /// <summary>The qualities that are listed; none means all.</summary>
    readonly HashSet<int> ChooseRating = [];

    public EquipShelf shelf = null!;

    public static void Show() => UI.Dialog.ShowUI<ExplodeBoard>(ThisInfo);

    public override void SetData()
    {
        shelf.IsListed = piece => ChooseRating.Count == 0 || ChooseRating.Contains(piece.Rating);
        shelf.SetEquipListInfo(EquipShelf.AllTypes);
    }

    public override void Renew() => shelf.Refresh();

    public void Explode(EquipInfo piece) => ExplodeDialog.Show(piece);
    public void ChooseRatings() => ExplodeTipDialog.Show(ChooseRating);
}

/// <summary>Lets the player tick qualities.</summary>
public sealed class ExplodeTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExplodeTip, [BackGround, "UI/Dialog/Equip/ExplodeTipDialog"]);

    HashSet<int> ratings = null!;

    /// <summary>From the lowest quality.</summary>
    public Toggle[] Toggles = [];

    /// <summary>Shows these as ticked, and changes them when the player agrees.</summary>
    public static void Show(HashSet<int> ratings) => UI.Dialog.ShowUI<ExplodeTipDialog>(ThisInfo, dialog => dialog.ratings = ratings);

    public override void SetData()
    {
        for (int i = 0; i < Toggles.Length; i++) Toggles[i].On = ratings.Contains(i + 1);
    }

    public void Check()
    {
        ratings.Clear();
        ratings.UnionWith(Enumerable.Range(1, Toggles.Length).Where(rating => Toggles[rating - 1].On));
        CloseScreen();
    }
}
