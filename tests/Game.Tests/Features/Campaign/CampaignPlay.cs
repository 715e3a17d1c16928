/*
 * Signs an account in and plays campaign battles through the same buttons a player presses. SignIn
 * has to come first, because it creates the stage that the other helpers and Dispose use. A battle
 * then runs through OpenLevel, Fight, Win and Leave, and each of them lets the game run on until
 * the next has its button to press.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>What tests share in which somebody plays the campaign by pressing.</summary>
public abstract class CampaignPlay : IDisposable
{
    private protected SignedInStage stage = null!;

    public void Dispose() => stage.Dispose();

    protected static List<GameLevelButton> Stops() => Studio.Find<GameLevelButton>(UI.Ins.Node);

    private protected void SignIn(Account account, int wonUpTo = 0)
    {
        stage = new(account);
        if (wonUpTo > 0) CampaignShortcuts.WinUpTo(wonUpTo);
        CampaignShortcuts.SaveTeam([.. Client.Me.GetMyHeros().Take(5).Select(static hero => hero.Data.ID)]);
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    protected void PressLevel(int mapID) => stage.Press(Stops().Find(stop => stop.info?.Data.MapID == mapID)!.levelIcon.Node);

    protected void OpenLevel(int mapID)
    {
        GameLevelInfoDialog.Show(Client.Campaign[mapID]!, true, -1);
        stage.Run(1);
    }

    protected void Fight()
    {
        stage.Press("挑战");
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
    }

    protected void Win()
    {
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory, PlayedLevel.KillEnemies);
        stage.Run(4);
    }

    protected void Leave(string button)
    {
        stage.Press(button);
        // Both conditions count: the map has to be gone and the loading bar too before anything
        // can be pressed.
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
        stage.Run(1);
    }
}
