namespace GameUI;

/// <summary>A board on which newcomers step out of the altar's light. Several wait for one another.</summary>
public abstract class ArrivalBoard<TNewcomer> : DialogUI
{
    const float GreetingDelay = 2;

    DelayedCall? greeting;

    public BK_AltarShow AltarShow = null!;
    public Label labHeroName = null!, labLine = null!, labTip = null!;
    public Sound audGetHero = null!;

    /// <summary>All that is told of the newcomer; it comes when the figure stands.</summary>
    public Node goInfo = null!;

    public override bool HasTheStage => true;

    protected static Queue<TNewcomer> showOnUiGetDatas => UI.Dialog.Remember<Queue<TNewcomer>>();

    public override void SetData()
    {
        if (showOnUiGetDatas.TryPeek(out var first)) Present(first);
        else CloseScreen();
    }

    public void GetHeroButtonOK()
    {
        showOnUiGetDatas.TryDequeue(out _);
        SetData();
    }

    public override void CloseScreen()
    {
        showOnUiGetDatas.Clear();
        base.CloseScreen();
    }

    /// <summary>The back key first ends the wait, then goes on.</summary>
    public void Skip() => AltarShow.ShowEndEffect();

    /// <summary>Writes what is told, and calls <see cref="Reveal"/>.</summary>
    protected abstract void Present(TNewcomer newcomer);

    protected void Reveal(string model)
    {
        greeting?.Cancel();
        goInfo.Active = false;
        AudioController.Instance?.PlayShotAudio(audGetHero);
        AltarShow.ShowHero(model, () =>
        {
            goInfo.Active = true;
            greeting = After(GreetingDelay, AltarShow.figure.Greet);
        });
    }
}
