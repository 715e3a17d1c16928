/*
 * Draws the chosen recipe as the piece it would give, with its materials, gold and optional stone,
 * and has it made. UpdateInfo takes the recipe and ShowStock redraws it against the present stock;
 * ShowRatingStone and SetRatingStone end there too. BtnSynthesis checks the state and calls Fuse,
 * whose reply comes to Answer; after the effect, ShowGetEquip resets the stone and presents the
 * piece. Without a recipe data is null, which only UpdateInfo and ShowStock allow for.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The piece that lies on the anvil, what it takes, and the making of it.</summary>
public sealed class SynthesisInfo : Component
{
    public EquipmentIcon EquipIcon = null!;
    public HeldTip equipTip = null!;
    public Label labName = null!, labWorth = null!;
    public BranchItem[] Items = [];
    public CostRow Cost = null!;
    public Node goRecipe = null!, goReady = null!;
    public Button make = null!;

    /// <summary>Whether a stone is to decide the quality; its place, and what that shows with and without one.</summary>
    public Toggle toggle = null!;
    public Node goStone = null!, goNoStone = null!;
    public BranchItem Item = null!;

    public UIEffect_Equip SynthesisSuccess = null!;
    public CharacterStateShow smithy = null!;

    /// <summary>Keeps clicks away until the piece is done.</summary>
    public Node goBusy = null!;

    [NotASetting] public EquipData? data { get; private set; }
    [NotASetting] public ItemData? RatingStone { get; private set; }
    /// <summary>
    /// Null while the toggle is off, even if a stone was chosen; RatingStone keeps that choice for
    /// when the toggle goes on again.
    /// </summary>
    ItemData? UsedStone => toggle.On ? RatingStone : null;
    /// <summary>
    /// Rebuilt at each reading, so it follows the toggle and the stone; without a stone the preview
    /// gets rating 0. Needs data to be set.
    /// </summary>
    EquipInfo Outcome => data!.Preview(UsedStone?.ItemParam ?? 0);

    /// <summary>Another piece begins without a stone.</summary>
    public void UpdateInfo(EquipData? equip)
    {
        // The same recipe again keeps its stone and toggle, and only the stock is redrawn.
        if (equip != data)
        {
            data = equip;
            RatingStone = null;
            toggle.On = false;
        }
        ShowStock();
    }

    /// <summary>Holds the recipe against what the player has now.</summary>
    public void ShowStock()
    {
        goRecipe.Active = data is not null;
        if (data is null) return;
        Client.Equip.CheckNotify(); // or the dot would show the stock of a frame ago
        EquipIcon.SetInfo(Outcome);
        labName.Text = data.Name;
        string level = WearerCheck.LevelOf(data, UIData.StrColorLightRed);
        string careers = WearerCheck.CareersOf(data, UIData.StrColorLightRed);
        labWorth.Text = $"{level}级 · {careers} · 评分 {Outcome.GearScore}";
        Items.ShowEach(data.SubItems, ShowMaterial);
        Cost.SetData(Client.Item.Gold, data.GoldCost ?? 0);
        goReady.Active = data.NotifyMark;
        // Judged with the same stone as in BtnSynthesis, so the grey button and the refusal agree.
        make.SetGrey(data.GetFuseState(UsedStone) != EquipFuseState.CanBeFused);
        toggle.SetShown(data.RatingStoneCount > 0);
        goStone.Active = toggle.On;
        goNoStone.Active = RatingStone is null;
        Item.SetShown(RatingStone is not null);
        if (RatingStone is not null) Item.SetData(RatingStone, data.RatingStoneCount);
    }

    public void ShowRatingStone()
    {
        if (toggle.On && data!.IsOnlyRating)
        {
            TextTip.Show("当前装备无需使用天工");
            toggle.On = false;
        }
        ShowStock();
    }

    public void ChooseRatingStone() => ChooseRatingStoneTwoDialog.Show(data!, SetRatingStone);

    public void SetRatingStone(ItemData stone)
    {
        RatingStone = stone;
        ShowStock();
    }

    public void BtnSynthesis()
    {
        switch (data!.GetFuseState(UsedStone))
        {
            case EquipFuseState.NeedSubItem: TextTip.Show("材料不足，无法打造"); break;
            case EquipFuseState.NeedRatingStone: TextTip.Show("天工数量不足，无法打造"); break;
            case EquipFuseState.NoGold: TextTip.Show("金币不足，无法打造"); break;
            // Must stand before the plain case: with the toggle on and no stone chosen, UsedStone
            // is null, and the piece would be made as if no stone were wanted.
            case EquipFuseState.CanBeFused when toggle.On && RatingStone is null: ChooseRatingStone(); break;
            case EquipFuseState.CanBeFused: WearerCheck.AskFirst(data, "打造", () => data.Fuse(UsedStone, Answer)); break;
        }
    }

    protected override void OnCreate() => equipTip.Show = () => EquipInfoTipDialog.Show(Outcome, EquipIcon.Node);
    protected override void OnDisable() => goBusy.Active = false;

    static void ShowMaterial(BranchItem slot, ItemAmount material)
    {
        slot.SetData(material.Data, material.Amount);
        if (material.Data.ItemType == ItemType.EquipScroll) slot.itemIcon.labName.Write("图谱");
    }

    void Answer(bool isDone, EquipInfo? made)
    {
        if (!isDone) TextTip.ShowFailed("打造失败");
        // The answer may come when this page no longer works; a failure is still told, but no
        // effect is started.
        if (!isDone || !IsWorking) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_EquipStore_Crafting);
        goBusy.Active = true;
        smithy.Stage.Get<Smithy>()!.Work();
        SynthesisSuccess.Play(() => ShowGetEquip(made!));
    }

    void ShowGetEquip(EquipInfo made)
    {
        goBusy.Active = false;
        // Cleared before ShowStock, so that the anvil shows the next piece without a stone.
        RatingStone = null;
        toggle.On = false;
        ShowStock();
        FocusManager.Ins.Forget(make.Node.GetOrAdd<FocusItem>()); // or one press too many after the news would make another
        GetEquipDialog.Show(made);
    }
}
