using System.Numerics;
using OrvPlugin.Update;

namespace Game;

/// <summary>Turns the names that game data use into skills and nodes.</summary>
public static class SceneObjectUtility
{
    /// <summary>The sample of a skill, or null.</summary>
    public static SkillBase? LoadSkillFromUpdate(string name)
    {
        string path = $"skill/{name}";
        if (!Resources.Exists<Template>(path))
        {
            Action<string> tell = name.Contains('/') ? Log.Error : Log.Info; // the others may say what a passive skill raises
            tell($"技能{name}不存在！");
        }
        else if (GameResources.Load(path) is { } template) return SkillBase.Of(template);
        return null;
    }

    /// <summary>A new node of a buff's effect; null when there is none, which the log says once.</summary>
    public static Node? LoadBuffFromUpdate(string name, Node? parent = null) =>
        GameResources.Load($"effects/buff/{name}")?.Build(parent);

    public static Node? LoadAndIns(string name, Vector3 position = default, Quaternion? rotation = null) =>
        Template.Build(name, setup: made =>
        {
            made.WorldPosition = position;
            made.WorldRotation = rotation ?? Quaternion.Identity;
        });

    /// <param name="lossyScaleOne">Whether it keeps its own size.</param>
    public static void SetSceneObjectParent(Node obj, Node parent, bool lossyScaleOne)
    {
        obj.SetParent(parent);
        obj.SetPose(Vector3.Zero, Quaternion.Identity, lossyScaleOne ? obj.Scale : Vector3.One);
    }
}

public static class GameUtils
{
    /// <summary>The template of a hero's character, or null.</summary>
    public static Template? LoadHeroTemplate(int heroID) =>
        Client.Hero[heroID] is { } hero ? GameResources.Load($"hero/{hero.Prefab}") : null;
}
