namespace Game.Tests.Ui;

/// <summary>
/// In every test that is signed in: what can't be done now is grey and says why when it is pressed. A button that isn't usable says
/// nothing, so that is only for those without words, such as an empty slot, and for skills in a fight, which show it by themselves.
/// </summary>
static class SilentButtons
{
    public static void Check(DialogUI screen)
    {
        foreach (var button in StaleScreens.PartsOf<Button>(screen).Where(static button => button is { Usable: false, IsWorking: true }))
        {
            string words = string.Join("", Studio.Find<Label>(button.Node).Select(static label => label.Text));
            if (words.Any(char.IsLetter))
                Log.Error(
                    $"[Tests] {screen.GetType().Name}: {words} is dark and silent; make it grey with SetGrey, and let a press say why");
        }
    }
}
