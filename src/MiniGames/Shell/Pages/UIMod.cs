namespace OrvUI;

/// <summary>
/// A stack that knows its layouts by name. "UI/HallBoard" is looked for in the game's own folder, such as ui/TGame, and then in ui/Shell.
/// </summary>
public sealed class UIMod : UIStack
{
    /// <summary>The game's own folder below content/ui.</summary>
    [NotASetting] public string Folder { get; set; } = "";

    public Template GetTemplate(string name)
    {
        string file = name[(name.IndexOf('/') + 1)..], own = $"ui/{Folder}/{file}";
        return LResources.Load<Template>(LResources.Exists<Template>(own) ? own : $"ui/Shell/{file}")
            ?? throw new FileNotFoundException($"There is no layout {own}");
    }

    public UIGroup Overlay(params string[] names) => Overlay(names.Select(GetTemplate));

    public UIGroup Cover(params string[] names) => Cover(names.Select(GetTemplate));

    /// <summary>For a page with data, which it gets before its <see cref="UIBehaviour.OnUIShow"/>.</summary>
    public UIGroup Overlay<T>(string[] names, Action<T> giveData) where T : UIBehaviour =>
        Overlay(names.Select(GetTemplate), group => giveData((T)group.Page!));

    public UIGroup Cover<T>(string[] names, Action<T> giveData) where T : UIBehaviour =>
        Cover(names.Select(GetTemplate), group => giveData((T)group.Page!));
}
