namespace GameUI;

/// <summary>
/// Lies between the character board and a dialog about its hero. A click on another hero at the board's edge, or on an
/// arrow there, brings that one on, one on a tab leads to its page, and any other closes the dialog.
/// </summary>
public sealed class CharacterBoardBackground : CloseButton
{
    private protected override void Close()
    {
        var board = CharacterBoard.instance;
        var tab = TabUnderPointer();
        if (HeroUnderPointer() is { } other)
        {
            other.Choose();
            return;
        }
        if (board?.arrows.FirstOrDefault(arrow => IsUnderPointer(arrow.Node)) is { } arrow)
        {
            World.Get<UiSystem>().Click(arrow.Node);
            return;
        }
        UI.Dialog.CurrentScreen?.CloseScreen();
        if (tab is { } page) board!.ShowTogglePage(page);
    }

    HeroIconItem? HeroUnderPointer()
    {
        if (CharacterBoard.instance?.company.Node is not { } company || !IsUnderPointer(company.GetAbove<ScrollView>()!.Node)) return null;
        List<HeroIconItem> heroes = [];
        company.GetAllBelow(heroes, withInactive: false);
        return heroes.Find(hero => IsUnderPointer(hero.Node));
    }

    int? TabUnderPointer() =>
        CharacterBoard.instance?.infoToggle.Node.Children.FirstOrDefault(IsUnderPointer)?.SiblingIndex;

    bool IsUnderPointer(Node part) => part.Rect!.OnScreen.Contains(World.Get<UiSystem>().Pointer.Position);
}
