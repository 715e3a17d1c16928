namespace GameUI;

/// <summary>What the boards of a win share: the team stands there, and everybody's experience counts up.</summary>
public abstract class ExpResultBoard : DialogUI, IExpAnimation
{
    public TeamStage stage = null!;

    /// <summary>They take the team's members in their order.</summary>
    public HeroLvInfo[] herosData = [];

    /// <summary>Stays away after battles that bring the player no experience.</summary>
    public ExpGainBar playerLevel = null!;

    public override void SetData()
    {
        var battle = Client.Game.GameInfo;
        var members = (battle.Team?.Heros ?? []).Zip(battle.HerosOldExp ?? []).Where(static pair => pair.First is not null).ToList();
        stage.Show(members.ConvertAll(static pair => pair.First), "win");
        herosData.ShowEach(members, (place, pair) => place.SetData(pair.First!, pair.Second, stage));
        playerLevel.SetData(battle.MeOldExp, Client.Me.Level);
    }

    public void PlayHeroExpAnimation()
    {
        foreach (var place in herosData.Where(static place => place.Node.Active)) place.bar.Play();
    }

    public void PlayPlayerAnimation()
    {
        playerLevel.SetShown(playerLevel.HasGained);
        playerLevel.Play();
    }

    // The battle is closed by then, and new levels have made the heroes stronger.
    protected override void OnDisable()
    {
        if (Client.Ins is { Inited: true } && Client.Game.MapInfo is null) Client.Me.SyncTotalBattlePower(null);
    }
}

public static class ResultBoards
{
    /// <summary>Opens the board of a battle's end, with its fanfare.</summary>
    public static void Show<T>(BaseUIInfo info) where T : DialogUI
    {
        UI.Dialog.ShowUI<T>(info);
        AudioController.Instance?.SetBKMusic(UIType.None);
    }

    /// <summary>Tells those who wait for it, such as guides and tasks, that the player has seen how the battle ended.</summary>
    public static void TellOutcome(EventEnum outcome) => Client.EventMgr.Send(
        new ResultShown(Client.Game.Mode, Client.Game.MapData?.MapID ?? 0, Client.Game.GameInfo.ClearRank) { What = outcome });
}
