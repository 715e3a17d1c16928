namespace GameUI;

/// <summary>The layer of menus and dialogs. It remembers the way that the player came and leads back step by step.</summary>
public sealed class ModDialog : UIModule
{
    /// <summary>What is open now.</summary>
    public UIStack CurrentStack => throw new NotImplementedException();

    public UIType CurrentMenu => throw new NotImplementedException();
    public UIType CurrentDialog => throw new NotImplementedException();

    /// <summary>Hears what was closed and what is open now.</summary>
    [NotASetting] public Action<UIStack, UIStack>? OnBack { get; set; }

    /// <summary>Hears what was open before and what is open now.</summary>
    [NotASetting] public Action<UIStack, UIStack>? OnShow { get; set; }

    /// <summary>Whether a menu is the current one, or else lies below it.</summary>
    public bool HasMenuType(UIType type, bool isCurrent) => throw new NotImplementedException();

    public bool HasDialogType(UIType type) => throw new NotImplementedException();

    /// <summary>Closes what was opened last.</summary>
    public override void CloseUI() => CloseUI(true);

    public void CloseUI(bool isSendEvent) => throw new NotImplementedException();

    /// <summary>Closes one screen, wherever it is by now; nothing when it is gone already.</summary>
    public void CloseUI(DialogUI screen) => throw new NotImplementedException();

    /// <summary>Brings parts back below a node, in their order.</summary>
    public void ResumeItem(IReadOnlyList<string> paths, Node parent) => throw new NotImplementedException();

    /// <summary>Goes back to the first of these, or to the main menu.</summary>
    public void UIBackTo(params UIStack[] stacks) => throw new NotImplementedException();

    /// <summary>The same with all screens made anew, as after a battle.</summary>
    public void BackToMainMenu(params UIStack[] stacks) => throw new NotImplementedException();
}
