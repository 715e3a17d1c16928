namespace GameUI;

/// <summary>
/// Lies between the character board and a dialog about its hero. A click on another hero at the board's edge brings that one on; any other
/// closes the dialog.
/// </summary>
public sealed class CharacterBoardBackground : CloseButton
{
    private protected override void Close()
    {
        if (HeroUnderPointer() is { } other) other.Choose();
        else UI.Dialog.CurrentScreen?.CloseScreen();
    }

    HeroIconItem? HeroUnderPointer()
    {
        var place = World.Get<UiSystem>().Pointer.Position;
        if (CharacterBoard.instance?.company.Node is not { } company || !IsOn(company.GetAbove<ScrollView>()!)) return null;
        List<HeroIconItem> heroes = [];
        company.GetAllBelow(heroes, withInactive: false);
        return heroes.Find(IsOn);

        bool IsOn(Component part) => part.Node.Rect!.OnScreen.Contains(place);
    }
}
