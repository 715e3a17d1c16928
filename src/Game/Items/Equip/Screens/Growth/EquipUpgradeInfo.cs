/*
 * Shows one piece with the step open to it: feeding materials, breaking through a full level, or
 * rising in quality. SetData takes the intensifier from the piece and must run before any button
 * does. Each button checks the state first, then sends the step with a local Answer, which redraws
 * the panel and raises Grew only when the step succeeded and the panel still exists. UpdateInfo
 * draws the whole panel, UpdateEquipInfo only the bar and the feeding cost, which change with each
 * chosen material.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// A piece on the anvil beside the materials, with the one step that it can take now. What is chosen shows on its bar at once;
/// the bag and the piece itself change only with the reply.
/// </summary>
public sealed class EquipUpgradeInfo : Component
{
    EquipInfo piece = null!;
    IReadOnlyCollection<EquipInfo> all = [];
    EquipIntensifier intensifier = null!;

    public EquipmentIcon EquipIcon = null!;
    public Label labName = null!, Describe = null!;
    public RunningNumber score = null!;
    public LevelBar Progress = null!;
    public LoopListContent ScrollContent = null!;
    public Node goNoMaterial = null!;
    public Button raiseAll = null!, inputDo = null!, breakDo = null!, upgradeDo = null!, sources = null!;

    /// <summary>The three steps and the word that there is none; one of them is seen.</summary>
    public Node Input = null!, Break = null!, Upgrade = null!, goPerfect = null!;
    public CostRow InputBtn = null!, breakBtn = null!, upgradeBtn = null!;

    /// <summary>Sparks that switch themselves off.</summary>
    public Node UpgradeSuccess = null!, breakSuccess = null!;

    public Signal Grew { get; } = new();

    /// <param name="together">The pieces that one press raises as far as they can grow; without any, this one.</param>
    public void SetData(EquipInfo info, IReadOnlyCollection<EquipInfo>? together = null)
    {
        // The intensifier belongs to this piece, so the fields are set together before anything is
        // drawn from them. Without a group, RaiseAll works on this piece alone.
        piece = info;
        intensifier = info.GetIntensifier();
        all = together ?? [info];
        ShowMaterials();
        UpdateInfo(run: false);
    }

    /// <summary>Follows what the player has come by meanwhile; with new materials it begins anew.</summary>
    public void TakeNewMaterials()
    {
        if (piece is null) return; // its screen was made anew, and has them shown next
        // Compares the sum of the listed materials with the sum in the bag: 30 listed against 35
        // owned starts anew through SetData, while equal sums keep the intensifier with what is
        // already chosen in it and only redraw.
        int listed = intensifier.MatList.OfType<IntensifierMat>().Sum(static material => material.TotalAmount);
        if (listed != Client.Bag.GetItems(ItemType.IntensifyMat).Sum(static stack => stack.Amount)) SetData(piece, all);
        else UpdateInfo(run: false);
    }

    /// <summary>Shows what a step has brought, or tells why it can't be taken.</summary>
    public bool Accepts(EquipIntensifyState state)
    {
        // Receives OK as well as the refusals. The bar is redrawn in either case, so it follows
        // the choice even when the step can't be taken.
        EnchantCallBackMsg.CheckEnchatState(state);
        UpdateEquipInfo(run: true);
        return state == EquipIntensifyState.OK;
    }

    public void OnCheckedOnclick()
    {
        if (Accepts(intensifier.GetIntensifyState())) intensifier.Intensify(Answer);

        void Answer(bool isDone)
        {
            if (!isDone) return;
            // Sent before the check for a destroyed panel, because the step counts for tasks even
            // if the player has left the screen meanwhile. Only the drawing below needs the panel.
            Client.EventMgr.SendEvent(EventEnum.Task_EquipIntensify, []);
            if (IsDestroyed) return;
            ShowMaterials();
            Celebrate(UpgradeSuccess, AudioName.Audio_Exp_Up);
        }
    }

    public void OnBreakOnClick()
    {
        // Each refusal has its own message; any state not named here goes through to the request.
        switch (piece.GetBreakState())
        {
            case BreakState.NotItem: TextTip.Show("突破材料不足"); break;
            case BreakState.NotFullExp: TextTip.Show("未灌注满,不能突破"); break;
            case BreakState.AlreadyMaxLevel: TextTip.Show("等级已达上限,无需突破"); break;
            default: intensifier.Break(Answer); break;
        }

        void Answer(bool isDone)
        {
            if (isDone && !IsDestroyed) Celebrate(breakSuccess, AudioName.Audio_Equipment);
        }
    }

    public void OnUpgradeOnClick()
    {
        switch (piece.UpgradeState())
        {
            case UpgradeState.NotItem: TextTip.Show("升品材料不足"); break;
            case UpgradeState.NotMaxLevel: TextTip.Show("未突破最高等级,不能升品"); break;
            case UpgradeState.AlreadyMaxRating: TextTip.Show("当前已达最高品阶,无需升品"); break;
            case UpgradeState.LockUpgrade: TextTip.Show($"{piece.NextRatingData()!.Name}只能通过天工打造"); break;
            default: intensifier.Upgrade(Answer); break;
        }

        void Answer(bool isDone)
        {
            if (!isDone || IsDestroyed) return;
            // The piece has a new quality now, so the intensifier and the material list are taken
            // anew before listeners of Grew and the dialog look at it.
            SetData(piece, all);
            Grew.Send();
            EquipRatingUpDialog.Show(piece);
        }
    }

    /// <summary>Offers to take all steps at once that lead to higher levels.</summary>
    public void RaiseAll()
    {
        // The group and its sum of levels are kept from before the request, since SetData may put
        // another group into the field until the reply comes. Answer needs both to measure what
        // this very plan has brought.
        var pieces = all;
        int before = LevelsOf(all);
        var plan = new EquipPlan(pieces);
        if (plan.Levels > 0)
        {
            string costs = string.Join("、", plan.Costs.Select(static cost => $"{cost.Data.Name}x{cost.Amount:#,0}"));
            NoticeTip.Show(NoticeTipData.Price($"连续强化{plan.Levels}级，将消耗：\n{costs}", () => plan.Follow(Answer), "强化"));
        }
        else if (plan.Shortage is { } lacking)
        {
            // The hint to feed some materials is added only if at least one piece of the group
            // still has a next material to take.
            bool takesMore = pieces.Any(static one => one.NextMaterial is not null);
            TextTip.Show($"{lacking.Name}不足，还升不了一级{(takesMore ? "，可以先灌注一些" : "")}");
        }
        else EnchantCallBackMsg.CheckEnchatState(EquipIntensifyState.AlreadyMaxLevel);

        // Some steps may have been taken before one was refused.
        void Answer(bool isDone)
        {
            // A refusal midway still counts as growth if levels were gained: with a sum of 12
            // before and 15 after, the task event and the sparks come although isDone is false.
            bool hasGrown = isDone || LevelsOf(pieces) > before;
            if (hasGrown) Client.EventMgr.SendEvent(EventEnum.Task_EquipIntensify, []);
            if (IsDestroyed) return;
            // Comes before Celebrate, which doesn't refill the material list itself.
            SetData(piece, all);
            if (hasGrown) Celebrate(UpgradeSuccess, AudioName.Audio_Exp_Up);
        }

        static int LevelsOf(IEnumerable<EquipInfo> pieces) => pieces.Sum(static one => one.EnhantLevel);
    }

    public void ShowRule() => EquipUpgradeRuleDialog.Show();
    public void FindMaterials() => GetPlaceDialog.Show(Client.Item.FindItemByType(ItemType.IntensifyMat)!);

    void ShowMaterials()
    {
        ScrollContent.Refill(intensifier.MatList.ToList());
        goNoMaterial.Active = intensifier.MatList.Count == 0;
    }

    void Celebrate(Node sparks, AudioName sound)
    {
        AudioController.Instance?.SetAudio(sound);
        // Switching off first makes the sparks start over if those of the last step are still
        // showing; setting true on an active node would change nothing.
        sparks.Active = false;
        sparks.Active = true;
        EquipIcon.Jump();
        UpdateInfo(run: true);
        Grew.Send();
    }

    void UpdateInfo(bool run)
    {
        // EnhantLevel is the level broken through to, Level.Level the one that the fed experience
        // has reached. With 3 and 4 the piece is full and waits for its break; with 3 and 3 it
        // takes more materials. The four nodes below split these cases so that exactly one is
        // active.
        bool isAtTop = piece.EnhantLevel >= piece.Level.MaxLevel, isFull = piece.EnhantLevel < piece.Level.Level;
        EquipIcon.SetInfo(piece);
        labName.Text = piece.FullName;
        Describe.Text = EquipSheet.AttributesOf(piece);
        score.Show(piece.TotalGearScore, run);
        raiseAll.SetGrey(new EquipPlan(all).Levels == 0);
        Input.Active = !isAtTop && !isFull;
        Break.Active = !isAtTop && isFull;
        Upgrade.Active = isAtTop && piece.Rating < piece.Data.MaxRating;
        goPerfect.Active = isAtTop && piece.Rating >= piece.Data.MaxRating;
        sources.Node.GetOrAdd<FocusItem>().FirstFocus = Break.Active || Upgrade.Active; // beside the step, which pays
        if (Break.Active && piece.BreakStones is { } forBreak) breakBtn.SetData(forBreak.Data, forBreak.Amount);
        if (Upgrade.Active && piece.UpgradeStones is { } forRise) upgradeBtn.SetData(forRise.Data, forRise.Amount);
        breakDo.SetGrey(piece.GetBreakState() != BreakState.CanBreak);
        upgradeDo.SetGrey(piece.UpgradeState() != UpgradeState.CanUpgrade);
        UpdateEquipInfo(run);
    }

    void UpdateEquipInfo(bool run)
    {
        // This level comes from the intensifier and includes the chosen materials, while reached
        // is the piece's own level. Their difference shows whether the choice would fill the
        // current level.
        var level = intensifier.NowInfo.Level;
        int reached = piece.EnhantLevel;
        int span = level.GetLevelMaxExp(reached);
        InputBtn.SetData(Client.Item.Gold, intensifier.TotalGold);
        inputDo.SetGrey(intensifier.GetIntensifyState() != EquipIntensifyState.OK);
        // The highest level is tested first. When the choice passes the current level, say from 3
        // to 4, NowLevelExp would count within level 4, so the bar stays full at level 3 and reads
        // span/span.
        if (reached >= level.MaxLevel) Progress.Show(reached, 1, "已强化至满级", run);
        else if (reached < level.Level) Progress.Show(reached, 1, $"{span}/{span}", run);
        else Progress.Show(reached, level.Progress, $"{level.NowLevelExp}/{level.NowLevelMaxExp}", run);
    }
}
