namespace Realm.Modules;

// Artifacts that change their owner.
sealed partial class ArtifactActions
{
    /// <summary>Takes an artifact from the player and gives it as it is, without the talents that it has put aside.</summary>
    internal JObject Release(int artifactID, int index)
    {
        var artifact = Find(artifactID, index);
        Check(!IsMain(artifact), "主神器无法赠送");
        Remove(artifact);
        return artifact.Json.Copy().AsObject();
    }

    /// <summary>Makes an artifact the player's and gives it with its new index.</summary>
    internal JToken Adopt(JObject artifact)
    {
        var copies = Me["Artifact"].OpenObject(artifact["ID"].AsInt());
        var adopted = artifact.Copy();
        int index = copies.FreeIndex();
        adopted["Index"] = index;
        copies[index] = adopted;
        return adopted.Copy();
    }
}
