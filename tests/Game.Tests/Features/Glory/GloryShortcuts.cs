using Realm.Actions;

namespace Game.Tests.Features;

sealed class GloryShortcutActions : ModuleActions
{
    /// <summary>Gives the player this score.</summary>
    public void Reach(int score) => OpenRanking("GloryScores").Enter(Me.ID, score);
}
