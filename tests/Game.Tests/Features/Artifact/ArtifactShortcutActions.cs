using Realm.Actions;

namespace Game.Tests.Features;

/// <summary>Spares tests the many levels until an artifact's talents are open.</summary>
sealed class ArtifactShortcutActions : ModuleActions
{
    public void Grow(int artifactID, int level, params JToken[] talents)
    {
        var artifact = Me["Artifact"][artifactID]["1"];
        artifact["Level"] = level;
        artifact["Skill"] = JArray.From(talents, static talent => talent.Copy());
    }
}
