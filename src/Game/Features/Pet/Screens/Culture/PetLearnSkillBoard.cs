/*
 * Teaches tame pets skills from three tabs. The board holds the shown pet in petInfo and the
 * chosen skill in skillData, and its list cells read both back whenever they refresh. SetData
 * needs petInfo, which the callback in Show fills in. Changing the pet or the tab leads through
 * ShowSkills to SetSkillDes, which settles the selection and the state of the learn button.
 * OnBuyClick checks the choice and asks for consent, then Learn sends the request and redraws the
 * board on success.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Teaches a pet a skill, for which it may forget another.</summary>
public sealed class PetLearnSkillBoard : DialogUI
{
    /// <summary>
    /// The numbers are tab positions, since ShowSkills casts the tab's index to this type; the
    /// order has to match the tab bar.
    /// </summary>
    enum SkillType { Nomal, Senior, Recommend }

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_LearnSkill, [BackGroundNoClick, "UI/Dialog/Pet/PetLearnSkillBoard"]);

    public LoopListContent PetContent = null!, SkillContent = null!;
    public TabBar tabs = null!;
    public PetSkill SkillItems = null!;
    public PetSkillItem SkillItem = null!;
    public CharacterRotate figure = null!;
    public Button learn = null!;

    [NotASetting] public PetInfo petInfo { get; private set; } = null!;
    [NotASetting] public PetSkillData? skillData { get; private set; }

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetLearnSkillBoard>(ThisInfo, board => board.petInfo = pet);

    public override void SetData()
    {
        PetContent.Refill(Client.Pet.GetPetList(static pet => !pet.IsWild), petInfo);
        ShowSkills(tabs.Current);
    }

    public void SetCurPetInfo(PetInfo pet)
    {
        petInfo = pet;
        PetContent.RefreshItemData();
        ShowSkills(tabs.Current);
    }

    public void ShowSkills(int tab)
    {
        // Compare before the next line overwrites tabs.Current, or a change of tab would go
        // unnoticed.
        if (tab != tabs.Current) SkillContent.ClearData();
        tabs.Current = tab;
        var offered = (SkillType)tab switch
        {
            SkillType.Nomal => Client.Pet.NormalSKillDatas,
            SkillType.Senior => Client.Pet.SeniorSkillDatas,
            _ => Client.Pet.GetRecommendSkills(petInfo.Kind),
        };
        // False sorts before true, so descending order puts known skills first. The sort is
        // stable: A, B, C with B known becomes B, A, C.
        List<PetSkillData> skills = [.. offered.OrderByDescending(IsKnown)];
        SkillContent.Refill(skills, skillData);
        SkillItems.SetData(petInfo);
        figure.ShowSingleHero(petInfo.Data);
        // The selection survives a change of pet or tab if the new list still has it; otherwise
        // the first skill is taken, or null from an empty list.
        SetSkillDes(skillData is not null && skills.Contains(skillData) ? skillData : skills.FirstOrDefault());
    }

    public void SetSkillDes(PetSkillData? skill)
    {
        skillData = skill;
        SkillItem.SetShown(skill is not null);
        if (skill is not null) SkillItem.SetData(skill.SkillData);
        learn.SetGrey(skill is null || IsKnown(skill) || skill.IsInborn);
        // Comes after skillData is set, because each cell compares itself with it to show its
        // mark.
        SkillContent.RefreshItemData();
    }

    public bool IsKnown(PetSkillData skill) => petInfo.PetSkillIDs.Contains(skill.PetSkillID);

    /// <summary>
    /// The known check precedes the inborn one, so a pet that already has its inborn skill is told
    /// that it is learned.
    /// </summary>
    public void OnBuyClick()
    {
        if (skillData is not { } skill) return;
        if (IsKnown(skill)) TextTip.Show("此技能已学会");
        else if (skill.IsInborn) TextTip.Show("专属技能与生俱来，别的宠物学不会");
        else if (Client.Me.Gold.Amount < Client.Pet.GetLearningCost(skill)) GameUIInterface.ShowNoGoldTip();
        else NoticeTip.Show(NoticeTipData.Loss("学习此技能可能使宠物遗忘当前已学会的技能，是否继续?", () => Learn(skill)));
    }

    void Learn(PetSkillData skill)
    {
        // The player may switch pets before the answer comes, so the taught pet is kept apart from
        // petInfo. Its skill IDs are copied to tell afterwards what was lost: 3, 5 before and 3, 9
        // after names skill 5.
        var pet = petInfo;
        var before = petInfo.PetSkillIDs.ToArray();
        Client.Pet.LearnSkill(pet, skill.PetSkillID, isDone =>
        {
            if (!isDone) return;
            string forgotten = string.Concat(before.Except(pet.PetSkillIDs).Select(static id => $"，忘了{Client.Pet.GetSkill(id)?.Name}"));
            TextTip.Show($"学会了{skill.SkillData.Name}{forgotten}");
            // The result is told even if the board has been closed, but a redraw needs a living
            // board. It then shows petInfo, the pet selected by now.
            if (IsDestroyed) return;
            SetCurPetInfo(petInfo);
            AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
        });
    }
}

/// <summary>A skill that is offered, with its price.</summary>
public sealed class LearnSkillItem : ListItem<PetSkillData>
{
    public Picture ImgIcon = null!, frameImg = null!;
    public Label TxtName = null!, TxtCost = null!;
    public Node ObjLearned = null!, ObjInborn = null!, ObjCost = null!, goChosen = null!;

    PetLearnSkillBoard Board => Node.GetAbove<PetLearnSkillBoard>()!;

    protected override string KnownAs => $"Skill_{Info.PetSkillID}";

    public override void RefreshData()
    {
        ImgIcon.Show(Info.SkillData.Icon);
        frameImg.Show(Client.Pet.GetPetSkillIconSprite(Info.Rating));
        TxtName.Text = Info.SkillData.Name;
        TxtCost.Write(Client.Pet.GetLearningCost(Info));
        bool isKnown = Board.IsKnown(Info);
        ObjLearned.Active = isKnown;
        ObjInborn.Active = Info.IsInborn && !isKnown;
        // A learned skill keeps its price unless it is inborn.
        ObjCost.Active = !Info.IsInborn;
        goChosen.Active = Board.skillData == Info;
    }

    public void Choose()
    {
        Board.SetSkillDes(Info);
        FocusManager.Ins.GoOnTo(Board.learn.Node);
    }
}
