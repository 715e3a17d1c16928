using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// The choice between the two leads, who stand in the scene behind it. Dragging turns the one in front, a press has them answer, and one
/// on the other calls that one.
/// </summary>
public sealed class ChooseHeroBoard : FirstHeroBoard, IDraggable, IClickable
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_ChooseHero, ["UI/Dialog/Misc/ChooseHeroBoard"], 0, true, false);

    /// <summary>The man first, in all three.</summary>
    public int[] heroID = [];
    public Picture[] faces = [];
    public Node[] goSelected = [];

    public Motion tweShow = null!;
    public Button setOut = null!;
    public ChoosedHeroInfo heroInfo = null!;

    public static ChooseHeroBoard? instance => UI.Dialog.GetBaseUI<ChooseHeroBoard>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<ChooseHeroBoard>(ThisInfo);

    /// <summary>Shows or hides what one of the skills does; the lead in front gives a taste of it.</summary>
    public static void ShowDescription(int index, bool show)
    {
        instance?.heroInfo.gSkillDesc.ElementAtOrDefault(index)?.Active = show;
        if (show) ChooseHeroCamera.instance?.ShowSkill(index);
    }

    public override void SetData()
    {
        base.SetData();
        foreach (var (face, id) in faces.Zip(heroID)) face.Show(Client.Hero[id]!.Icon.Content);
        Choose(0);
    }

    public override void ResetData() => tweShow.ResetToStart();

    public void ShowNanzhu() => Press(0);
    public void Shownvzhu() => Press(1);

    public void ShowHeroInfo(int id)
    {
        if (Client.Hero[id] is not { } hero)
        {
            Log.Error("***** Hero is null !*****");
            return;
        }
        CurrentHeroID = id;
        heroInfo.SetData(hero);
        tweShow.Restart();
    }

    void IClickable.OnClick(Pointer pointer)
    {
        if (ChooseHeroCamera.instance is not { } stage) return;
        if (stage.IsBehindAt(pointer.Position)) Choose(1 - Array.IndexOf(heroID, CurrentHeroID));
        else if (stage.IsInFrontAt(pointer.Position)) stage.Greet();
    }

    bool IDraggable.OnDragStart(Pointer pointer) => true;
    void IDraggable.OnDrag(Pointer pointer) => ChooseHeroCamera.instance?.TurnLead(-pointer.Move.X / 2);
    void IDraggable.OnDragEnd(Pointer pointer) { }

    /// <summary>With keys, setting out comes after the leads: whoever still presses through the opening would have chosen unseen.</summary>
    void Press(int lead)
    {
        Choose(lead);
        FocusManager.Ins.FocusDelayed(setOut.Get<FocusItem>());
    }

    void Choose(int lead)
    {
        if (heroID.Length == 0) Log.Error("当前可选英雄为空");
        if (heroID.Length == 0 || CurrentHeroID == heroID[lead]) return;
        for (int i = 0; i < goSelected.Length; i++) goSelected[i].Active = i == lead;
        if (lead == 0) ChooseHeroCamera.instance?.ShowNanzhu();
        else ChooseHeroCamera.instance?.ShowNvzhu();
        ShowHeroInfo(heroID[lead]);
    }
}

/// <summary>What there is to know of a lead: who they are, five bars that grow into place, and skills that tell more while held.</summary>
public sealed class ChoosedHeroInfo : Component
{
    const float AddTime = 0.2f;

    Tween? growing;

    public Label Name = null!, JobName = null!, Story = null!, Style = null!;
    public Picture Job = null!;
    public StarRow Stars = null!;
    public ProgressBar BaseLifeSlider = null!, PhysicalDefenseSlider = null!, MagicalDefenseSlider = null!,
        PhysicalAttackSlider = null!, MagicalAttackSlider = null!;

    /// <summary>One of each for every skill that is shown.</summary>
    public CommonItemIconClick[] SkillIcons = [];
    public Label[] SkillDesc = [];
    public Node[] gSkillDesc = [];

    public void SetData(HeroData row)
    {
        Name.Text = row.Name;
        Story.Text = row.Description;
        JobName.Text = row.Career!.Name;
        Stars.Value = row.InitRank;
        Job.Show(row.Career.Icon);
        Style.Text = Client.System.GetMiscValue<string>($"Player.LeadStyle_{row.ID}");
        foreach (var (place, icon) in SkillIcons.Index())
        {
            var skill = row.Skills[place]!;
            icon.sprIcon.Show(skill.Icon);
            icon.labName!.Text = skill.Name;
            icon.ShowDescription = (_, isHeld) => ChooseHeroBoard.ShowDescription(place, isHeld);
            SkillDesc[place].Text = skill.GetDescription();
        }
        growing?.Kill();
        growing = Tween.Number(this, 0, 1, AddTime, share => ShowBars(row, share)).Ease(Easing.Linear);
    }

    // Each is measured against the hero who has most of it.
    void ShowBars(HeroData row, float share)
    {
        var best = Client.Hero;
        BaseLifeSlider.Value = share * row.Life_a / best.MaxBaseLife;
        PhysicalDefenseSlider.Value = share * row.PArmor_a / best.MaxPArmor;
        MagicalDefenseSlider.Value = share * row.MArmor_a / best.MaxMArmor;
        PhysicalAttackSlider.Value = share * row.PAttack_a / best.MaxPAttack;
        MagicalAttackSlider.Value = share * row.MAttack_a / best.MaxMAttack;
    }
}
