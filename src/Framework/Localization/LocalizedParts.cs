using Engine;

namespace OrvPlugin.Localization;

/// <summary>Writes the text of a key into the label on its node.</summary>
public sealed class TextLocalizedHelper : Component
{
    public string Key = "";

    protected override void OnStart()
    {
        if (Get<Label>() is { } label) label.Text = Key.ToLocalized();
        else Log.Error("没有找到Text组件");
    }
}

/// <summary>The same in the face that suits the language.</summary>
[Needs(typeof(Label))]
public sealed class TextHelper : Component
{
    const string Font_Chinese = "serif", Font_Other = "sans";

    public string Key = "";

    public void SetText()
    {
        var label = Get<Label>()!;
        label.Face = Localization.Language is LanguageEnum.zh_CN or LanguageEnum.zh_TW ? Font_Chinese : Font_Other;
        if (Key != "") label.Text = Key.ToLocalized();
    }

    protected override void OnCreate() => SetText();
}

/// <summary>Shows, or with <c>!show</c> hides, its targets in some languages; without targets, its own node.</summary>
public sealed class ShowByLang : Component
{
    public LanguageEnum[] langs = [];
    public bool show = true;
    public List<Node> Targets = [];

    protected override void OnCreate()
    {
        foreach (var target in Targets.Count > 0 ? Targets : [Node]) target.Active = langs.Contains(Localization.Language) == show;
    }
}
