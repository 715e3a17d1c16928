/*
 * Writes the player's name once at the start and switches the music to UIType.None.
 */
namespace GameUI;

/// <summary>Greets the player in the court where everybody arrives.</summary>
public sealed class Welcome : Component
{
    public Label txtName { get; set; } = null!;

    public void Logout() => Client.Login.Logout();

    protected override void OnStart()
    {
        // A null or empty nickname falls back to the account.
        string name = Client.Me.Nickname is { Length: > 0 } nickname ? nickname : Client.Login.Info.Account ?? "";
        txtName.Text = Label.Escape(name);
        AudioController.Instance?.SetBKMusic(UIType.None);
    }
}
