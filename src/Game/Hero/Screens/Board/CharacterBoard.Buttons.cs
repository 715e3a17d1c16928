/*
 * Opens the dialogs for the hero on the board, mantras only once their feature is open. Giving
 * talents back runs from a price question through the server request to a notice and a refresh.
 */
namespace GameUI;

// The ways from the board to the dialogs of its hero.
public sealed partial class CharacterBoard
{
    public Button MantraBtn = null!;

    public void ShowCharacterLvUp() => CharacterLvUpDialog.Show();
    public void ShowCharacterSoul() => ItemSources.Show(ShowHeroInfo.Data.SoulStone!);
    public void ShowComboSkillDialog() => HeroDestinyDialog.Show(ShowHeroInfo.Data);
    public void ShowHeroCommentDialog() => HeroCommentDialog.Show(ShowHeroInfo);

    public void ShowMantraDialog()
    {
        if (FeatureDoor.IsOpen(Client.Mantra.GetFunc())) MantraDialog.Show(ShowHeroInfo);
    }

    /// <summary>Gives all talents back for gems.</summary>
    public void ResetTalent()
    {
        // Held here so that the confirmation acts on this hero even if the board shows another by
        // then.
        var hero = ShowHeroInfo;
        string question = $"是否花费{hero.ResetTalentGemCost}元宝重置天赋加点？\n可得{hero.StonesForTalents}个{hero.Data.SoulStone!.Name}";
        if (hero.GetResetTalentState() == HeroInfo.ResetTalentState.NoNeed) TextTip.Show("天赋未升级，不用重置");
        else NoticeTip.Show(NoticeTipData.Price(question, () => GiveTalentsBack(hero)));
    }

    static void GiveTalentsBack(HeroInfo hero)
    {
        // Read before the request, because the reply overwrites the stone count: 10 before and 25
        // after are announced as 15.
        int before = hero.NowSoulStone;
        // Gems are checked only after confirming.
        if (hero.GetResetTalentState() == HeroInfo.ResetTalentState.NoGem) GameUIInterface.ShowNoGemTip();
        else hero.ResetTalent(Answer);

        void Answer(bool isDone)
        {
            if (!isDone) return;
            NoticeTip.Show(new($"天赋重置成功，获得了 {hero.NowSoulStone - before} 个精魄", 1, "确定", null));
            Refresh();
        }
    }
}
