/*
 * Counts down while the player may watch a video, and ends in GameBoard.Relive or, by refusal or
 * timeout, in EndGame. GameBoard.LifeChange opens it at no lives while relives are left.
 */
namespace TGame;

/// <summary>Offers all lives back for a video, for ten seconds.</summary>
public sealed class ReliveBoard : UIBehaviour
{
    const float time = 10, NoThanksAfter = 1;

    public Label timerText = null!, reliveTip = null!;
    public Picture imageFull = null!;
    public Node noThanks = null!;

    float timer;
    bool isHeld;

    public static void Show()
    {
        Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ReliveBoard");
        Host.Ads.ShowBanner();
    }

    public override void OnUIShow()
    {
        // With one relive used, 3 - 1 = 2 are left and the text gets its "s"; with two used, 1 is
        // left without it.
        int left = GameBoard.MostRelives - Host.Save[Defines.RELIVE_NUM].OptInt(0);
        reliveTip.Text = "UI_RELIVEBOAED_TEXT".ToLocalized($"<b><color=#65b95d>{left}</color></b>", left >= 2 ? "s" : "");
    }

    public override void OnBackKey()
    {
        if (noThanks.Active) OnNoThanksClick();
    }

    public override void OnPlayerAway(bool isAway) => isHeld = isAway;

    public void OnShowAdClick() => GameBoard.ForAVideo(() =>
    {
        Close();
        GameBoard.Ins?.Relive();
        Stats.Relive.Trigger();
    });

    public void OnNoThanksClick() => Host.Ads.Manager.ShowInter(_ => GiveUp());

    protected override void OnFrame()
    {
        if (!isHeld && !Host.Ads.IsVideoRunning) timer += Time.Delta;
        // Cut down, then raised by one: after 0.5 seconds 9.5 shows as 10, after 9.5 seconds 0.5
        // shows as 1.
        timerText.Write((int)(time - timer) + 1);
        imageFull.Filled = 1 - timer / time;
        // This also holds back the back key, which only works while the button is there.
        noThanks.Active = timer >= NoThanksAfter;
        if (timer > time) GiveUp();
    }

    void GiveUp()
    {
        Close();
        GameBoard.Ins?.EndGame();
    }
}
