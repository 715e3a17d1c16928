namespace GameClient;

public sealed partial class ModFriend
{
    /// <summary>Tells where the avatar stands, in thousandths.</summary>
    public void UploadPosition(int x, int y, int z, int sceneId) =>
        Client.DataPack.AddPack(new() { M = "Friend", A = "UploadPosition", P = [new JArray { x, y, z, sceneId }], NotShowWating = true });
}
